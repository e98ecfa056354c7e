/*
 * Checks the day title and the pot's line for a free pot, a first day and a later day.
 */
import { dayTitle, potLine } from './dayTexts';

const POT = { label: 'Big pot', game: { slug: 'sudoku', name: 'Sudoku' }, price: 50_000 };
/**
 * Ten in the evening, local time, on Sunday 9 March 2025: months count from 0. The patterns take
 * 10 or 22, for either clock style.
 */
const closes_at = new Date(2025, 2, 9, 22).toISOString();

test('a day is titled by its own date, whatever the time zone', () => {
  expect(dayTitle({ date: '2025-03-01', weekday_name: 'Saturday' })).toBe('Saturday 1 Mar');
});

test.each([
  [{ price: 0, closes_at: 'soon' }, /^Big pot · Sudoku · Free entry$/],
  [{ span_days: 3, closes_at }, /^Big pot · Sudoku · ₦500 entry · closes Sun (10|22):00/],
  [{ span_days: 3, closes_at, continuing: true }, /^Big pot continues · Sudoku · closes (10|22):00/],
])('the line of a pot with %j', (fields, line) => {
  expect(potLine({ ...POT, ...fields }, 'NGN')).toMatch(line);
});
