/*
 * Serves the wallet's transactions index with the same screen as user/transactions.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TransactionsListScreen = laterScreen((screens) => screens.TransactionsListScreen);

export default function WalletTransactionsRoute() {
  return <TransactionsListScreen />;
}
