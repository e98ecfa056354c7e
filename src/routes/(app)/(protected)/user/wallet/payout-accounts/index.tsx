import { PayoutAccountsScreen } from '@/wallet/payout-accounts/PayoutAccountsScreen';

export default function PayoutAccountsRoute() {
  return <PayoutAccountsScreen />;
}
