/*
 * Connects the refer-leaderboard route to `ReferralLeaderboardScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const ReferralLeaderboardScreen = laterScreen((screens) => screens.ReferralLeaderboardScreen);

export default function ReferralLeaderboardRoute() {
  return <ReferralLeaderboardScreen />;
}
