/*
 * Connects the security devices route to `DevicesScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const DevicesScreen = laterScreen((screens) => screens.DevicesScreen);

export default function SecurityDevicesRoute() {
  return <DevicesScreen />;
}
