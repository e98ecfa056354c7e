/*
 * Clears and fills expo-image's caches, and turns a failed clearing into an error.
 */
import { Image } from 'expo-image';

export async function clearImageCaches(): Promise<void> {
  const cleared = await Promise.all([Image.clearMemoryCache(), Image.clearDiskCache()]);
  // One false is enough: a cleared memory cache doesn't hide a disk cache that stayed.
  if (cleared.includes(false)) throw new Error('The picture caches could not be cleared.');
}

/** Prefetches an image; false when that failed. */
export async function prefetchImage(url: string): Promise<boolean> {
  return Image.prefetch(url, { cachePolicy: 'memory-disk' });
}
