import { messageOr } from '@/core/api/messageOf';
import { type AuthUser, selectAuthToken } from '@/core/auth/authSlice';
import { userIdOf } from '@/core/auth/userId';
import { type LoadState, useLoad } from '@/kit/data/useLoad';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { loadUserRecord, mergeUserRecord } from './loadUserRecord';

/** The signed-in player's record and token, and the two ways to bring the record up to date after a change. */
export function useUserRecord() {
  const store = useAppStore();
  const user = useAppSelector((state) => state.auth.user);
  const token = useAppSelector(selectAuthToken) ?? '';

  const merge = (fields: Partial<AuthUser>) => mergeUserRecord(store, fields);

  /**
   * Shows what the service has just accepted, and loads the rest of what it changed. Resolves with the record as it is
   * then, also when the load failed.
   */
  async function refresh(confirmed: Partial<AuthUser> = {}): Promise<AuthUser> {
    merge(confirmed);
    await loadUserRecord(store);
    return store.getState().auth.user ?? {};
  }

  return { user, userId: userIdOf(user), token, merge, refresh };
}

/** Reloads the record when a screen opens or comes back. The screen goes on reading the record from the store. */
export function useProfileRefresh(enabled = true): LoadState {
  const store = useAppStore();

  async function load() {
    const failure = await loadUserRecord(store);
    if (failure) throw failure;
    return { data: true };
  }

  return useLoad(load, [], { enabled, onFocus: true, fallback: messageOr('Could not refresh profile') });
}
