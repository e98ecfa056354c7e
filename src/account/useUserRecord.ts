import { messageOr } from '@/core/api/messageOf';
import { type AuthUser, selectAuthToken, setUser } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { userIdOf } from '@/core/auth/userId';
import { type LoadState, useLoad } from '@/kit/data/useLoad';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { getMe } from './profileApi';

/** The signed-in player's record and token, and the two ways to bring the record up to date after a change. */
export function useUserRecord() {
  const store = useAppStore();
  const user = useAppSelector((state) => state.auth.user);
  const token = useAppSelector(selectAuthToken) ?? '';

  /** Lays fields over the record as it is now, not as it was at the last render. */
  function merge(fields: Partial<AuthUser>): void {
    store.dispatch(setUser({ ...store.getState().auth.user, ...fields }));
  }

  /**
   * Reloads the record; never rejects. `confirmed` is what the service has just accepted: it holds when the reload
   * fails, and over an answer to a request that left before the change.
   */
  async function refresh(confirmed: Partial<AuthUser> = {}): Promise<void> {
    if (!token) return;
    const hasLeft = watchSession();
    const answer = await getMe(token).catch(() => null);
    if (!hasLeft()) merge({ ...answer?.data, ...confirmed });
  }

  return { user, userId: userIdOf(user), token, merge, refresh };
}

/** Reloads the record when a screen opens. The screen goes on reading the record from the store. */
export function useProfileRefresh(enabled = true): LoadState {
  const store = useAppStore();
  const { merge } = useUserRecord();

  async function load(token: string) {
    const before = store.getState().auth.user;
    const answer = await getMe(token);
    // On a slow line the answer may be older than a change that was saved meanwhile.
    merge({ ...answer.data, ...changedFields(before, store.getState().auth.user) });
    return answer;
  }

  return useLoad(load, [], { enabled, fallback: messageOr('Could not refresh profile') });
}

function changedFields(before: AuthUser | null | undefined, after: AuthUser | null | undefined): Partial<AuthUser> {
  const changed = Object.entries(after ?? {}).filter(([field, value]) => Reflect.get(before ?? {}, field) !== value);
  return Object.fromEntries(changed);
}
