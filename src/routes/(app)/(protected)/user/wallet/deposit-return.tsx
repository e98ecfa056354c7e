import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function DepositReturnRoute() {
  return <ComingSoon title="Deposit" picture="money" />;
}
