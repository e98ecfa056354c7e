import { GamesIndexScreen } from '@/tournaments/catalogue/GamesIndexScreen';

export default function GamesIndexRoute() {
  return <GamesIndexScreen />;
}
