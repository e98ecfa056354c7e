/*
 * Serves a single transaction's route without passing on the transactionId parameter.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TransactionDetailScreen = laterScreen((screens) => screens.TransactionDetailScreen);

export default function TransactionDetailRoute() {
  return <TransactionDetailScreen />;
}
