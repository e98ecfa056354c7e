import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function GameDetailRoute() {
  return <ComingSoon title="Game" />;
}
