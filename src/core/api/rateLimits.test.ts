/*
 * Checks how rate limits are recorded, read back and formatted, on a fake clock that starts at
 * 1,000,000 ms. An expected end is therefore that start plus the wait. The blocks live in the
 * module and would outlast a test, so each test starts with a reset.
 */
import {
  __resetRateLimit,
  anyBlockedUntil,
  broadBlockedUntil,
  formatWait,
  gameplayBlockedUntil,
  noteRateLimited,
  retryAfterSecondsOf,
} from './rateLimits';

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  __resetRateLimit();
});
afterEach(() => jest.useRealTimers());

test('each limit blocks its own group, and only a longer wait changes it', () => {
  noteRateLimited({ limit: 'score-submit', retry_after_seconds: 12 });
  expect([gameplayBlockedUntil(), broadBlockedUntil(), anyBlockedUntil()]).toEqual([1_012_000, 0, 1_012_000]);
  // Two seconds would end at 1,002,000, so the earlier end stands.
  expect(noteRateLimited({ limit: 'score-submit', retry_after_seconds: 2 }).until).toBe(1_012_000);
  // A body without a limit counts as `account`, a broad limit, and waits the default 30 s.
  noteRateLimited({});
  expect(broadBlockedUntil()).toBe(1_030_000);
  jest.advanceTimersByTime(12_000);
  expect(gameplayBlockedUntil()).toBe(0);
});

test('a limit that was noted while the time was an hour ahead ends when an answer has put it right', () => {
  noteRateLimited({ retry_after_seconds: 20 });
  // Comparing the clock with the stored end alone would keep the block for another hour.
  jest.setSystemTime(1_000_000 - 3_600_000);
  expect(broadBlockedUntil()).toBe(0);
});

// Fractions round up to at least 1 s, a day is the maximum, and a date in the header isn't a
// number, so the default applies.
test.each([
  [{ retry_after_seconds: 0.4 }, undefined, 1],
  [{ retry_after_seconds: 100_000 }, undefined, 86_400],
  [{}, { 'retry-after': '120' }, 120],
  [{}, { 'retry-after': 'Wed, 21 Oct 2026 07:28:00 GMT' }, 30],
  [null, undefined, 30],
])('%j with headers %j waits %d s', (body, headers, seconds) => {
  expect(retryAfterSecondsOf(body, headers)).toBe(seconds);
});

test('a wait is formatted in minutes and seconds, minutes or hours', () => {
  const waits = [-1, 0, 61.5, 599, 600, 601, 3600, 3601].map((seconds) => formatWait(seconds * 1000));
  expect(waits).toEqual(['0:00', '0:00', '1:02', '9:59', '10 min', '11 min', '1 h', '2 h']);
});
