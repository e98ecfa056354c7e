import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function TransactionDetailRoute() {
  return <ComingSoon title="Transaction" picture="money" />;
}
