/*
 * Connects the verify-identity route to `VerifyIdentityScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const VerifyIdentityScreen = laterScreen((screens) => screens.VerifyIdentityScreen);

export default function AccountVerifyIdentityRoute() {
  return <VerifyIdentityScreen />;
}
