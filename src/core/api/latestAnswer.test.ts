/*
 * Calls the checks without loading anything, since they depend only on later `begin` calls and on
 * the session.
 */
import { followSession } from '@/core/auth/sessionEpoch';

import { latestAnswer } from './latestAnswer';

test('a list takes the answer to its newest request, and none from an earlier session', () => {
  const begin = latestAnswer();
  const first = begin();
  const second = begin();
  const otherList = latestAnswer()();
  expect([first(), second(), otherList()]).toEqual([false, true, true]);

  followSession({ isLoggedIn: true, user: { id: 'ada' } });
  // Signing in moves the epoch on, which outdates both earlier checks.
  expect([second(), otherList(), begin()()]).toEqual([false, false, true]);
});
