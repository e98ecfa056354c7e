import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function WalletTransactionsRoute() {
  return <ComingSoon title="Transactions" picture="money" />;
}
