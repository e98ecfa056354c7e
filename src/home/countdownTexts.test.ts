/*
 * Pins the wording of the countdowns against a fixed moment, and which of a group's two times is
 * shown.
 */
import { formatCloseIn, formatFillIn, groupTimeText } from './countdownTexts';

const NOW = Date.parse('2026-03-12T12:00:00Z');

// No deadline gives no text, while "soon", which isn't a time, reads as already over. Minutes are
// rounded down: 7,199,000 ms are 119.98 minutes, hence 1h 59m.
test.each([
  [null, '', ''],
  ['soon', 'Closing now', 'Closing now'],
  [NOW, 'Closing now', 'Closing now'],
  [NOW + 59_999, 'Fills in 59s', 'Closes in under a minute'],
  [NOW + 60_000, 'Fills in 1m', 'Closes in 1m'],
  [NOW + 3_600_000, 'Fills in 1h', 'Closes in 1h'],
  [NOW + 7_199_000, 'Fills in 1h 59m', 'Closes in 1h 59m'],
])('a deadline of %j reads "%s" and "%s"', (at, fill, close) => {
  expect([formatFillIn(at, NOW), formatCloseIn(at, NOW)]).toEqual([fill, close]);
});

test('a closing time replaces the fill deadline, even when it is null', () => {
  const fill_deadline_at = NOW + 120_000;
  expect(groupTimeText({ fill_deadline_at }, NOW)).toBe('Fills in 2m');
  expect(groupTimeText({ fill_deadline_at, closes_at: NOW + 300_000 }, NOW)).toBe('Joining closes in 5m');
  expect(groupTimeText({ fill_deadline_at, closes_at: null }, NOW)).toBe('');
});
