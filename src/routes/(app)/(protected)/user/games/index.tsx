/*
 * Connects the games stack's initial route to `GamesIndexScreen`.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const GamesIndexScreen = laterScreen((screens) => screens.GamesIndexScreen);

export default function GamesIndexRoute() {
  return <GamesIndexScreen />;
}
