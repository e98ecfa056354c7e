import { Image } from 'expo-image';

export async function clearImageCaches(): Promise<void> {
  const cleared = await Promise.all([Image.clearMemoryCache(), Image.clearDiskCache()]);
  if (cleared.includes(false)) throw new Error('The picture caches could not be cleared.');
}

/** Fetches a picture ahead; false when it could not be had. */
export async function prefetchImage(url: string): Promise<boolean> {
  return Image.prefetch(url, { cachePolicy: 'memory-disk' });
}
