import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function DepositRoute() {
  return <ComingSoon title="Deposit" picture="money" />;
}
