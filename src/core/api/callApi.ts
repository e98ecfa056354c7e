import * as v from 'valibot';

import { empty, isString } from '@/core/text/textUtils';

import type { ApiFailure, ApiResponse } from './apiTypes';
import { AppClientApi } from './AppClientApi';
import { outcomeOf } from './failures';
import { messageOf } from './messageOf';
import { parseApiError } from './parseApiError';

type Method = keyof typeof VERBS;

/** A fixed path, or its fixed start and then one segment each, which are encoded: `['/v1/groups', id, 'chat']`. */
type Path = string | readonly [start: string, ...segments: (string | number)[]];

export type CallOptions<T> = {
  /** The failure's message when the service answers without success or a sentence; `messageOf.ts` says what a player reads. */
  readonly fallback: string;
  readonly token?: string | null;
  /** Sent in this order; undefined, null and empty text are left out. */
  readonly query?: Readonly<Record<string, string | number | boolean | null | undefined>>;
  readonly body?: unknown;
  readonly headers?: Readonly<Record<string, string>>;
  /** Checks the envelope's `data`; the caller gets the schema's output. Without one, `T` is taken on trust. */
  readonly schema?: v.GenericSchema<unknown, T>;
  /** A successful envelope without `data` reads as `{}` instead of failing. */
  readonly optionalData?: boolean;
  /**
   * By default a failure of the HTTP client has a `message` only when the service sent one, so that the screen can
   * choose its own. 'always' gives those the fallback too. 'fixed' ignores what a 2xx answer that failed says.
   */
  readonly wording?: 'always' | 'fixed';
};

const VERBS = { GET: 'get', POST: 'post', PUT: 'put', PATCH: 'patch', DELETE: 'delete' } as const;
/** Path segments that would reach another endpoint. URL parsers resolve them even when they are encoded. */
const UNSAFE_SEGMENTS = ['', '.', '..'];

/**
 * One call of the service. Resolves with the envelope's `data` in the response's `data`. Rejects with an `ApiFailure`:
 * the error body's own fields, `message`, `field`, and `outcome`, which says whether the request may have gone through.
 */
export async function callApi<T = unknown>(
  method: Method,
  path: Path,
  options: CallOptions<T>,
): Promise<ApiResponse<T>> {
  const { fallback, token, query, body = {}, headers, schema, optionalData, wording } = options;
  const url = toUrl(path, query);
  if (url === null) throw { message: fallback, outcome: 'refused' } satisfies ApiFailure;

  const request = AppClientApi.setUrl(url)
    .setHeader({ ...(token && { Authorization: `Bearer ${token}` }), ...headers })
    .setPostData(body);
  const answer = await request[VERBS[method]]().catch((failure: ApiFailure) => {
    const { message, field } = parseApiError(failure, fallback);
    throw { ...failure, ...(field && { field }), ...(wording === 'always' && { message }) } satisfies ApiFailure;
  });

  const envelope = answer.data;
  const data = envelope.data || (optionalData ? {} : null);
  if (empty(envelope.success) || !data) throw unsuccessful(envelope, answer.status, options);
  if (!schema) return { ...answer, data: data as T };

  const checked = v.safeParse(schema, data, { abortEarly: true });
  if (checked.success) return { ...answer, data: checked.output };
  // Log only the path of the bad field: the values may be personal data.
  console.warn(`Malformed answer to ${method} ${isString(path) ? path : path[0]} at`, v.getDotPath(checked.issues[0]));
  // The service reported success, so the operation may have happened.
  throw { message: fallback, outcome: 'unknown' } satisfies ApiFailure;
}

function toUrl(path: Path, query: CallOptions<unknown>['query'] = {}): string | null {
  const [start, ...segments] = isString(path) ? [path] : path;
  if (segments.some((segment) => UNSAFE_SEGMENTS.includes(String(segment)))) return null;
  const pairs = Object.entries(query).flatMap(([name, value]) =>
    value === undefined || value === null || value === '' ? [] : `${name}=${encodeURIComponent(value)}`,
  );
  return [start, ...segments.map(encodeURIComponent)].join('/') + (pairs.length > 0 ? `?${pairs.join('&')}` : '');
}

/** The failure for a 2xx answer whose envelope says no or lacks its data. */
function unsuccessful(
  envelope: Readonly<Record<string, unknown>>,
  status: number,
  { fallback, wording }: CallOptions<unknown>,
): ApiFailure {
  const verdict = { http_status: status, outcome: outcomeOf(status, envelope) };
  if (wording === 'fixed') return { ...verdict, message: fallback };
  const { message, field } = parseApiError({ data: envelope }, fallback);
  return { ...envelope, ...(field && { field }), message: messageOf(envelope) ?? message, ...verdict };
}
