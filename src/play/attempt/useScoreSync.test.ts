import { setAuth, setLogout } from '@/core/auth/authSlice';
import { makeStore } from '@/store/makeStore';

import { AttemptApi } from './AttemptApi';
import { gameSync } from './gameSync';
import { stopScoreSync } from './scoreSync';
import { followSession } from './useScoreSync';

let mockRow: { value: unknown } | null = null;
jest.mock('@/core/device/database', () => ({
  DBInstance: {
    platformDBInstance: {
      async connect() {
        return this;
      },
      getAppStoreEntity: async () => mockRow,
      async createUpdateAppStoreEntity(entity: { entityId: string; value: unknown }) {
        if (entity.entityId === 'game_sync') mockRow = entity;
      },
    },
  },
}));

const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

test('unsent scores outlive a session that has ended, and never reach the next player', async () => {
  const store = makeStore();
  const signIn = (id: string) =>
    store.dispatch(setAuth({ isLoggedIn: true, token: id, refreshToken: id, user: { id } }));
  signIn('ada');
  followSession(store);
  await settled();
  const score = { groupId: 'g', attemptId: 'a', attemptNumber: 1, score: 5 };
  await gameSync.enqueueSubmit(score);
  expect(mockRow?.value).toMatchObject({ userId: 'ada', queue: [{ score: 5 }] });

  store.dispatch(setLogout());
  await settled();
  const submit = jest.spyOn(AttemptApi, 'submitScore').mockRejectedValue({ outcome: 'unknown' });
  expect(submit).not.toHaveBeenCalled();
  signIn('ada');
  await settled();
  expect(submit).toHaveBeenCalledTimes(1);
  expect(mockRow?.value).toMatchObject({ userId: 'ada', queue: [{ score: 5 }] });

  store.dispatch(setLogout());
  // Until the next player's record has loaded, the session has no id.
  store.dispatch(setAuth({ isLoggedIn: true, token: 'bob', refreshToken: 'bob', user: null }));
  await settled();
  expect(submit).toHaveBeenCalledTimes(1);
  signIn('bob');
  await settled();
  expect(mockRow?.value).toMatchObject({ userId: 'bob', queue: [] });
  stopScoreSync();
});
