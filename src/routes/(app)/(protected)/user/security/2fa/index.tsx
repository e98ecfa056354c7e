/*
 * Connects the 2fa index route to `TwoFactorHubScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TwoFactorHubScreen = laterScreen((screens) => screens.TwoFactorHubScreen);

export default function TwoFactorHubRoute() {
  return <TwoFactorHubScreen />;
}
