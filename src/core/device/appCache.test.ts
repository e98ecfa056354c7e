import 'fake-indexeddb/auto';

beforeEach(() => jest.resetModules());

function freshCache(): typeof import('./appCache') {
  return require('./appCache');
}

test('the cache belongs to one player at a time and survives a restart', async () => {
  let cache = freshCache();
  await cache.cacheSet('home', 'before anybody');
  await cache.setAppCacheOwner('ada');
  expect(cache.cacheGetSyncFor('home', 'ada')?.value).toBe('before anybody');
  expect(cache.cacheGetSyncFor('home', 'ben')).toBeNull();

  jest.resetModules();
  cache = freshCache();
  expect((await cache.cacheGet('home'))?.value).toBe('before anybody');
  await cache.setAppCacheOwner('ben');
  expect(await cache.cacheGet('home')).toBeNull();
});

test('after a clear nothing is kept until somebody owns the cache', async () => {
  const cache = freshCache();
  await cache.setAppCacheOwner('ada');
  const heard = jest.fn();
  cache.subscribeCacheKey('bank', () => {
    throw new Error('a fault of one listener');
  });
  cache.subscribeCacheKey('bank', heard);

  await cache.clearAppCache();
  await cache.cacheSet('bank', 'late');
  await cache.setAppCacheOwner('ben');
  expect(cache.cacheGetSync('bank')).toBeNull();

  await cache.cacheSet('bank', "ben's");
  expect(cache.cacheGetSyncFor('bank', 'ben')?.value).toBe("ben's");
  expect(heard).toHaveBeenCalledTimes(2);
});

test('a first read that ends after a clear brings nothing back', async () => {
  const before = freshCache();
  await before.setAppCacheOwner('ada');
  await before.cacheSet('bank', "ada's");

  jest.resetModules();
  const cache = freshCache();
  const reading = cache.cacheGet('bank');
  const owning = cache.setAppCacheOwner('ada');
  await cache.clearAppCache();
  await owning;
  expect(await reading).toBeNull();
  expect(cache.cacheGetSyncFor('bank', 'ada')).toBeNull();
  await cache.cacheSet('bank', 'late');
  expect(cache.cacheGetSync('bank')).toBeNull();
});
