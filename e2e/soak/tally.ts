/** Counts by kind. */
export class Tally {
  readonly #counts = new Map<string, number>();

  add(kind: string): void {
    this.#counts.set(kind, this.of(kind) + 1);
  }

  of(kind: string): number {
    return this.#counts.get(kind) ?? 0;
  }

  get total(): number {
    return [...this.#counts.values()].reduce((sum, count) => sum + count, 0);
  }

  toString(): string {
    const rows = [...this.#counts].sort(([a], [b]) => a.localeCompare(b));
    return rows.map(([kind, count]) => `${String(count).padStart(7)}  ${kind}`).join('\n');
  }
}

/** What a soak run ends with. A fault is counted when it hits, not when it is planned. */
export type Counts = { readonly actions: Tally; readonly faults: Tally; readonly notes: Tally };
