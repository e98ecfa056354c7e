/*
 * Connects the security password route to `ChangePasswordScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const ChangePasswordScreen = laterScreen((screens) => screens.ChangePasswordScreen);

export default function SecurityChangePasswordRoute() {
  return <ChangePasswordScreen />;
}
