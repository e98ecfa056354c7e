/*
 * Connects the verify-phone route to `VerifyPhoneScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const VerifyPhoneScreen = laterScreen((screens) => screens.VerifyPhoneScreen);

export default function AccountVerifyPhoneRoute() {
  return <VerifyPhoneScreen />;
}
