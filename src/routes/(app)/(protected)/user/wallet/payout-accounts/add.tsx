import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AddPayoutAccountRoute() {
  return <ComingSoon title="Add a payout account" picture="money" />;
}
