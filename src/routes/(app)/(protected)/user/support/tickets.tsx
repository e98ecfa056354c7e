/*
 * Serves the tickets route with the screen that laterScreen picks.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TicketsScreen = laterScreen((screens) => screens.TicketsScreen);

export default function Tickets() {
  return <TicketsScreen />;
}
