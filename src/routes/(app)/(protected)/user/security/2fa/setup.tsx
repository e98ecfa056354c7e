/*
 * Connects the 2fa setup route to `TwoFactorSetupScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TwoFactorSetupScreen = laterScreen((screens) => screens.TwoFactorSetupScreen);

export default function TwoFactorSetupRoute() {
  return <TwoFactorSetupScreen />;
}
