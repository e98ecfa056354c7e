/*
 * Runs the phone's table class against a real SQL engine, with sql.js standing in for the
 * platform's database module. Each test gets a new in-memory database from `beforeEach`, so no
 * rows carry over. Statements that write go through the shared `run` mock, which lets a test make
 * a single one fail while the rest reach the engine.
 */
import initSqlJs, { type BindParams } from 'sql.js';

import { StoreEntitiesEnum } from '@/core/enums';
import { openDatabase } from '@/platform/sqlite';

import { newEntity } from './newEntity';
import { SQLLiteAPI } from './SQLLiteAPI';

jest.mock('@/platform/sqlite');

const run = jest.fn();

beforeEach(async () => {
  const { Database } = await initSqlJs();
  const db = new Database();
  run.mockImplementation(async (sql: string, values?: BindParams) => db.run(sql, values));
  // Clearing the call count is what lets a test expect exactly one opening.
  jest
    .mocked(openDatabase)
    .mockClear()
    .mockResolvedValue({
      run,
      all: async (sql, values) => {
        // sql.js steps through a prepared statement row by row, and `free` releases its memory,
        // which isn't garbage collected.
        const statement = db.prepare(sql, [...(values ?? [])]);
        const rows = [];
        while (statement.step()) rows.push(statement.getAsObject());
        statement.free();
        return rows as never;
      },
      close: async () => db.close(),
    });
});

test('the database opens once and keeps one row for each entity, whatever characters the values hold', async () => {
  const api = new SQLLiteAPI();
  // Both calls start before the database is open, so they must share one pending opening.
  await Promise.all([api.init(), api.connect()]);
  expect(openDatabase).toHaveBeenCalledTimes(1);
  expect(await api.getAppStoreEntity(StoreEntitiesEnum.GAMES)).toBeNull();

  const first = newEntity(StoreEntitiesEnum.GAMES, { name: `O'Neil"; DROP TABLE app_store; --` });
  await api.createUpdateAppStoreEntity(first);
  expect(await api.getAppStoreEntity(StoreEntitiesEnum.GAMES)).toEqual(first);

  const second = { ...newEntity(StoreEntitiesEnum.GAMES, { a: 1 }), updated: '2030-01-01T00:00:00.000Z' };
  await api.createUpdateAppStoreEntity(second);
  // The id, hash and creation time come from the first write, the value and update time from the
  // second.
  expect(await api.getAllAppStoreEntities()).toEqual([{ ...first, value: { a: 1 }, updated: second.updated }]);

  // Text that already holds JSON is stored as it is and read back as an object. Plain text such as
  // abc is stored as a JSON string and returns as text.
  await api.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.AUTH, '{"b":2}'));
  expect((await api.getAppStoreEntity(StoreEntitiesEnum.AUTH))?.value).toEqual({ b: 2 });
  await api.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.AUTH, 'abc'));
  expect((await api.getAppStoreEntity(StoreEntitiesEnum.AUTH))?.value).toBe('abc');
});

test('an entity that is stored in parts is read and deleted as one', async () => {
  const api = await new SQLLiteAPI().init();
  // The bare id and the ids that extend it after a colon belong to one entity; "auth" lies outside
  // that range.
  for (const id of [StoreEntitiesEnum.APP_CACHE, 'app_cache:chat:1', StoreEntitiesEnum.AUTH] as const)
    await api.createUpdateAppStoreEntity(newEntity(id, { id }));
  expect(await api.getAppStoreParts(StoreEntitiesEnum.APP_CACHE)).toMatchObject([
    { value: { id: 'app_cache' } },
    { value: { id: 'app_cache:chat:1' } },
  ]);
  await api.deleteAppStoreParts(StoreEntitiesEnum.APP_CACHE);
  expect(await api.getAllAppStoreEntities()).toMatchObject([{ entityId: 'auth' }]);
});

test('two first writes at once make one row, which holds the later value', async () => {
  const api = await new SQLLiteAPI().init();
  const write = (a: number) => api.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.APP_LOADING, { a }));
  await Promise.all([write(1), write(2)]);
  expect(await api.getAllAppStoreEntities()).toMatchObject([{ value: { a: 2 } }]);
});

test('a locked database is tried again, a broken one is logged', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const api = await new SQLLiteAPI().init();
  // The rejection hits the next `run`, which is the INSERT of the write below. The capitals check
  // that the message is matched whatever its case.
  run.mockRejectedValueOnce(new Error('database is LOCKED'));
  await api.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.GAMES, { a: 1 }));
  expect((await api.getAppStoreEntity(StoreEntitiesEnum.GAMES))?.value).toEqual({ a: 1 });
  expect(warn).not.toHaveBeenCalled();

  // Not a lock error, so it is logged on the first try and the write is dropped.
  run.mockRejectedValueOnce(new Error('disk full'));
  await api.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.GAMES, { a: 2 }));
  expect(warn).toHaveBeenCalledTimes(1);
});
