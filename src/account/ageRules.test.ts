/*
 * Pins the age rules at their edges with a fixed clock passed in, so the results do not depend on
 * the day the tests run.
 */
import { calculateAge, dateOfBirthError, isOfAge, maxDateOfBirth, minDateOfBirth } from './ageRules';

const UNDER_AGE = 'You must be at least 18 to use Brevanto';
const INVALID = 'Please enter a valid date of birth';

// Someone born on 2008-06-02 is still too young at 23:30 UTC the evening before, and a birthday on
// 29 February counts from 1 March in a common year.
test.each([
  ['2026-06-01T00:00:00Z', '2008-06-01', null],
  ['2026-06-01T12:00:00Z', '2008-06-02', UNDER_AGE],
  ['2026-06-01T23:30:00Z', '2008-06-02', UNDER_AGE],
  ['2026-02-28T12:00:00Z', '2008-02-29', UNDER_AGE],
  ['2026-03-01T00:00:00Z', '2008-02-29', null],
  ['2026-06-01T00:00:00Z', '2026-06-01', UNDER_AGE],
  ['2026-06-01T00:00:00Z', '2026-06-02', 'Date of birth cannot be in the future'],
  ['2026-06-01T00:00:00Z', '1906-06-01', null],
  ['2026-06-01T00:00:00Z', '1905-06-01', INVALID],
  ['2026-06-01T00:00:00Z', '2001-02-29', INVALID],
  ['2026-06-01T00:00:00Z', '1990-4-12', INVALID],
  ['2026-06-01T00:00:00Z', ' 1990-04-12 ', null],
  ['2026-06-01T00:00:00Z', '   ', 'Please enter your date of birth'],
  ['2026-06-01T00:00:00Z', undefined, 'Please enter your date of birth'],
])('on %s, born %s: %s', (now, born, message) => {
  expect(dateOfBirthError(born, new Date(now))).toBe(message);
  // isOfAge has to agree with the message: true exactly where there is none.
  expect(isOfAge(born, new Date(now))).toBe(message === null);
});

test('the bounds of the calendar on a leap day', () => {
  const leapDay = new Date('2028-02-29T12:00:00Z');
  expect(maxDateOfBirth(leapDay)).toBe('2010-02-28');
  expect(minDateOfBirth(leapDay)).toBe('1908-01-01');
  expect(calculateAge('2010-02-28', leapDay)).toBe(18);
});
