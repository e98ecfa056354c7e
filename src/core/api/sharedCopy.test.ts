/*
 * Ends a session while its fetch is in flight and checks that both callers still get the copy.
 */
import { followSession } from '@/core/auth/sessionEpoch';

import { SESSION_ENDED } from './failures';
import { createSharedCopy } from './sharedCopy';

test('a load that a sign-out cancelled is repeated for the next player, who shares it', async () => {
  followSession({ isLoggedIn: true, user: { id: 'ada' } });
  const fetchRules = jest.fn<Promise<string>, []>().mockRejectedValueOnce(SESSION_ENDED).mockResolvedValue('rules');
  const shared = createSharedCopy(fetchRules);
  const first = shared.load();
  await Promise.resolve();
  // `send` now finds its session over, so it ignores the rejection and fetches again.
  followSession({ isLoggedIn: true, user: { id: 'ben' } });
  expect(await Promise.all([first, shared.load()])).toEqual(['rules', 'rules']);
});
