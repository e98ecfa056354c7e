/*
 * Connects the account's elite route to `EliteScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const EliteScreen = laterScreen((screens) => screens.EliteScreen);

export default function AccountEliteRoute() {
  return <EliteScreen />;
}
