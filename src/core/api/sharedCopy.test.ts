import { followSession } from '@/core/auth/sessionEpoch';

import { SESSION_ENDED } from './failures';
import { createSharedCopy } from './sharedCopy';

test('a load that a sign-out cancelled is repeated for the next player, who shares it', async () => {
  followSession({ isLoggedIn: true, user: { id: 'ada' } });
  const answers = [Promise.reject(SESSION_ENDED), Promise.resolve('rules')];
  const shared = createSharedCopy(() => answers.shift()!);
  const first = shared.load();
  followSession({ isLoggedIn: true, user: { id: 'ben' } });
  expect(await Promise.all([first, shared.load()])).toEqual(['rules', 'rules']);
});
