/*
 * Checks the banner sentence for a failure, and how often and how long a load is retried. The
 * first table passes failures straight to `loadFailureText`. The second gives `withLoadRetry` a
 * load that fails as listed and a `wait` that records its milliseconds instead of sleeping, so no
 * timer runs.
 */
import { loadFailureText, withLoadRetry } from './loadRetry';

// With `edge_block`, 403 reads as blocked but 503 as busy, because blocking covers only 1 to 499.
// The code `timeout` is left out of the text since it isn't in capitals.
test.each([
  [{ rate_limited: true, retry_after_seconds: 5 }, 'Too many requests from this connection.'],
  [
    { http_status: 403, edge_block: true },
    'This network is blocking Brevanto (code 403). Switch between Wi-Fi and mobile data.',
  ],
  [{ http_status: 503, edge_block: true }, 'Brevanto is busy.'],
  [{ http_status: 401 }, 'Your session needs refreshing.'],
  [{ http_status: 403, message: ' Paused ' }, 'Paused.'],
  [{ http_status: 404, message: ' ' }, 'Sorry'],
  [{ status: 0, reason: 'offline', code: 'ECONNABORTED' }, 'No connection to Brevanto (ECONNABORTED).'],
  [{ status: 0, reason: 'offline', code: 'timeout' }, 'No connection to Brevanto.'],
  [{ err: 'x', reason: 'offline', edge_block: true, http_status: 0 }, 'No connection to Brevanto.'],
  [undefined, 'Sorry'],
])('%j reads as %s', (failure, text) => {
  expect(loadFailureText(failure, 'Sorry')).toBe(text);
});

const offline = { status: 0, reason: 'offline' };
// With no seconds given, the limit counts as 30 s, which is above the 10 s maximum, so that load
// fails without a wait.
test.each([
  ['offline twice', [offline, offline], [1500, 4000], 'loaded'],
  ['offline for good', [offline, offline, offline], [1500, 4000], offline],
  ['signed out', [{ http_status: 401 }], [], { http_status: 401 }],
  ['without a valid token', [{ http_status: 401, token_expired: true }], [1500], 'loaded'],
  ['limited for 5 s', [{ rate_limited: true, retry_after_seconds: 5 }], [5000], 'loaded'],
  ['limited for 30 s', [{ rate_limited: true }], [], { rate_limited: true }],
])('a load that is %s', async (_, failures, waits, outcome) => {
  const left = [...failures];
  const slept: number[] = [];
  const load = async () => (left.length > 0 ? Promise.reject(left.shift()) : 'loaded');
  // The catch turns a rejection into a value, so one `toEqual` covers both outcomes.
  const result = await withLoadRetry(load, async (ms) => slept.push(ms)).catch((failure: unknown) => failure);
  expect(result).toEqual(outcome);
  expect(slept).toEqual(waits);
});
