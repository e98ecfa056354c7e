import { TRANSACTION_BIOMETRICS_CONFIG } from '@/core/constants';
import { promptBiometrics } from '@/platform/biometrics';

const TOO_WEAK =
  "This phone's biometrics aren't secure enough for payments. Add a fingerprint in the phone's settings, or use your PIN.";

/** Shows the prompt for a money move; false when it was cancelled or failed. Throws when only weak biometrics are enrolled. */
export async function confirmTransaction(): Promise<boolean> {
  const outcome = await promptBiometrics(TRANSACTION_BIOMETRICS_CONFIG);
  if (outcome === 'notEnrolled') throw new Error(TOO_WEAK);
  return outcome === 'matched';
}
