import type { SqlDatabase } from './sqlite';

/** A browser has no SQLite: the local table lives in IndexedDB there. */
export async function openDatabase(name: string): Promise<SqlDatabase> {
  throw new Error(`No SQLite here for "${name}"`);
}
