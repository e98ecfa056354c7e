import { GameHistoryScreen } from '@/tournaments/history/GameHistoryScreen';

export default function GameHistoryRoute() {
  return <GameHistoryScreen />;
}
