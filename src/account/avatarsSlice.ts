import { createSlice, type PayloadAction, type ThunkAction, type UnknownAction } from '@reduxjs/toolkit';

import type { ApiResponse } from '@/core/api/apiTypes';
import { AppClientApi } from '@/core/api/AppClientApi';
import { messageOf } from '@/core/api/messageOf';
import { takePresentData } from '@/core/api/takeData';
import { prefetchImage } from '@/platform/imageCache';

export type AvatarPreset = { readonly seed: string; readonly url: string };

export type AvatarsState = {
  defaults: readonly AvatarPreset[];
  loaded: boolean;
  loading: boolean;
  loadError: string | null;
};

type AvatarDefaults = { readonly defaults?: readonly AvatarPreset[] };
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
      if (payload) state.loadError = null;
    },
    setAvatarDefaultsError(state, { payload }: PayloadAction<string>) {
      state.loadError = payload;
      state.loading = false;
    },
  },
});

export const { setAvatarDefaults, setAvatarDefaultsLoading, setAvatarDefaultsError } = avatarsSlice.actions;
export const avatarsReducer = avatarsSlice.reducer;

/** The ready-made avatars, once for each run of the app. */
export function loadAvatarDefaults(force = false): ThunkAction<Promise<void>, WithAvatars, unknown, UnknownAction> {
  return async (dispatch, getState) => {
    const { loaded, loading } = getState().avatars;
    if (!force && (loaded || loading)) return;
    dispatch(setAvatarDefaultsLoading(true));
    try {
      const { defaults = [] } = (await fetchAvatarDefaults()).data;
      dispatch(setAvatarDefaults(defaults));
      // The picker opens with its pictures there.
      for (const { url } of defaults) if (url) void prefetchImage(url);
    } catch (failure) {
      dispatch(setAvatarDefaultsError(messageOf(failure) ?? 'Failed to load preset avatars'));
    }
  };
}

export async function fetchAvatarDefaults(): Promise<ApiResponse<AvatarDefaults>> {
  const answer = await AppClientApi.setUrl('/v1/app/avatar-defaults').get<AvatarDefaults>();
  return takePresentData(answer, { message: "Couldn't load preset avatars." });
}
