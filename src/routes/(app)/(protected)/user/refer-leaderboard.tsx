import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function ReferralLeaderboardRoute() {
  return <ComingSoon title="Referral leaderboard" picture="prizes" />;
}
