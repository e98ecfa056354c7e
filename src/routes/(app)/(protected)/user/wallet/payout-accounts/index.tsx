import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function PayoutAccountsRoute() {
  return <ComingSoon title="Payout accounts" picture="money" />;
}
