import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function ReferRoute() {
  return <ComingSoon title="Refer & Earn" picture="money" />;
}
