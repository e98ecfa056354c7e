import type { AppStoreBackEnd } from './database';
import { IndexedDBAPI } from './IndexedDBAPI';

/** A browser has no SQLite. */
export function createBackEnd(): AppStoreBackEnd {
  return new IndexedDBAPI();
}
