/*
 * Pins the Lagos date, weekday, clock and midnight on both sides of a day's turn.
 */
import { lagosClockTime, lagosDateKey, lagosMidnight, lagosWeekday } from './lagosTime';

// 22:59:59Z plus one hour is 23:59:59, still Sunday 1 March.
test.each([
  ['2026-03-01T22:59:59Z', '2026-03-01', 0, '23:59', '2026-02-28T23:00:00.000Z'],
  ['2026-03-01T23:00:00Z', '2026-03-02', 1, '00:00', '2026-03-01T23:00:00.000Z'],
])('the Lagos day turns an hour before the UTC day: %s', (time, date, weekday, clock, midnight) => {
  const ms = Date.parse(time);
  expect([lagosDateKey(ms), lagosWeekday(ms), lagosClockTime(time)]).toEqual([date, weekday, clock]);
  expect(new Date(lagosMidnight(ms)).toISOString()).toBe(midnight);
});
