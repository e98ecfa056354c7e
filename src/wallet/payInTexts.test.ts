/*
 * Pins down the wording of amounts, times, countdowns and bank names, with the edge cases of each.
 */
import { displayBankName, formatClock, formatCountdown, formatMinor } from './payInTexts';

test('amounts always have two decimals and comma grouping', () => {
  expect(formatMinor(5, 'GH₵')).toBe('GH₵0.05');
  expect(formatMinor(123456789, '$')).toBe('$1,234,567.89');
});

// The optional ending allows for phones set to a 12-hour clock.
test('the clock shows hours and minutes, and nothing for a text that is no date', () => {
  expect(formatClock(new Date(2026, 2, 5, 9, 5, 30).toISOString())).toMatch(/^09:05(\sAM)?$/);
  expect(formatClock('soon')).toBe('');
});

// Part seconds are dropped, negative time stops at zero, and hours run on past a day: 90,061
// seconds are 25 hours, 1 minute and 1 second.
test.each([
  [-5000, '0:00'],
  [59_999, '0:59'],
  [3_599_999, '59:59'],
  [3_600_000, '1:00:00'],
  [90_061_000, '25:01:01'],
])('%i ms count down as %s', (ms, text) => {
  expect(formatCountdown(ms)).toBe(text);
});

// A note is removed only when its bracket closes and its keyword stands as a whole word.
test.each([
  ['Alpha Bank (formerly Beta Bank)', 'Alpha Bank'],
  [' Alpha  Bank (F.K.A. Beta Bank) Plc ', 'Alpha Bank Plc'],
  ['Alpha Bank (formerlyBeta)', 'Alpha Bank (formerlyBeta)'],
  ['Alpha Bank (fka Beta', 'Alpha Bank (fka Beta'],
  [null, ''],
])('the bank "%s" shows as "%s"', (name, shown) => {
  expect(displayBankName(name)).toBe(shown);
});
