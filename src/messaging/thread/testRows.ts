import type { ChatRow } from '@/messaging/chatTypes';

/** For tests: the nth stored row of a thread, written n seconds after the first moment of 2025. */
export function storedRow(n: number, more: Partial<ChatRow> = {}): ChatRow {
  const id = `m${String(n).padStart(4, '0')}`;
  const created = new Date(Date.UTC(2025, 0, 1, 0, 0, n)).toISOString();
  return { id, unique_hash: id, user_id: 'kofi', message: String(n), created, ...more };
}

export function storedRows(first: number, last: number): ChatRow[] {
  return Array.from({ length: last - first + 1 }, (_, index) => storedRow(first + index));
}
