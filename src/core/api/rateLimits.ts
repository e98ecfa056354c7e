import { elapsedSince, now } from '@/core/device/now';
import { createListeners } from '@/core/listeners';
import { isObject, isString } from '@/core/text/textUtils';
import { twoDigits } from '@/core/text/twoDigits';

type Headers = Readonly<Record<string, unknown>>;

const GAMEPLAY_LIMITS = ['attempt-state', 'attempt-start', 'score-submit'];
/** The limit of requests without an access token, refreshes among them. */
export const SIGNED_OUT_LIMIT = 'signed_out';
const BROAD_LIMITS = ['account', SIGNED_OUT_LIMIT];
const DEFAULT_WAIT_SECONDS = 30;
const MAX_WAIT_SECONDS = 86_400;

/** For each rate limit that the service has named, when it last did and until when it blocks calls (ms). */
const blocks = new Map<string, { readonly at: number; readonly until: number }>();
const listeners = createListeners();

/** Records a 429 response. A shorter wait never replaces a longer one. */
export function noteRateLimited(body: unknown, headers?: Headers): { until: number; limit: string } {
  const named = isObject(body) ? body.limit : undefined;
  const limit = isString(named) && named ? named : 'account';
  const until = Math.max(blockedUntil(limit), now() + retryAfterSecondsOf(body, headers) * 1000);
  blocks.set(limit, { at: now(), until });
  listeners.tell();
  return { until, limit };
}

export function retryAfterSecondsOf(body: unknown, headers?: Headers): number {
  const said = [
    isObject(body) ? body.retry_after_seconds : undefined,
    headers?.['retry-after'] ?? headers?.['Retry-After'],
  ]
    .map(Number)
    .find((seconds) => Number.isFinite(seconds) && seconds > 0);
  return Math.min(Math.max(Math.ceil(said ?? DEFAULT_WAIT_SECONDS), 1), MAX_WAIT_SECONDS);
}

export function isRateLimited(failure: unknown): boolean {
  return isObject(failure) && failure.rate_limited === true;
}

/** Until when a limit blocks calls, or 0 when it doesn't. */
export function blockedUntil(limit: string): number {
  const { at, until } = blocks.get(limit) ?? { at: 0, until: 0 };
  return elapsedSince(at) < until - at ? until : 0;
}

export function gameplayBlockedUntil(): number {
  return latestOf(GAMEPLAY_LIMITS);
}

export function broadBlockedUntil(): number {
  return latestOf(BROAD_LIMITS);
}

export function anyBlockedUntil(): number {
  return latestOf([...blocks.keys()]);
}

export const subscribeRateLimit = listeners.add;

/** "9:59" below ten minutes, then "10 min", then "2 h". */
export function formatWait(ms: number): string {
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  if (seconds >= 3600) return `${Math.ceil(seconds / 3600)} h`;
  if (seconds >= 600) return `${Math.ceil(seconds / 60)} min`;
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}

export function __resetRateLimit(): void {
  blocks.clear();
  listeners.tell();
}

function latestOf(limits: readonly string[]): number {
  return Math.max(0, ...limits.map(blockedUntil));
}
