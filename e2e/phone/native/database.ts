/*
 * Backs SQLite calls with the function that host.openDatabase returns. A statement gets its SQL in
 * prepareAsync, runs it in runAsync and buffers the rows, so the calls must come in that order.
 */
import { host } from './host';
import { answer, SharedObject } from './lenient';

class NativeDatabase extends SharedObject {
  readonly run: ReturnType<typeof host.openDatabase>;
  initAsync = answer();
  closeAsync = answer();

  constructor(path: string) {
    super();
    this.run = host.openDatabase(path);
  }

  async prepareAsync(statement: NativeStatement, source: string): Promise<void> {
    statement.source = source;
  }
}

class NativeStatement extends SharedObject {
  source = '';
  #names: string[] = [];
  #rows: unknown[][] = [];
  resetAsync = answer();
  finalizeAsync = answer();

  async runAsync({ run }: NativeDatabase, values: Record<string, unknown>) {
    const { names, rows } = run(this.source, Object.values(values));
    this.#names = Array.from(names);
    this.#rows = Array.from(rows, (row) => Array.from(row));
    // Takes the first row out of the buffer: of three rows, getAllAsync later returns two.
    return { lastInsertRowId: 0, changes: 0, firstRowValues: this.#rows.shift() ?? [] };
  }

  async getAllAsync() {
    // Empties the buffer, so a second call returns [].
    return this.#rows.splice(0);
  }

  async getColumnNamesAsync() {
    return this.#names;
  }
}

export const sqlite = { defaultDatabaseDirectory: 'file:///data/user/0/app/SQLite', NativeDatabase, NativeStatement };
