import { isAction, type Middleware } from '@reduxjs/toolkit';

import type { AuthState } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';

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
    const epoch = getState().auth.isLoggedIn ? sessionEpoch() : null;
    const isLate = () => epoch !== null && epoch !== sessionEpoch();
    const dispatchInSession = (result: unknown) =>
      isLate() && isAction(result) && !isKept(result.type) ? result : dispatch(result as never);
    return action(dispatchInSession, getState, undefined);
  };

function isKept(actionType: string): boolean {
  return KEPT_ON_LOGOUT.some((slice) => actionType.startsWith(`${slice}/`));
}
