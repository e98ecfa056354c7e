/*
 * Serves the same TransactionsListScreen as the wallet's transactions index, without props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TransactionsListScreen = laterScreen((screens) => screens.TransactionsListScreen);

export default function TransactionsRoute() {
  return <TransactionsListScreen />;
}
