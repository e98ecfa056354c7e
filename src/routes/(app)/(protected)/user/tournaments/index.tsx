/*
 * Serves the tournaments index, the screen the stack is anchored on.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TournamentsScreen = laterScreen((screens) => screens.TournamentsScreen);

export default function TournamentsRoute() {
  return <TournamentsScreen />;
}
