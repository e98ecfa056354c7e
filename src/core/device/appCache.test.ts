/*
 * Exercises the cache through simulated app restarts. Resetting the module registry discards the
 * cache's in-memory state, while the fake IndexedDB is global and keeps its rows, so a freshly
 * required cache has to load from disk. Rows also outlast a test, which is why later tests set an
 * owner or clear the cache before they begin.
 */
import 'fake-indexeddb/auto';
import { StoreEntitiesEnum } from '@/core/enums';

beforeEach(() => jest.resetModules());

/**
 * Uses `require` because a static import would keep the module instance from before the reset.
 */
function freshCache(): typeof import('./appCache') {
  return require('./appCache');
}

test('the cache belongs to one player at a time and survives a restart', async () => {
  let cache = freshCache();
  // Stored while the cache has no owner; the first owner to be set takes over such entries.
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
  // Registered first, so its error would keep `heard` from being called if it weren't contained.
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
  // Once for "late", which is announced though not stored, and once for the value stored under the
  // new owner.
  expect(heard).toHaveBeenCalledTimes(2);
});

test('a first read that ends after a clear brings nothing back', async () => {
  const before = freshCache();
  await before.setAppCacheOwner('ada');
  await before.cacheSet('bank', "ada's");

  jest.resetModules();
  const cache = freshCache();
  // Neither call is awaited, so both are still in progress when the clear runs.
  const reading = cache.cacheGet('bank');
  const owning = cache.setAppCacheOwner('ada');
  await cache.clearAppCache();
  await owning;
  expect(await reading).toBeNull();
  expect(cache.cacheGetSyncFor('bank', 'ada')).toBeNull();
  // The overtaken `setAppCacheOwner` must not unseal the cache, so this write isn't kept either.
  await cache.cacheSet('bank', 'late');
  expect(cache.cacheGetSync('bank')).toBeNull();
});

test('the twenty chats that were stored last survive, and a write touches only what has changed', async () => {
  let cache = freshCache();
  await cache.setAppCacheOwner('cleo');
  await cache.cacheSet('home', 'feed');
  for (let chat = 1; chat <= 20; chat += 1) await cache.cacheSet(`chat:dm:${chat}`, chat);
  const { platformDBInstance: db } = table();
  const puts = jest.spyOn(db, 'createUpdateAppStoreEntity');
  // Rewriting chat 1 makes it the newest, which leaves chat 2 the oldest. The group chat is then
  // the 21st of the kind "chat", since a kind is the part before the first colon, and chat 2 is
  // dropped.
  await cache.cacheSet('chat:dm:1', 'again');
  await cache.cacheSet('chat:group:21', 21);
  expect(puts.mock.calls.map(([{ entityId }]) => entityId)).toEqual(['app_cache:chat:dm:1', 'app_cache:chat:group:21']);

  jest.resetModules();
  cache = freshCache();
  const kept = await Promise.all(['home', 'chat:dm:1', 'chat:dm:2', 'chat:dm:3'].map(cache.cacheGet));
  expect(kept.map((entry) => entry?.value)).toEqual(['feed', 'again', undefined, 3]);
});

test('a cache that lies in one row is read, and then stored in parts', async () => {
  // Empties the rows of earlier tests and also connects the instance that `table` returns, which
  // the direct write below relies on.
  await freshCache().clearAppCache();
  const { newEntity } = require('./newEntity') as typeof import('./newEntity');
  // The entry `broken` lacks the shape of an entry, so it has to be skipped without losing `home`.
  const entries = { home: { value: 'feed', updatedMs: 1 }, broken: 1 };
  await table().platformDBInstance.createUpdateAppStoreEntity(
    newEntity(StoreEntitiesEnum.APP_CACHE, { v: 1, userId: 'ada', entries }),
  );
  // The first start reads the single row and its write replaces it with parts; the second must
  // find the same data in those parts.
  for (let start = 0; start < 2; start += 1) {
    jest.resetModules();
    const cache = freshCache();
    await cache.ensureAppCacheLoaded();
    expect(cache.cacheGetSyncFor('home', 'ada')?.value).toBe('feed');
    await cache.cacheSet('bank', start);
  }
  const rows = await table().platformDBInstance.getAllAppStoreEntities();
  expect(rows.map(({ entityId }) => entityId)).toEqual(['app_cache:bank', 'app_cache:home']);
});

/**
 * Requires the module from the current registry, so it returns the very instance that the latest
 * `freshCache` uses, and spies on it take effect.
 */
function table(): typeof import('./database').DBInstance {
  return (require('./database') as typeof import('./database')).DBInstance;
}
