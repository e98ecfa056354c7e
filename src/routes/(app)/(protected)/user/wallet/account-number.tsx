/*
 * Serves the account number route with the StaticAccountSetupScreen picked through laterScreen.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const StaticAccountSetupScreen = laterScreen((screens) => screens.StaticAccountSetupScreen);

export default function AccountNumberRoute() {
  return <StaticAccountSetupScreen />;
}
