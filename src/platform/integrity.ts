import { isDevice } from 'expo-device';
import { File } from 'expo-file-system';

const MODIFIED_PHONE =
  'Prize games and withdrawals are closed on this phone, because its system has been modified. Practice is open.';

/**
 * Files that only a modified system has. Its build tags say nothing: some makers sell new phones that are tagged
 * "test-keys". That is why expo-device's own check is of no use here.
 */
const SIGNS = ['file:///system/app/Superuser.apk', 'file:///system/xbin/su'];

/**
 * Why this device may not play for money or take money out, or null when it may. Awaited before an entry is paid, before
 * an attempt starts, before a score is sent and before a withdrawal is asked for.
 * If the check itself fails, the device is allowed.
 */
export async function integrityProblem(): Promise<string | null> {
  try {
    return isDevice && SIGNS.some((path) => new File(path).exists) ? MODIFIED_PHONE : null;
  } catch {
    return null;
  }
}
