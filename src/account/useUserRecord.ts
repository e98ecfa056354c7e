import { type AuthUser, selectAuthToken, setUser } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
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

  return { user, token, merge, refresh };
}
