import { getPreference, setPreference } from '@/core/device/preferences';
import { ART_CACHE_VERSION } from '@/core/settings/settings';
import { clearImageCaches } from '@/platform/imageCache';

const PREFERENCE_KEY = 'art_cache_version';

/** Clears the image caches once for each `ART_CACHE_VERSION`, because new art reuses the old URLs. */
export async function bustStaleImageCacheOnce(): Promise<void> {
  try {
    if ((await getPreference(PREFERENCE_KEY)) === ART_CACHE_VERSION) return;
    await clearImageCaches();
    await setPreference(PREFERENCE_KEY, ART_CACHE_VERSION);
  } catch {
    // The next start tries again.
  }
}
