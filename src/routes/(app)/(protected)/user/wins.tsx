import { AllWinsScreen } from '@/home/rankings/AllWinsScreen';

export default function AllWinsRoute() {
  return <AllWinsScreen />;
}
