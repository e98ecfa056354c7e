/*
 * Serves the tournament detail route; no route parameter is passed on here.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TournamentDetailScreen = laterScreen((screens) => screens.TournamentDetailScreen);

export default function TournamentDetailRoute() {
  return <TournamentDetailScreen />;
}
