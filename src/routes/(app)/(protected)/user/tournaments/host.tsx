/*
 * Serves the host-a-game route; the screen is given no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const HostGameScreen = laterScreen((screens) => screens.HostGameScreen);

export default function HostGameRoute() {
  return <HostGameScreen />;
}
