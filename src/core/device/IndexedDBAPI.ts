/*
 * Keeps rows in one IndexedDB object store, with one row for each entity id. `connect` opens and
 * verifies the database, and concurrent callers share that one opening. Reads and writes then go
 * through `run`, which wraps each in its own transaction on the connection held in `db`. A
 * database found without its store is deleted and created again, within limits that are kept both
 * in the instance and in localStorage. When the connection is closed or turns out unusable it is
 * forgotten, and the next `connect` opens a new one.
 */
import type { StoreEntitiesEnum } from '@/core/enums';

import type { AppStoreBackEnd, AppStoreEntity } from './database';
import { dbConfig } from './dbConfig';
import { type EntityId, partsRange } from './entityParts';
import { elapsedSince, now } from './now';

const VERSION = 7;
const OPEN_LIMIT_MS = 6000;
const DELETE_LIMIT_MS = 4000;
const RECOVERY_KEY = 'qlr.idb.recovery.v1';
const RECOVERY_PAUSE_MS = 86_400_000;
/**
 * Each key path is an array, so index keys are arrays too: the entity "auth" is found under
 * ["auth"], not "auth". Both indexes are created as unique, which is what limits an entity to one
 * row.
 */
const INDEXES = [
  { name: 'unique_hash', keyPath: ['uniqueHash'] },
  { name: 'entity_id', keyPath: ['entityId'] },
];

/** The local table in a browser's IndexedDB. */
export class IndexedDBAPI implements AppStoreBackEnd {
  private dbName: string = dbConfig.dbName;
  private storeName: string = dbConfig.appStoreTableName;
  private db: IDBDatabase | null = null;
  private opening: Promise<void> | null = null;
  private triedRecovery = false;

  async connect(): Promise<this> {
    if (this.db) return this;
    // Cleared on failure as well as success, so a failed opening can be tried again by a later
    // call.
    this.opening ??= this.openVerified().finally(() => {
      this.opening = null;
    });
    await this.opening;
    return this;
  }

  async init(dbName?: string, tableName?: string): Promise<this> {
    if (dbName) this.dbName = dbName;
    if (tableName) this.storeName = tableName;
    return this.connect();
  }

  /** Does nothing: the object store is created when the database opens. */
  async createAppStoreTable(): Promise<void> {}

  async dropAppStoreTable(): Promise<void> {
    // Removes the rows but keeps the store, since an object store can be deleted only during a
    // version change. A failure is swallowed.
    await this.run('readwrite', (store) => store.clear()).catch(() => undefined);
  }

  async getAppStoreEntity(entityId: EntityId): Promise<AppStoreEntity | null> {
    const row = await this.run<AppStoreEntity | undefined>('readonly', (store) =>
      store.index('entity_id').get([entityId]),
    );
    return row?.id ? row : null;
  }

  async getAllAppStoreEntities(): Promise<AppStoreEntity[]> {
    return (await this.run<AppStoreEntity[]>('readonly', (store) => store.index('entity_id').getAll())) ?? [];
  }

  async getAppStoreParts(entityId: StoreEntitiesEnum): Promise<AppStoreEntity[]> {
    const range = keysOfParts(entityId);
    return (await this.run<AppStoreEntity[]>('readonly', (store) => store.index('entity_id').getAll(range))) ?? [];
  }

  createUpdateAppStoreEntity(entity: AppStoreEntity): Promise<unknown> {
    return this.run('readwrite', (store) => {
      const find: IDBRequest<AppStoreEntity | undefined> = store.index('entity_id').get([entity.entityId]);
      // The write is issued inside the success handler, while the transaction is still active.
      // Waiting for a promise from outside the transaction first would let it commit, and the
      // write would throw.
      find.addEventListener('success', () => {
        const stored = find.result;
        if (!stored) store.add(entity);
        else {
          const { id, created, uniqueHash } = stored;
          // Keeping the stored id makes `put` replace the row. With the new entity's id it would
          // be a second row for the same entityId, and the unique index would abort the
          // transaction.
          store.put({ ...entity, id, created, uniqueHash });
        }
      });
      // The promise therefore yields the row as it was before the write, or undefined on the first
      // one.
      return find;
    });
  }

  deleteAppStoreEntity(entityId: EntityId): Promise<unknown> {
    return this.run('readwrite', (store) => {
      const find = store.index('entity_id').getKey([entityId]);
      find.addEventListener('success', () => {
        if (find.result !== undefined) store.delete(find.result);
      });
      return find;
    });
  }

  deleteAppStoreParts(entityId: StoreEntitiesEnum): Promise<unknown> {
    return this.run('readwrite', (store) => {
      const find = store.index('entity_id').getAllKeys(keysOfParts(entityId));
      find.addEventListener('success', () => find.result.forEach((key) => store.delete(key)));
      return find;
    });
  }

  async close(): Promise<void> {
    this.db?.close();
    this.forget();
  }

