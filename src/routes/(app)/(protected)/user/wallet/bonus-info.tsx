import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function BonusInfoRoute() {
  return <ComingSoon title="Bonus" picture="money" />;
}
