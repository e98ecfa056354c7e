import { Image } from 'expo-image';

export async function clearImageCaches(): Promise<void> {
  const cleared = await Promise.all([Image.clearMemoryCache(), Image.clearDiskCache()]);
  if (cleared.includes(false)) throw new Error('The picture caches could not be cleared.');
}
