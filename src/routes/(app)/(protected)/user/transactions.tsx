import { TransactionsListScreen } from '@/wallet/history/TransactionsListScreen';

export default function TransactionsRoute() {
  return <TransactionsListScreen />;
}
