/*
 * Pins the places where the flag is found, bare or nested in an answer's body, and that the text
 * 'true' doesn't count as true.
 */
import { needsDateOfBirth } from './needsDateOfBirth';

const flag = { needs_date_of_birth: true };

test.each([
  [flag, true],
  [{ errors: flag }, true],
  [{ response: { data: { errors: flag } } }, true],
  [{ data: { error: flag } }, true],
  [{ needs_date_of_birth: 'true' }, false],
  [{ message: 'Too little money' }, false],
  ['needs_date_of_birth', false],
  [null, false],
])('%j asks for a date of birth: %s', (failure, asks) => expect(needsDateOfBirth(failure)).toBe(asks));
