import { isAction, type Middleware } from '@reduxjs/toolkit';

import { SESSION_ENDED } from '@/core/api/failures';
import type { AuthState } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';

import { KEPT_ON_LOGOUT } from './rootReducer';

/**
 * What a thunk dispatches after its player's session is over never reaches the store, so nothing of one player
 * is shown to the next. Slices that outlive a sign-out take it all the same.
 */
export const dropLateResults: Middleware<object, { readonly auth: AuthState }> =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    if (typeof action !== 'function') return next(action);
    const isLate = watchSession();
    const dispatchInSession = (result: unknown) => {
      if (!isLate() || (isAction(result) && isKept(result.type))) return dispatch(result as never);
      return typeof result === 'function' ? skippedThunk() : result;
    };
    return action(dispatchInSession, getState, undefined);
  };

/** A late thunk's own thunks would count as the next player's, so they don't run. Their caller may still wait. */
function skippedThunk() {
  return Object.assign(Promise.resolve(), { unwrap: () => Promise.reject(SESSION_ENDED), abort: () => {} });
}

function isKept(actionType: string): boolean {
  return KEPT_ON_LOGOUT.some((slice) => actionType.startsWith(`${slice}/`));
}
