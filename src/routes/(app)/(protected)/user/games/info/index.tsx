/*
 * Connects the game info route to `GameDetailScreen`, passing no parameters on.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const GameDetailScreen = laterScreen((screens) => screens.GameDetailScreen);

export default function GameDetailRoute() {
  return <GameDetailScreen />;
}
