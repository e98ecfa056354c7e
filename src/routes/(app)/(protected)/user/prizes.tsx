/*
 * Connects the prizes route to `PrizeGuideScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const PrizeGuideScreen = laterScreen((screens) => screens.PrizeGuideScreen);

export default function PrizesRoute() {
  return <PrizeGuideScreen />;
}
