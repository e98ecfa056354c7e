/*
 * Wraps an Expo SQLite database in three calls, so that callers don't depend on the library's own
 * types.
 */
import { openDatabaseAsync } from 'expo-sqlite';

type SqlValue = string | number | null;

export type SqlDatabase = {
  /** Runs one statement with its bound values. */
  run(sql: string, values?: readonly SqlValue[]): Promise<unknown>;
  /**
   * `Row` is the caller's word for the columns selected; nothing checks it at run time.
   */
  all<Row>(sql: string, values?: readonly SqlValue[]): Promise<Row[]>;
  close(): Promise<void>;
};

export async function openDatabase(name: string): Promise<SqlDatabase> {
  const db = await openDatabaseAsync(name);
  return {
    run: (sql, values = []) => db.runAsync(sql, [...values]),
    all: (sql, values = []) => db.getAllAsync(sql, [...values]),
    close: () => db.closeAsync(),
  };
}
