/*
 * Keeps entities as rows of one SQLite table, with each value held as JSON text. Every operation
 * takes its connection from `database`, which opens it on first use and shares the pending promise
 * among concurrent callers. Values pass through `toJsonText` on the way in and `parsed` on the way
 * out. The table itself is created by `init` or `createAppStoreTable`, not by `connect`, so one of
 * those has to run before rows are used.
 */
import type { StoreEntitiesEnum } from '@/core/enums';
import { empty, isString } from '@/core/text/textUtils';
import { sleep } from '@/core/time/sleep';
import { openDatabase, type SqlDatabase } from '@/platform/sqlite';

import type { AppStoreBackEnd, AppStoreEntity } from './database';
import { dbConfig } from './dbConfig';
import { type EntityId, partsRange } from './entityParts';

type Row = AppStoreEntity<string | null>;

const BUSY_TIMEOUT_MS = 8000;
const WRITE_TRIES = 5;
/**
 * The wait grows with each attempt: 40, 80, 120 and 160 ms, so at most 400 ms of pauses between
 * the five tries.
 */
const RETRY_STEP_MS = 40;
/**
 * Takes two values, the included start and the excluded end, in the order that `partsRange`
 * returns them.
 */
const IS_PART = 'entityId >= ? AND entityId < ?';

/** The local table in the phone's SQLite database. */
export class SQLLiteAPI implements AppStoreBackEnd {
  private dbName: string = dbConfig.dbName;
  /**
   * Held already quoted, since a table name can't be bound as a parameter and goes straight into
   * the SQL.
   */
  private table = quoted(dbConfig.appStoreTableName);
  private opened: Promise<SqlDatabase> | null = null;

  async connect(): Promise<this> {
    await this.database();
    return this;
  }

  async init(dbName?: string, tableName?: string): Promise<this> {
    if (dbName) this.dbName = dbName;
    if (tableName) this.table = quoted(tableName);
    await this.createAppStoreTable();
    return this;
  }

  async createAppStoreTable(): Promise<unknown> {
    const db = await this.database();
    return db.run(
      `CREATE TABLE IF NOT EXISTS ${this.table} (
        id TEXT PRIMARY KEY NOT NULL, uniqueHash TEXT NOT NULL, entityId TEXT NOT NULL,
        value TEXT, created TEXT NOT NULL, updated TEXT NOT NULL)`,
    );
  }

  async dropAppStoreTable(): Promise<void> {
    const db = await this.database();
    await db.run(`DROP TABLE IF EXISTS ${this.table}`);
  }

  async getAppStoreEntity(entityId: EntityId): Promise<AppStoreEntity | null> {
    const db = await this.database();
    const [row] = await db.all<Row>(`SELECT * FROM ${this.table} WHERE entityId = ? LIMIT 1`, [entityId]);
    return row?.id ? parsed(row) : null;
  }

  async getAllAppStoreEntities(): Promise<AppStoreEntity[]> {
    const db = await this.database();
    const rows = await db.all<Row>(`SELECT * FROM ${this.table}`);
    return rows.map(parsed);
  }

  async getAppStoreParts(entityId: StoreEntitiesEnum): Promise<AppStoreEntity[]> {
    const db = await this.database();
    const rows = await db.all<Row>(`SELECT * FROM ${this.table} WHERE ${IS_PART}`, partsRange(entityId));
    return rows.map(parsed);
  }

  /** Never rejects: a write that still fails after its retries is logged and dropped. */
  async createUpdateAppStoreEntity(entity: AppStoreEntity): Promise<unknown> {
    for (let attempt = 1; ; attempt += 1) {
      try {
        // The `await` matters: returning the bare promise would let a rejection bypass the catch,
        // and so the retries.
        return await this.upsert(entity, toJsonText(entity.value));
      } catch (error) {
        if (attempt === WRITE_TRIES || !isBusy(error)) {
          console.warn({ 'createUpdateAppStoreEntity - err:': error });
          return undefined;
        }
        await sleep(RETRY_STEP_MS * attempt);
      }
    }
  }

  async deleteAppStoreEntity(entityId: EntityId): Promise<unknown> {
    const db = await this.database();
    return db.run(`DELETE FROM ${this.table} WHERE entityId = ?`, [entityId]);
  }

  async deleteAppStoreParts(entityId: StoreEntitiesEnum): Promise<unknown> {
    const db = await this.database();
    return db.run(`DELETE FROM ${this.table} WHERE ${IS_PART}`, partsRange(entityId));
  }

  async close(): Promise<void> {
    const opened = this.opened;
    // Cleared before waiting, so a call that arrives during the close opens a new connection
    // instead of getting the closing one.
    this.opened = null;
    await (await opened)?.close();
  }

  private database(): Promise<SqlDatabase> {
    this.opened ??= open(this.dbName).catch((error: unknown) => {
      // A rejected promise left here would make every later call fail with the same error.
      this.opened = null;
      throw error;
    });
    return this.opened;
  }

  private async upsert(entity: AppStoreEntity, text: string): Promise<unknown> {
    const { id, uniqueHash, entityId, created, updated } = entity;
    const db = await this.database();
    // Insert the row if it is missing, then set its value: two concurrent first writes still make one row.
    await db.run(
      `INSERT INTO ${this.table} (id, uniqueHash, entityId, created, updated)
        SELECT ?, ?, ?, ?, ? WHERE NOT EXISTS (SELECT 1 FROM ${this.table} WHERE entityId = ?)`,
      [id, uniqueHash, entityId, created, updated, entityId],
    );
    // Also needed straight after an insert, which leaves the value null. For an existing row it
    // changes just the value and update time, so id, hash and creation time stay.
    return db.run(`UPDATE ${this.table} SET value = ?, updated = ? WHERE entityId = ?`, [text, updated, entityId]);
  }
}

async function open(name: string): Promise<SqlDatabase> {
  const db = await openDatabase(name);
  try {
    await db.run('PRAGMA journal_mode = WAL;');
    await db.run(`PRAGMA busy_timeout = ${BUSY_TIMEOUT_MS};`);
  } catch (error) {
    console.warn({ 'sqllite connect pragma - err:': error });
  }
  return db;
}

function parsed(row: Row): AppStoreEntity {
  return { ...row, value: row.value ? fromJson(row.value) : row.value };
}

function toJsonText(value: unknown): string {
  // The text {"b":2} parses to a non-empty object and is kept, while abc parses to itself and is
  // stored with JSON quotes. A value such as undefined has no JSON form and becomes null.
  const isJsonAlready = isString(value) && fromJson(value) !== value && !empty(fromJson(value));
  return isJsonAlready ? value : (JSON.stringify(value) ?? 'null');
}

/** Parses JSON; text that is not JSON is returned unchanged. */
function fromJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

function isBusy(error: unknown): boolean {
  return /busy|locked/i.test(error instanceof Error ? error.message : String(error));
}

function quoted(name: string): string {
  // Doubling is how SQL escapes a quote inside a quoted identifier: a"b becomes "a""b".
  return `"${name.replaceAll('"', '""')}"`;
}
