/*
 * Serves the deposit route with the screen that laterScreen picks.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const DepositScreen = laterScreen((screens) => screens.DepositScreen);

export default function DepositRoute() {
  return <DepositScreen />;
}
