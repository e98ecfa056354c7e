import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function LeaderboardRoute() {
  return <ComingSoon title="Leaderboard" picture="prizes" />;
}
