/*
 * Connects the game history route to `GameHistoryScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const GameHistoryScreen = laterScreen((screens) => screens.GameHistoryScreen);

export default function GameHistoryRoute() {
  return <GameHistoryScreen />;
}
