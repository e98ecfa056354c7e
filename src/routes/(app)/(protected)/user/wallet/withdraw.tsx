/*
 * Serves the withdraw route; the screen is given no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const WithdrawScreen = laterScreen((screens) => screens.WithdrawScreen);

export default function WithdrawRoute() {
  return <WithdrawScreen />;
}
