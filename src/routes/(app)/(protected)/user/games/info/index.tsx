import { GameDetailScreen } from '@/tournaments/catalogue/GameDetailScreen';

export default function GameDetailRoute() {
  return <GameDetailScreen />;
}
