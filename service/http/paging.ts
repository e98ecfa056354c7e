import type { FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { queryOf } from './input';

const MAX_LIMIT = 200;

const count = v.optional(v.pipe(v.string(), v.digits(), v.transform(Number), v.minValue(1)));
const time = v.optional(v.pipe(v.string(), v.transform(Date.parse), v.finite()));

/** The rows that `?page=` (from 1) and `?limit=` ask for. */
export function pageOf<Row>(request: FastifyRequest, rows: readonly Row[], defaultLimit: number): Row[] {
  const { page = 1, limit = defaultLimit } = queryOf(request, v.object({ page: count, limit: count }));
  const size = Math.min(limit, MAX_LIMIT);
  return rows.slice((page - 1) * size, page * size);
}

/**
 * The rows that `?before=` (a time) and `?limit=` ask for, newest first; `rows` come oldest first. A page never ends
 * between two rows of the same millisecond, because the next page's `before` would skip the second.
 */
export function pageBefore<Row extends { readonly created: string }>(
  request: FastifyRequest,
  rows: readonly Row[],
  defaultLimit: number,
): Row[] {
  const { before = Infinity, limit = defaultLimit } = queryOf(request, v.object({ before: time, limit: count }));
  const older = rows
    .filter((row) => Date.parse(row.created) < before)
    .reverse()
    .sort((a, b) => Date.parse(b.created) - Date.parse(a.created));
  const size = Math.min(limit, MAX_LIMIT);
  return older.filter((row, index) => index < size || row.created === older[size - 1]?.created);
}
