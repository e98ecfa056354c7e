import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountNumberRoute() {
  return <ComingSoon title="Account number" picture="money" />;
}
