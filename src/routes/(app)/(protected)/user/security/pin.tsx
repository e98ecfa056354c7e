/*
 * Connects the security pin route to `PinSetupScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const PinSetupScreen = laterScreen((screens) => screens.PinSetupScreen);

export default function SecurityPinRoute() {
  return <PinSetupScreen />;
}
