import { now } from '@/core/device/now';

import type { ChatRow } from './chatTypes';

/** A place in a thread's order. */
export type RowPosition = Pick<ChatRow, 'created' | 'id'>;

/** Oldest first. Times and ids are compared as text, as the service pages by them. */
export function byTime(a: RowPosition, b: RowPosition): number {
  return compareText(a.created, b.created) || compareText(a.id, b.id);
}

export function isServerRow(row: ChatRow): boolean {
  return !row._local_id;
}

/** The held rows together with a fetched page, whose copy of a row wins. An optimistic row that the page confirms goes. */
export function mergePage(stored: readonly ChatRow[], page: readonly ChatRow[]): ChatRow[] {
  const confirmed = storedClientIds(page);
  const kept = stored.filter((row) => !row._local_id || !confirmed.has(row._local_id));
  const byHash = new Map<string, ChatRow>();
  for (const row of [...page, ...kept]) if (!byHash.has(row.unique_hash)) byHash.set(row.unique_hash, row);
  return [...byHash.values()].sort(byTime);
}

/** The rows with one more, which replaces the optimistic row that it confirms; null when it is already held. */
export function absorbRow(rows: readonly ChatRow[], row: ChatRow): ChatRow[] | null {
  if (rows.some((held) => held.unique_hash === row.unique_hash)) return null;
  const others = row.client_message_id ? rows.filter((held) => held._local_id !== row.client_message_id) : rows;
  const last = others.at(-1);
  const all = [...others, row];
  return !last || byTime(last, row) <= 0 ? all : all.sort(byTime);
}

/** Asks for the page before the oldest server row. */
export function oldestCursor(rows: readonly ChatRow[]) {
  const oldest = rows.find(isServerRow);
  return oldest ? { before: oldest.created, before_id: oldest.id } : null;
}

export function newestServerRow(rows: readonly ChatRow[]): ChatRow | undefined {
  return rows.findLast(isServerRow);
}

/** The stored row behind an id, which may be the local id that the row had while it was being sent. */
export function storedRowOf(rows: readonly ChatRow[], id: string, myId: string): ChatRow | undefined {
  return rows.find(
    (row) => isServerRow(row) && (row.id === id || (row.client_message_id === id && row.user_id === myId)),
  );
}

export function mintLocalId(): string {
  return `local_${now()}_${Math.random().toString(36).slice(2, 8)}`;
}

/** An optimistic row and the stored row that replaces it share a key, so the list keeps the bubble in place. */
export function chatRowKey(row: ChatRow): string {
  const localId = row._local_id || row.client_message_id;
  return localId ? `${row.user_id}:${localId}` : row.unique_hash;
}

function storedClientIds(page: readonly ChatRow[]): Set<unknown> {
  return new Set(page.filter(isServerRow).map((row) => row.client_message_id));
}

function compareText(a: string, b: string): number {
  return a < b ? -1 : Number(a > b);
}
