/*
 * Sorts a failed load into a kind, and derives from it both the banner sentence and whether to try
 * again. `withLoadRetry` classifies each caught error, waits and loads again, or throws the error
 * unchanged, so that its caller can still pass it to `loadFailureText`. Both go through
 * `classifyLoadFailure`, so the text and the retries follow the same reading of a failure.
 */
import { watchSession } from '@/core/auth/sessionEpoch';
import { isObject, isString } from '@/core/text/textUtils';
import { sleep } from '@/core/time/sleep';

import { SESSION_ENDED } from './failures';
import { messageOf } from './messageOf';
import { retryAfterSecondsOf } from './rateLimits';

type LoadFailure = {
  readonly kind: 'rate_limited' | 'blocked' | 'session' | 'account' | 'busy' | 'other' | 'offline';
  /** The banner text, without a full stop. */
  readonly text: string;
  /** Trying again soon may help. */
  readonly transient: boolean;
  /**
   * Above 0 only for `rate_limited`; the other kinds take their delay from `retryDelayMs`.
   */
  readonly waitSeconds: number;
};

const MAX_LOAD_TRIES = 3;
const MAX_WAIT_SECONDS = 10;
const FIRST_DELAY_MS = 1500;
const LATER_DELAY_MS = 4000;
/**
 * Three to 25 characters, starting with a capital: `ECONNABORTED` is shown, `timeout` is not.
 */
const SHOWN_CODE = /^[A-Z][A-Z0-9_]{2,24}$/;

/**
 * The order of the checks decides: a rate limit wins over an edge block, and an edge block over
 * the plain 401 and 403 cases.
 */
export function classifyLoadFailure(failure: unknown): LoadFailure {
  const fields = isObject(failure) ? failure : {};
  const { edge_block, rate_limited, token_expired, reason, code, err } = fields;
  const status = statusOf(fields);
  const lasting = { transient: false, waitSeconds: 0 };
  const passing = { transient: true, waitSeconds: 0 };

  if (rate_limited === true || status === 429) {
    const text = 'Too many requests from this connection';
    return { kind: 'rate_limited', text, transient: true, waitSeconds: retryAfterSecondsOf(fields) };
  }
  // Without a status there is no code to show, and from 500 on the failure counts as busy, which
  // is retried.
  if (edge_block === true && status >= 1 && status <= 499) {
    const text = `This network is blocking Brevanto (code ${status}). Switch between Wi-Fi and mobile data`;
    return { kind: 'blocked', text, ...lasting };
  }
  if (status === 401) {
    return { kind: 'session', text: 'Your session needs refreshing', ...(token_expired ? passing : lasting) };
  }
  if (status === 403) {
    return { kind: 'account', text: messageOf(fields) || 'Your account cannot do this right now', ...lasting };
  }
  if (status >= 500 || status === 408) return { kind: 'busy', text: 'Brevanto is busy', ...passing };
  // Status 0 means that no usable status was found. Such a failure is offline only if it says so
  // or carries a `code` or `err`; `undefined` has neither and becomes `other`.
  if (reason !== 'offline' && (status !== 0 || (!code && !err))) {
    return { kind: 'other', text: "Couldn't refresh", ...lasting };
  }
  const shownCode = isString(code) && SHOWN_CODE.test(code) ? ` (${code})` : '';
  return { kind: 'offline', text: `No connection to Brevanto${shownCode}`, ...passing };
}

/** Runs a screen's load and retries it after transient failures, at most three tries in all. */
export async function withLoadRetry<T>(
  load: () => Promise<T>,
  wait: (ms: number) => Promise<unknown> = sleep,
): Promise<T> {
  const hasSessionEnded = watchSession();
  for (let retries = 0; ; retries += 1) {
    try {
      return await load();
    } catch (error) {
      const failure = classifyLoadFailure(error);
      // `retries + 1` is the number of tries made so far, so the third failure, at `retries` 2, is
      // thrown. A limit of 30 s is thrown at once instead of keeping the screen waiting.
      if (!failure.transient || retries + 1 >= MAX_LOAD_TRIES || failure.waitSeconds > MAX_WAIT_SECONDS) throw error;
      await wait(retryDelayMs(failure, retries));
      // The retry would be sent with the next player's token.
      if (hasSessionEnded()) throw SESSION_ENDED;
    }
  }
}

function retryDelayMs({ kind, waitSeconds }: LoadFailure, retries: number): number {
  if (kind === 'rate_limited') return Math.min(waitSeconds, MAX_WAIT_SECONDS) * 1000;
  return retries === 0 ? FIRST_DELAY_MS : LATER_DELAY_MS;
}

/** One short sentence for a banner. */
export function loadFailureText(failure: unknown, fallback: string): string {
  const { kind, text } = classifyLoadFailure(failure);
  if (kind !== 'other') return `${text}.`;
  return messageOf(failure) ?? fallback;
}

/**
 * The first truthy value wins, so an `http_status` of 0 falls through to `status` and then to the
 * response's. Anything that isn't a number ends as 0.
 */
function statusOf({ http_status, status, response }: Readonly<Record<string, unknown>>): number {
  const answered = isObject(response) ? response.status : undefined;
  return Number(http_status || (typeof status === 'number' && status) || answered) || 0;
}
