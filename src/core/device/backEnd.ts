/*
 * Supplies the app's local store backed by SQLite; each call makes a new instance, and DBInstance
 * keeps the first.
 */
import type { AppStoreBackEnd } from './database';
import { SQLLiteAPI } from './SQLLiteAPI';

export function createBackEnd(): AppStoreBackEnd {
  return new SQLLiteAPI();
}
