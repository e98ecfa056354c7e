import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function WithdrawRoute() {
  return <ComingSoon title="Withdraw" picture="money" />;
}
