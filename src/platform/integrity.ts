import { isRootedExperimentalAsync } from 'expo-device';

const MODIFIED_PHONE =
  'Prize games and withdrawals are closed on this phone, because its system has been modified. Practice is open.';

/**
 * Why this device may not play for money or take money out, or null when it may. Awaited before an attempt
 * starts, before a score is sent and before a withdrawal is asked for.
 * If the check itself fails, the device is allowed.
 */
export async function integrityProblem(): Promise<string | null> {
  const modified = await isRootedExperimentalAsync().catch(() => false);
  return modified ? MODIFIED_PHONE : null;
}
