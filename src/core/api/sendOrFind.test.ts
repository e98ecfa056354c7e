/*
 * Loses the answer of a first send, then lets the player see its entry while a second run still
 * searches for it.
 */
import { followSession } from '@/core/auth/sessionEpoch';
import { deferred } from '@/core/testing/deferred';

import { createSendOrFind } from './sendOrFind';

type Entry = { readonly id: string; readonly at: string };

test('an entry that the player comes across while it is looked for is not paid again', async () => {
  followSession({ isLoggedIn: true, user: { id: 'ada' } });
  const entries = createSendOrFind<Entry>({
    keepAs: 'test',
    idOf: ({ id }) => id,
    timeOf: ({ at }) => at,
    isMade: () => true,
    isSeenLater: true,
  });
  const paid: Entry[] = [];
  const send = async () => {
    paid.push({ id: `entry-${paid.length + 1}`, at: new Date().toISOString() });
    throw { outcome: 'unknown' };
  };
  await expect(entries.run({ key: 'sudoku', send, load: () => Promise.reject() })).rejects.toBeDefined();

  const look = deferred<Entry[]>();
  const isLooking = deferred();
  const again = entries.run({
    key: 'sudoku',
    send,
    load() {
      isLooking.resolve(null);
      return look.promise;
    },
  });
  // Once `load` is called, the second run has registered its arrival, so `settle` can reach it.
  await isLooking.promise;
  // This also marks the entry as seen, so the list that comes next no longer yields it.
  await entries.settle(paid);
  look.resolve(paid);
  expect(await again).toEqual({ made: paid[0], isEarlier: true });
  expect(paid).toHaveLength(1);
});
