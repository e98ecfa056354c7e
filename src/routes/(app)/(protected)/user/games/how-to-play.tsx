import { HowToPlayScreen } from '@/tournaments/catalogue/HowToPlayScreen';

export default function HowToPlayRoute() {
  return <HowToPlayScreen />;
}
