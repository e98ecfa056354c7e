/*
 * Serves the wallet's gifts route; sending one has its own route.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const GiftsScreen = laterScreen((screens) => screens.GiftsScreen);

export default function GiftsRoute() {
  return <GiftsScreen />;
}
