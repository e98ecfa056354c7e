/*
 * Serves the payout accounts index, beside the route that adds one.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const PayoutAccountsScreen = laterScreen((screens) => screens.PayoutAccountsScreen);

export default function PayoutAccountsRoute() {
  return <PayoutAccountsScreen />;
}
