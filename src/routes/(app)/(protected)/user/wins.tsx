/*
 * Serves the wins route with the AllWinsScreen picked through laterScreen.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const AllWinsScreen = laterScreen((screens) => screens.AllWinsScreen);

export default function AllWinsRoute() {
  return <AllWinsScreen />;
}
