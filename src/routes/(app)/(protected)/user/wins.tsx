import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AllWinsRoute() {
  return <ComingSoon title="Wins" picture="prizes" />;
}
