import { isAction, type Middleware } from '@reduxjs/toolkit';

import { SESSION_ENDED } from '@/core/api/failures';
import type { AuthState } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';

import { KEPT_ON_LOGOUT } from './rootReducer';

/**
 * Drops what a thunk dispatches after its session has ended, so that one player's data never reaches the next. Actions
 * of the slices that survive a sign-out are let through.
 */
export const dropLateResults: Middleware<object, { readonly auth: AuthState }> =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    if (typeof action !== 'function') return next(action);
    const hasSessionEnded = watchSession();
    const dispatchInSession = (result: unknown) => {
      if (!hasSessionEnded() || (isAction(result) && isKept(result.type))) return dispatch(result as never);
      return typeof result === 'function' ? skippedThunk() : result;
    };
    return action(dispatchInSession, getState, undefined);
  };

/** The result of a thunk that a late thunk dispatched. It is not run, but its caller may still await it. */
function skippedThunk() {
  return Object.assign(Promise.resolve(), { unwrap: () => Promise.reject(SESSION_ENDED), abort: () => {} });
}

function isKept(actionType: string): boolean {
  return KEPT_ON_LOGOUT.some((slice) => actionType.startsWith(`${slice}/`));
}
