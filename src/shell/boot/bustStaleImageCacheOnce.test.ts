/*
 * Calls the function three times, as if the app had started three times, with preferences kept in
 * memory and the first clearing made to fail.
 */
import { clearImageCaches } from '@/platform/imageCache';

import { bustStaleImageCacheOnce } from './bustStaleImageCacheOnce';

/**
 * Jest lifts `jest.mock` above this line and lets its factories use outer variables only if their
 * names begin with `mock`. The map is read inside the functions, when it already exists.
 */
const mockStored = new Map<string, string>();
jest.mock('@/core/settings/settings', () => ({ ART_CACHE_VERSION: 'spring' }));
jest.mock('@/platform/imageCache', () => ({ clearImageCaches: jest.fn() }));
jest.mock('@/core/device/preferences', () => ({
  getPreference: async (key: string) => mockStored.get(key) ?? null,
  setPreference: async (key: string, text: string) => mockStored.set(key, text),
}));

test('a new art version clears the image caches once, and a failure is retried at the next start', async () => {
  jest.mocked(clearImageCaches).mockRejectedValueOnce(new Error('busy'));
  await bustStaleImageCacheOnce();
  await bustStaleImageCacheOnce();
  await bustStaleImageCacheOnce();
  // The first call fails and stores nothing, the second clears and stores 'spring', and the third
  // finds that version and returns early.
  expect(clearImageCaches).toHaveBeenCalledTimes(2);
});
