/*
 * Serves the deposit return route without reading any route parameters here.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const DepositReturnScreen = laterScreen((screens) => screens.DepositReturnScreen);

export default function DepositReturnRoute() {
  return <DepositReturnScreen />;
}
