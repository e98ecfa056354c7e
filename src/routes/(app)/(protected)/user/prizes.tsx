import { PrizeGuideScreen } from '@/home/prizes/PrizeGuideScreen';

export default function PrizesRoute() {
  return <PrizeGuideScreen />;
}
