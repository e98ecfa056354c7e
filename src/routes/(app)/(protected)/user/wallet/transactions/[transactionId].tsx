import { TransactionDetailScreen } from '@/wallet/history/TransactionDetailScreen';

export default function TransactionDetailRoute() {
  return <TransactionDetailScreen />;
}
