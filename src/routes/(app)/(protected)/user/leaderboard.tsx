import { GlobalLeaderboardScreen } from '@/home/rankings/GlobalLeaderboardScreen';

export default function LeaderboardRoute() {
  return <GlobalLeaderboardScreen />;
}
