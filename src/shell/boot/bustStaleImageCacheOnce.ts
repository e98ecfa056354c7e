import { getPreference, setPreference } from '@/core/device/preferences';
import { ART_CACHE_VERSION } from '@/core/settings/settings';
import { clearImageCaches } from '@/platform/imageCache';

const PREFERENCE_KEY = 'art_cache_version';

/** New art under old addresses: the pictures kept on the device go once for each generation. */
export async function bustStaleImageCacheOnce(): Promise<void> {
  try {
    if ((await getPreference(PREFERENCE_KEY)) === ART_CACHE_VERSION) return;
    await clearImageCaches();
    await setPreference(PREFERENCE_KEY, ART_CACHE_VERSION);
  } catch {
    // The next start tries again.
  }
}
