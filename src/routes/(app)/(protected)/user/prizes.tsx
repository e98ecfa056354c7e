import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function PrizesRoute() {
  return <ComingSoon title="Prizes" picture="prizes" />;
}
