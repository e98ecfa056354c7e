import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { StoreEntitiesEnum } from '@/core/enums';
import { createListeners } from '@/core/listeners';
import { isObject, isString } from '@/core/text/textUtils';

import { DBInstance } from './database';
import { newEntity } from './newEntity';

/** A cached service response. The reader of a key knows the type of its value. */
export type CacheEntry<Value = unknown> = {
  readonly value: Value;
  /** When it was stored, in milliseconds. */
  readonly updatedMs: number;
};

type AppCacheBlob = {
  readonly v: 1;
  readonly userId: string | null;
  readonly entries: Record<string, CacheEntry>;
};

const LOAD_WAIT_MS = 3000;

let cache: AppCacheBlob | null = null;
let firstRead: Promise<AppCacheBlob> | null = null;
let writes: Promise<void> = Promise.resolve();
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
  return (await loadedOrTemporary()).entries[key] ?? null;
}

/** Reads from memory without waiting, for a screen's first render. */
export function cacheGetSync(key: string): CacheEntry | null {
  return cache?.entries[key] ?? null;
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
  const entry = { value, updatedMs: Date.now() };
  if (!isSealed) entries[key] = entry;
  listeners.tell(key, entry);
  if (!isSealed) await write();
}

/** @public */
export async function cacheRemove(key: string): Promise<void> {
  const { entries } = await loadedOrTemporary();
  if (!entries[key]) return;
  delete entries[key];
  await write();
}

/** Empties the cache immediately. If the first read is still running, its result is dropped. */
export async function clearAppCache(): Promise<void> {
  clears += 1;
  isSealed = true;
  cache = emptyCache(null);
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
  cache = owner && cache.userId ? emptyCache(owner) : { ...cache, userId: owner };
  await write();
}

/** Calls the listener for each `cacheSet` of the key. Returns the unsubscribe function. */
export function subscribeCacheKey(key: string, listener: (entry: CacheEntry) => void): () => void {
  return listeners.add((changed, entry) => {
    if (changed === key) listener(entry);
  });
}

/** The cache, or a throwaway empty one when the first read takes too long. */
async function loadedOrTemporary(): Promise<AppCacheBlob> {
  if (cache) return cache;
  let limit: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise((resolve) => {
    limit = setTimeout(resolve, LOAD_WAIT_MS);
  });
  await Promise.race([load(), patience]);
  clearTimeout(limit);
  return cache ?? emptyCache(null);
}

async function load(): Promise<void> {
  if (cache) return;
  firstRead ??= readStored();
  const stored = await firstRead;
  cache ??= stored;
}

async function readStored(): Promise<AppCacheBlob> {
  try {
    const db = await DBInstance.platformDBInstance.connect();
    const stored = (await db.getAppStoreEntity(StoreEntitiesEnum.APP_CACHE))?.value;
    if (!isObject(stored) || stored.v !== 1 || !isObject(stored.entries)) return emptyCache(null);
    const userId = isString(stored.userId) ? stored.userId : null;
    return { v: 1, userId, entries: stored.entries as AppCacheBlob['entries'] };
  } catch {
    return emptyCache(null);
  }
}

/** Queues a write to disk. A failure is ignored, since the next write stores everything again. */
function write(): Promise<void> {
  writes = writes.then(store).catch(() => undefined);
  return writes;
}

/** Writes the cache as it is when this queued write starts. */
async function store(): Promise<void> {
  if (!cache) return;
  const copy: unknown = JSON.parse(JSON.stringify(cache));
  const db = await DBInstance.platformDBInstance.connect();
  await db.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.APP_CACHE, copy));
}

function emptyCache(userId: string | null): AppCacheBlob {
  return { v: 1, userId, entries: {} };
}
