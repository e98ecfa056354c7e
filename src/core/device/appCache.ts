import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { StoreEntitiesEnum } from '@/core/enums';
import { createListeners } from '@/core/listeners';
import { isObject, isString } from '@/core/text/textUtils';

import { type AppStoreBackEnd, type AppStoreEntity, DBInstance } from './database';
import { newEntity } from './newEntity';
import { now } from './now';

/** A cached service response. The reader of a key knows the type of its value. */
export type CacheEntry<Value = unknown> = {
  readonly value: Value;
  /** When it was stored, in milliseconds. */
  readonly updatedMs: number;
};

type AppCache = {
  readonly userId: string | null;
  /** By key, the one that was stored last at the end. */
  readonly entries: Map<string, CacheEntry>;
};

/** An entry as it lies on the disk, in a row of its own. */
type StoredEntry = CacheEntry & { readonly userId: string | null };

const PART = `${StoreEntitiesEnum.APP_CACHE}:` as const;
const LOAD_WAIT_MS = 3000;
/** How many entries of one kind are kept, such as chats. A key's kind is its first word: "chat:dm:…" is a chat. */
const KEPT_OF_A_KIND = 20;

let cache: AppCache | null = null;
let firstRead: Promise<AppCache> | null = null;
let writes: Promise<void> = Promise.resolve();
/** The keys whose rows on the disk are out of date. */
const unsaved = new Set<string>();
/** Whether all rows on the disk must go before the next one is written. */
let isWipeDue = false;
/** Counts the clears, so that a call which began before one (for the previous player) can be dropped. */
let clears = 0;
/** True from a clear until an owner is set. Nothing is cached in between. */
let isSealed = false;
const listeners = createListeners<[key: string, entry: CacheEntry]>();

/** Resolves when the cache is loaded, or after `LOAD_WAIT_MS`. */
export async function ensureAppCacheLoaded(): Promise<void> {
  await loadedOrTemporary();
}

export async function cacheGet(key: string): Promise<CacheEntry | null> {
  return (await loadedOrTemporary()).entries.get(key) ?? null;
}

/** Reads from memory without waiting, for a screen's first render. */
export function cacheGetSync(key: string): CacheEntry | null {
  return cache?.entries.get(key) ?? null;
}

/** Like `cacheGetSync`, but null when the cache belongs to another user. */
export function cacheGetSyncFor(key: string, userId: string | null | undefined): CacheEntry | null {
  return cache && (cache.userId ?? '') === (userId ?? '') ? cacheGetSync(key) : null;
}

/**
 * Stores nothing once the session of `epoch` is over. Call it straight after the answer came; a caller that waits for
 * something else in between passes the epoch in which it began.
 */
export async function cacheSet(key: string, value: unknown, epoch = sessionEpoch()): Promise<void> {
  const began = clears;
  const { entries } = await loadedOrTemporary();
  if (began !== clears || epoch !== sessionEpoch()) return;
  const entry = { value, updatedMs: now() };
  if (!isSealed) {
    keep(entries, key, entry);
    unsaved.add(key);
  }
  listeners.tell(key, entry);
  if (!isSealed) await write();
}

/** @public */
export async function cacheRemove(key: string): Promise<void> {
  const { entries } = await loadedOrTemporary();
  if (!entries.delete(key)) return;
  unsaved.add(key);
  await write();
}

/** Empties the cache immediately. If the first read is still running, its result is dropped. */
export async function clearAppCache(): Promise<void> {
  clears += 1;
  isSealed = true;
  startOver(null);
  await write();
}

/** Sets whose data the cache holds. A change from one player to another empties it. */
export async function setAppCacheOwner(userId: string | null): Promise<void> {
  const began = clears;
  await load();
  if (began !== clears || !cache) return;
  const owner = userId || null;
  if (owner) isSealed = false;
  if (cache.userId === owner) return;
  if (owner && cache.userId) startOver(owner);
  else {
    cache = { ...cache, userId: owner };
    for (const key of cache.entries.keys()) unsaved.add(key);
  }
  await write();
}

