import { ReferralLeaderboardScreen } from '@/home/referrals/ReferralLeaderboardScreen';

export default function ReferralLeaderboardRoute() {
  return <ReferralLeaderboardScreen />;
}
