/*
 * Keeps the preset avatars in the store and loads them through a thunk. A load sets the loading
 * flag, calls the service, then stores either the list or an error message; the pictures of a
 * stored list are fetched ahead without waiting for them. The loaded flag stays false after a
 * first failure, so a later call tries again without force.
 */
import { createSlice, type PayloadAction, type ThunkAction, type UnknownAction } from '@reduxjs/toolkit';
import * as v from 'valibot';

import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { messageOf } from '@/core/api/messageOf';
import { rowsOf } from '@/core/api/schemas';
import { prefetchImage } from '@/platform/imageCache';

type AvatarPreset = { readonly seed: string; readonly url: string };

type AvatarsState = {
  defaults: readonly AvatarPreset[];
  loaded: boolean;
  loading: boolean;
  loadError: string | null;
};

export type AvatarDefaults = { readonly defaults: readonly AvatarPreset[] };
type WithAvatars = { readonly avatars: AvatarsState };

const initialState: AvatarsState = { defaults: [], loaded: false, loading: false, loadError: null };

const avatarsSlice = createSlice({
  name: 'avatars',
  initialState,
  reducers: {
    setAvatarDefaults: (_, { payload }: PayloadAction<readonly AvatarPreset[]>) => ({
      defaults: payload,
      loaded: true,
      loading: false,
      loadError: null,
    }),
    setAvatarDefaultsLoading(state, { payload }: PayloadAction<boolean>) {
      state.loading = payload;
      // A new attempt clears the last error; turning the flag off leaves it in place.
      if (payload) state.loadError = null;
    },
    setAvatarDefaultsError(state, { payload }: PayloadAction<string>) {
      // The list and the loaded flag stay as they were, so a failed forced reload keeps the
      // earlier pictures.
      state.loadError = payload;
      state.loading = false;
    },
  },
});

const { setAvatarDefaults, setAvatarDefaultsLoading, setAvatarDefaultsError } = avatarsSlice.actions;
export const avatarsReducer = avatarsSlice.reducer;

/** The ready-made avatars, once for each run of the app. */
export function loadAvatarDefaults(force = false): ThunkAction<Promise<void>, WithAvatars, unknown, UnknownAction> {
  return async (dispatch, getState) => {
    const { loaded, loading } = getState().avatars;
    if (!force && (loaded || loading)) return;
    // Dispatched before the first await, so a second caller already sees loading and returns;
    // force gets past that check.
    dispatch(setAvatarDefaultsLoading(true));
    try {
      const { defaults } = (await fetchAvatarDefaults()).data;
      dispatch(setAvatarDefaults(defaults));
      // The picker opens with its pictures there.
      for (const { url } of defaults) if (url) void prefetchImage(url);
    } catch (failure) {
      dispatch(setAvatarDefaultsError(messageOf(failure) ?? 'Failed to load preset avatars'));
    }
  };
}

/** @public */
export function fetchAvatarDefaults(): Promise<ApiResponse<AvatarDefaults>> {
  // A null or absent list becomes an empty one, which then counts as loaded.
  const schema = v.object({ defaults: v.nullish(rowsOf(v.object({ seed: v.string(), url: v.string() })), []) });
  return callApi('GET', '/v1/app/avatar-defaults', {
    schema,
    fallback: "Couldn't load preset avatars.",
    wording: 'fixed',
  });
}