/** Calls the listener for each `cacheSet` of the key. Returns the unsubscribe function. */
export function subscribeCacheKey(key: string, listener: (entry: CacheEntry) => void): () => void {
  return listeners.add((changed, entry) => {
    if (changed === key) listener(entry);
  });
}

/** The cache, or a throwaway empty one when the first read takes too long. */
async function loadedOrTemporary(): Promise<AppCache> {
  if (cache) return cache;
  let limit: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise((resolve) => {
    limit = setTimeout(resolve, LOAD_WAIT_MS);
  });
  await Promise.race([load(), patience]);
  clearTimeout(limit);
  return cache ?? { userId: null, entries: new Map() };
}

async function load(): Promise<void> {
  if (cache) return;
  firstRead ??= readStored();
  const stored = await firstRead;
  cache ??= stored;
}

async function readStored(): Promise<AppCache> {
  const entries: AppCache['entries'] = new Map();
  let userId: string | null = null;
  try {
    const db = await DBInstance.platformDBInstance.connect();
    const rows = await db.getAppStoreParts(StoreEntitiesEnum.APP_CACHE);
    for (const [key, entry] of rows.flatMap(storedEntries).sort(([, a], [, b]) => a.updatedMs - b.updatedMs)) {
      userId ??= entry.userId;
      keep(entries, key, { value: entry.value, updatedMs: entry.updatedMs });
    }
  } catch {
    // An unreadable cache is an empty one.
  }
  return { userId, entries };
}

function storedEntries({ entityId, value: row }: AppStoreEntity): [key: string, entry: StoredEntry][] {
  if (!isObject(row)) return [];
  const userId = isString(row.userId) ? row.userId : null;
  // On devices that have not written since an update, the entity's own row holds the whole cache.
  if (entityId === StoreEntitiesEnum.APP_CACHE) {
    isWipeDue = true;
    const all = Object.entries(isObject(row.entries) ? row.entries : {});
    return all.flatMap(([key, entry]) => {
      unsaved.add(key);
      return isEntry(entry) ? [[key, { ...entry, userId }]] : [];
    });
  }
  return isEntry(row) ? [[entityId.slice(PART.length), { ...row, userId }]] : [];
}

function isEntry(row: unknown): row is CacheEntry {
  return isObject(row) && 'value' in row && typeof row.updatedMs === 'number';
}

/** Makes this the newest entry, and drops the oldest of its kind when there are too many. */
function keep(entries: AppCache['entries'], key: string, entry: CacheEntry): void {
  entries.delete(key);
  entries.set(key, entry);
  const [kind] = key.split(':');
  const sameKind = [...entries.keys()].filter((other) => other.split(':')[0] === kind);
  for (const old of sameKind.slice(0, -KEPT_OF_A_KIND)) {
    entries.delete(old);
    unsaved.add(old);
  }
}

function startOver(userId: string | null): void {
  cache = { userId, entries: new Map() };
  unsaved.clear();
  isWipeDue = true;
}

/** Queues a write to disk. A failure is ignored, since the next write stores the same again. */
function write(): Promise<void> {
  writes = writes.then(store).catch(() => undefined);
  return writes;
}

/** Writes what has changed since the last write, each entry as it is at its turn. */
async function store(): Promise<void> {
  if (!cache) return;
  const db = await DBInstance.platformDBInstance.connect();
  if (isWipeDue) {
    await db.deleteAppStoreParts(StoreEntitiesEnum.APP_CACHE);
    isWipeDue = false;
  }
  for (const key of unsaved) {
    // The cache was emptied meanwhile: the write that is queued for it goes first.
    if (isWipeDue) return;
    unsaved.delete(key);
    try {
      await storeEntry(db, key, cache);
    } catch (error) {
      unsaved.add(key);
      throw error;
    }
  }
}

function storeEntry(db: AppStoreBackEnd, key: string, { userId, entries }: AppCache): Promise<unknown> {
  const entry = entries.get(key);
  if (!entry) return db.deleteAppStoreEntity(`${PART}${key}`);
  return db.createUpdateAppStoreEntity(newEntity(`${PART}${key}`, { ...entry, userId }));
}
