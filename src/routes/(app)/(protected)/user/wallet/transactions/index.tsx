import { TransactionsListScreen } from '@/wallet/history/TransactionsListScreen';

export default function WalletTransactionsRoute() {
  return <TransactionsListScreen />;
}
