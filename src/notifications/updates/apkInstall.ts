import { IS_STORE_BUILD, NATIVE_APP_ID, NATIVE_BUILD } from '@/core/analytics/buildInfo';
import { cacheFolder, contentUriOf, deleteFile, listFolder } from '@/platform/cacheFiles';
import { hasIntentLauncher, startActivity } from '@/platform/intentLauncher';

import { parseBuild, staleApkFiles } from './apkOffer';

const APK_MIME = 'application/vnd.android.package-archive';
export const INSTALLED_BUILD = parseBuild(NATIVE_BUILD);

const GRANT_READ_ACCESS = 1;

export function updatesFolder(): string | null {
  const cache = cacheFolder();
  return cache && `${cache}updates/`;
}

/** False for a build from an app store, whose rules forbid an app to update itself. */
export function canInstallInApp(): boolean {
  return !IS_STORE_BUILD && hasIntentLauncher();
}

/** True once the installer has closed again, which it does only when it has not replaced the app. */
export async function installApk(file: string): Promise<boolean> {
  try {
    const data = await contentUriOf(file);
    await startActivity('android.intent.action.VIEW', { data, type: APK_MIME, flags: GRANT_READ_ACCESS });
    return true;
  } catch {
    return false;
  }
}

export async function openInstallPermission(): Promise<void> {
  if (!hasIntentLauncher() || !NATIVE_APP_ID) return;
  const data = `package:${NATIVE_APP_ID}`;
  await startActivity('android.settings.MANAGE_UNKNOWN_APP_SOURCES', { data }).catch(() => undefined);
}

/** Deletes downloaded updates that are no longer needed. It never rejects. */
export async function cleanupInstalledApks(): Promise<void> {
  try {
    const folder = updatesFolder();
    if (!folder) return;
    const stale = staleApkFiles(await listFolder(folder), INSTALLED_BUILD);
    await Promise.all(stale.map((name) => deleteFile(folder + name)));
  } catch {
    // Usually nothing has been downloaded yet. What is left goes at the next start.
  }
}