  /** One transaction; resolves with the request's result once everything in it is stored. */
  private async run<Result>(
    mode: IDBTransactionMode,
    work: (store: IDBObjectStore) => IDBRequest<Result>,
  ): Promise<Result | undefined> {
    // Without a connection reads come back empty and writes do nothing, so callers connect first.
    if (!this.db) return undefined;
    let transaction: IDBTransaction;
    try {
      transaction = this.db.transaction(this.storeName, mode);
    } catch (error) {
      // `transaction` throws when the connection is closing or the store is missing. Dropping the
      // connection lets the next `connect` open another instead of returning this one.
      this.forget();
      throw error;
    }
    return new Promise((resolve, reject) => {
      const request = work(transaction.objectStore(this.storeName));
      transaction.addEventListener('complete', () => resolve(request.result));
      // A request that fails aborts its transaction.
      transaction.addEventListener('abort', () => reject(transaction.error));
    });
  }

  private forget(): void {
    this.db = null;
    this.opening = null;
  }

  private async openVerified(): Promise<void> {
    if (!globalThis.indexedDB) throw new Error('IndexedDB is not available in this environment');
    let db = await openDatabase(this.dbName, this.storeName);
    // An upgrade runs only when the version rises, so a database that already has VERSION but
    // lacks the store would never gain it by reopening. Deleting it first makes the next open
    // start from nothing.
    if (!this.hasStore(db)) {
      db.close();
      // Asked only once the store is known to be missing, because asking uses up the attempt.
      if (!this.mayRecover()) {
        throw new Error(
          `IndexedDB "${this.dbName}" has no "${this.storeName}" store and recovery was already attempted`,
        );
      }
      await deleteDatabase(this.dbName);
      db = await openDatabase(this.dbName, this.storeName);
      if (!this.hasStore(db)) {
        db.close();
        throw new Error(`IndexedDB "${this.dbName}" could not be rebuilt with a "${this.storeName}" store`);
      }
    }
    // Fires when another connection wants to upgrade or delete the database. That request stays
    // blocked until this connection closes.
    db.addEventListener('versionchange', () => {
      db.close();
      this.forget();
    });
    this.db = db;
  }

  private hasStore(db: IDBDatabase): boolean {
    return db.objectStoreNames.contains(this.storeName);
  }

  /** Rebuilding loses the table, so it happens once for each instance and once a day for each device. */
  private mayRecover(): boolean {
    if (this.triedRecovery) return false;
    this.triedRecovery = true;
    try {
      const last = Number(localStorage.getItem(RECOVERY_KEY));
      // A missing entry gives Number(null), which is 0, and an unreadable one gives NaN. Both
      // count as no earlier attempt.
      if (last && elapsedSince(last) < RECOVERY_PAUSE_MS) return false;
      localStorage.setItem(RECOVERY_KEY, String(now()));
    } catch {
      // Without localStorage the daily limit can't be enforced, so recovery is allowed.
    }
    return true;
  }
}

/** The index's keys are lists of one. */
function keysOfParts(entityId: StoreEntitiesEnum): IDBKeyRange {
  const [from, before] = partsRange(entityId);
  // The lower end is included and the upper end is not.
  return IDBKeyRange.bound([from], [before], false, true);
}

function openDatabase(name: string, storeName: string): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(name, VERSION);
    let isOver = false;
    const limit = setTimeout(() => fail(`Timed out opening IndexedDB "${name}"`), OPEN_LIMIT_MS);
    request.addEventListener('upgradeneeded', () => {
      const store = request.result.objectStoreNames.contains(storeName)
        ? request.transaction?.objectStore(storeName)
        : request.result.createObjectStore(storeName, { keyPath: 'id' });
      for (const { name: index, keyPath } of INDEXES) {
        // An existing store gets just the indexes it lacks, because creating one under a name
        // already in use throws.
        if (!store?.indexNames.contains(index)) store?.createIndex(index, keyPath, { unique: true });
      }
    });
    request.addEventListener('success', () => {
      clearTimeout(limit);
      // Close a connection that opened after the timeout, or it would block later version changes.
      if (isOver) request.result.close();
      resolve(request.result);
    });
    request.addEventListener('error', () => fail(request.error ?? `Failed to open IndexedDB "${name}"`));
    // The open request itself stays pending after this rejection, so `isOver` also covers a
    // connection that arrives once the other tab has closed.
    request.addEventListener('blocked', () =>
      fail(`Opening IndexedDB "${name}" is blocked by another tab holding an older version`),
    );

    function fail(reason: DOMException | string): void {
      isOver = true;
      clearTimeout(limit);
      reject(typeof reason === 'string' ? new Error(reason) : reason);
    }
  });
}

function deleteDatabase(name: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.deleteDatabase(name);
    // A deletion held up by another connection fires neither success nor error until that
    // connection closes, so this limit is what ends the wait.
    const limit = setTimeout(() => reject(new Error(`Timed out deleting IndexedDB "${name}"`)), DELETE_LIMIT_MS);
    request.addEventListener('success', () => {
      clearTimeout(limit);
      resolve();
    });
    request.addEventListener('error', () => {
      clearTimeout(limit);
      reject(request.error ?? new Error('Failed to delete IndexedDB'));
    });
  });
}
