import { setAuth, setLogout } from '@/core/auth/authSlice';
import { makeStore } from '@/store/makeStore';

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

test('stored scores and the cache follow sign-in and sign-out, also after the signed-in area has unmounted', async () => {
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
  expect(mockRow?.value).toMatchObject({ userId: null, queue: [] });

  signIn('ada');
  await settled();
  await gameSync.enqueueSubmit(score);
  signIn('bob');
  await settled();
  expect(mockRow?.value).toMatchObject({ userId: 'bob', queue: [] });
  stopScoreSync();
});
