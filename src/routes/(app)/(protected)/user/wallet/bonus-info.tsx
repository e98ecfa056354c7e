/*
 * Serves the bonus information route; the screen gets no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const BonusInfoScreen = laterScreen((screens) => screens.BonusInfoScreen);

export default function BonusInfoRoute() {
  return <BonusInfoScreen />;
}
