/*
 * Connects the leaderboard route to `GlobalLeaderboardScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const GlobalLeaderboardScreen = laterScreen((screens) => screens.GlobalLeaderboardScreen);

export default function LeaderboardRoute() {
  return <GlobalLeaderboardScreen />;
}
