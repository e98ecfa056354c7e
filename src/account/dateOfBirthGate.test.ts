/*
 * Checks which failures needsDateOfBirth takes as a request for the date of birth, with the router
 * replaced by a mock so that a push is recorded and not carried out.
 */
import { router } from 'expo-router';

import { DATE_OF_BIRTH_ROUTE, routeToDateOfBirthIfNeeded } from './dateOfBirthGate';
import { needsDateOfBirth } from './needsDateOfBirth';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));

const flag = { needs_date_of_birth: true };

// The flag is found at the top level and inside the nested error shapes, but it must be the
// boolean: the string 'true' gives false. A bare string and null give false too, without throwing.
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

test('only such a refusal opens the screen, with the way on', () => {
  expect(routeToDateOfBirthIfNeeded({ message: 'Down' }, 'deposit', '/user/wallet')).toBe(false);
  expect(router.push).not.toHaveBeenCalled();
  const next = '/user/wallet/deposit?currency=NGN&amount=5000';
  expect(routeToDateOfBirthIfNeeded({ errors: flag }, 'deposit', next)).toBe(true);
  expect(router.push).toHaveBeenCalledWith({ pathname: DATE_OF_BIRTH_ROUTE, params: { reason: 'deposit', next } });
});
