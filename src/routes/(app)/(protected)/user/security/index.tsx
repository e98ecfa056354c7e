/*
 * Connects the security index route to `LoginAndPinScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const LoginAndPinScreen = laterScreen((screens) => screens.LoginAndPinScreen);

export default function SecurityIndexRoute() {
  return <LoginAndPinScreen />;
}
