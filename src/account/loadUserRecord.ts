import type { ApiFailure } from '@/core/api/apiTypes';
import { createLatestLoad } from '@/core/api/latestLoad';
import { type AuthUser, selectAuthToken, setUser } from '@/core/auth/authSlice';
import type { AppStore } from '@/store/makeStore';

import { getMe } from './profileApi';

const latestRecord = createLatestLoad<AuthUser>();

/** Reloads the signed-in player's record. Resolves with the failure, or null. What changes meanwhile stands. */
export async function loadUserRecord(store: AppStore): Promise<ApiFailure | null> {
  const token = selectAuthToken(store.getState());
  if (!token) return null;
  return latestRecord.reload({
    send: async () => (await getMe(token)).data,
    held: () => store.getState().auth.user,
    take: (record) => mergeUserRecord(store, record),
  });
}

/** Lays fields over the record as it is now, not as it was at the last render. */
export function mergeUserRecord({ dispatch, getState }: AppStore, fields: Partial<AuthUser>): void {
  dispatch(setUser({ ...getState().auth.user, ...fields }));
}
