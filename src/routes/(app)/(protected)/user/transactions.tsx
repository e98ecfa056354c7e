import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function TransactionsRoute() {
  return <ComingSoon title="Transactions" picture="money" />;
}
