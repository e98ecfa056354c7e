/*
 * Connects the refer route to `ReferEarnScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const ReferEarnScreen = laterScreen((screens) => screens.ReferEarnScreen);

export default function ReferRoute() {
  return <ReferEarnScreen />;
}
