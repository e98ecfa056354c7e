/*
 * Joins the slice reducers into one state tree and puts most of it back to its initial state when
 * a player logs out. Ordinary actions go straight to the combined reducer. A logout first cuts the
 * state down to the slices that outlive a session, and the same action then runs over what is
 * left.
 */
import { combineReducers, type UnknownAction } from '@reduxjs/toolkit';

import { avatarsReducer } from '@/account/avatarsSlice';
import { appFormsDataReducer } from '@/core/app/appFormsDataSlice';
import { appLoadingReducer } from '@/core/app/appLoadingSlice';
import { appModalsReducer } from '@/core/app/appModalsSlice';
import { gamesReducer } from '@/core/app/gamesSlice';
import { authReducer, setLogout } from '@/core/auth/authSlice';
import { walletReducer } from '@/core/money/walletSlice';
import { displayReducer } from '@/core/settings/displaySlice';
import { homeReducer } from '@/home/homeSlice';
import { chatReducer } from '@/messaging/chatSlice';
import { conversationsReducer } from '@/messaging/conversationsSlice';
import { notificationsReducer } from '@/notifications/notificationsSlice';

export type RootState = ReturnType<typeof combined>;

const combined = combineReducers({
  games: gamesReducer,
  appLoading: appLoadingReducer,
  auth: authReducer,
  appFormsData: appFormsDataReducer,
  appModals: appModalsReducer,
  wallet: walletReducer,
  home: homeReducer,
  chat: chatReducer,
  conversations: conversationsReducer,
  notifications: notificationsReducer,
  avatars: avatarsReducer,
  display: displayReducer,
});

/** The slices that belong to the device and not to a player. */
export const KEPT_ON_LOGOUT = ['display', 'appLoading', 'avatars'] as const;

export function rootReducer(state: RootState | undefined, action: UnknownAction): RootState {
  // The very first call has no state to cut down, so the combined reducer builds the initial one.
  if (!state || !setLogout.match(action)) return combined(state, action);
  // `auth` is kept because its own reducer handles the logout.
  const { display, appLoading, avatars, auth } = state;
  // A slice left out here reaches its reducer as undefined and so starts again from its initial
  // state, as `wallet` and `chat` do.
  return combined({ display, appLoading, avatars, auth }, action);
}
