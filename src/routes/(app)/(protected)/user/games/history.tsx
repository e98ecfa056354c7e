import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function GameHistoryRoute() {
  return <ComingSoon title="Game History" />;
}
