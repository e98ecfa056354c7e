/*
 * Checks the browser table against an in-memory IndexedDB that the first import installs globally.
 * The tests share that database, so each closes its connection before the next one deletes or
 * reopens it.
 */
import 'fake-indexeddb/auto';
import { StoreEntitiesEnum } from '@/core/enums';

import { dbConfig } from './dbConfig';
import { IndexedDBAPI } from './IndexedDBAPI';
import { newEntity } from './newEntity';

/**
 * Leaves a database that already has its version but no object store.
 */
async function loseStore(): Promise<void> {
  await new Promise((resolve) => {
    indexedDB.deleteDatabase(dbConfig.dbName).addEventListener('success', resolve);
  });
  // Must equal VERSION in the class: a lower number here would trigger an upgrade on connect,
  // which creates the store and hides the case.
  const request = indexedDB.open(dbConfig.dbName, 7);
  await new Promise((resolve) => request.addEventListener('success', resolve));
  request.result.close();
}

test('each entity has one row, which keeps the id of its first write', async () => {
  const api = await new IndexedDBAPI().connect();
  const first = newEntity(StoreEntitiesEnum.GAMES, { a: 1 });
  await api.createUpdateAppStoreEntity(first);
  await api.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.GAMES, { a: 2 }));
  expect(await api.getAllAppStoreEntities()).toEqual([{ ...first, value: { a: 2 }, updated: expect.any(String) }]);
  await api.deleteAppStoreEntity(StoreEntitiesEnum.GAMES);
  expect(await api.getAppStoreEntity(StoreEntitiesEnum.GAMES)).toBeNull();
  await api.close();
});

test('a database without its store is rebuilt, once a day', async () => {
  await loseStore();
  const api = await new IndexedDBAPI().connect();
  await api.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.GAMES, 1));
  expect(await api.getAllAppStoreEntities()).toHaveLength(1);
  await api.close();

  // A new instance has its own attempt left, so only the stamp in localStorage can refuse this
  // one.
  await loseStore();
  await expect(new IndexedDBAPI().connect()).rejects.toThrow('recovery was already attempted');
});
