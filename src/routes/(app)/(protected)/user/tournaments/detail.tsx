import { TournamentDetailScreen } from '@/tournaments/detail/TournamentDetailScreen';

export default function TournamentDetailRoute() {
  return <TournamentDetailScreen />;
}
