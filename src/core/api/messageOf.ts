import { isObject, isString } from '@/core/text/textUtils';

/*
 * What the player reads when a request has failed. The first that applies wins:
 *
 * 1. `useAction` with `recheck` or `unconfirmed`, when the outcome is unknown: its `unconfirmed` text.
 * 2. `useLoad` whose `fallback` is a text or missing: why nothing could come (no connection, busy, blocked, too many
 *    requests), from `loadFailureText`. `messageOr` skips this step.
 * 3. The failure's `message`. That is the service's own sentence. `callApi` adds its `fallback` where the service answered
 *    but not as expected, and with `wording: 'always'` to every failure.
 * 4. The `fallback` of `useLoad` or `useAction`: no answer came, or one without a sentence.
 */

/** The sentence that a failed request or a refusal carries, if any. */
export function messageOf(failure: unknown): string | undefined {
  return (isObject(failure) && isString(failure.message) && failure.message.trim()) || undefined;
}

/** For the `fallback` of `useLoad`, where the service's sentence, or else this text, says more than "No connection". */
export function messageOr(fallback: string): (failure: unknown) => string {
  return (failure) => messageOf(failure) ?? fallback;
}
