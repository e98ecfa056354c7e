/*
 * Redux slice for the start-up state, together with the reads and writes of its row in the local
 * database. `fetchDBAppLoadingData` reads the row, and its fulfilled case copies the onboarding
 * flag into the state. `setCompletedOnboarding` changes the state and starts a save of it, while
 * `persistOnboardingCompleted` writes the row alone and leaves the Redux state as it is.
 */
import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { DBInstance } from '@/core/device/database';
import { newEntity } from '@/core/device/newEntity';
import { ProcessStatusEnum, StoreEntitiesEnum } from '@/core/enums';
import { empty, isObject } from '@/core/text/textUtils';

export type AppLoadingState = {
  /** COMPLETED once the essential fonts are loaded. */
  status: ProcessStatusEnum;
  /** The player has seen the welcome slides, or was signed in once on this device. */
  completedOnboarding: boolean;
  /** The animated splash of this launch still shows. */
  showOnboardingSplashScreen: boolean;
  /** COMPLETED once the stored flags have been read, or could not be. */
  storeInitStatus: ProcessStatusEnum;
};

export const fetchDBAppLoadingData = createAsyncThunk('appLoading/fetchDBAppLoadingData', async () => ({
  appLoadingEntity: await readEntity(),
}));

const initialState: AppLoadingState = {
  status: ProcessStatusEnum.PROCESSING,
  completedOnboarding: false,
  showOnboardingSplashScreen: true,
  storeInitStatus: ProcessStatusEnum.PROCESSING,
};

const appLoadingSlice = createSlice({
  name: 'appLoading',
  initialState,
  reducers: {
    updateAppLoadingStatus(state, { payload }: PayloadAction<ProcessStatusEnum>) {
      state.status = payload;
    },
    setCompletedOnboarding(state, { payload }: PayloadAction<boolean>) {
      state.completedOnboarding = payload;
      // The copy is needed because `state` is an Immer draft, which is revoked when the reducer
      // returns, while `store` first waits for the database. All fields are plain values, so a
      // shallow copy is enough. The reducer doesn't wait for the write: if it fails, the state
      // keeps the new flag and the error is dropped.
      void store({ ...state }).catch(() => undefined);
    },
    updateShowOnboardingSplashScreen(state, { payload }: PayloadAction<boolean>) {
      state.showOnboardingSplashScreen = payload;
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(fetchDBAppLoadingData.pending, (state) => {
        state.storeInitStatus = ProcessStatusEnum.PROCESSING;
      })
      .addCase(fetchDBAppLoadingData.rejected, (state) => {
        // A failed read counts as finished too, so that whoever waits for this status isn't held
        // up for good. `completedOnboarding` keeps its value, which is false unless something has
        // set it.
        state.storeInitStatus = ProcessStatusEnum.COMPLETED;
      })
      .addCase(fetchDBAppLoadingData.fulfilled, (state, { payload }) => {
        state.storeInitStatus = ProcessStatusEnum.COMPLETED;
        const value = payload.appLoadingEntity?.value;
        // Only a stored `true` counts: 1 or 'true' gives false. A missing or empty row leaves the
        // flag alone. The row may also hold `status` and the splash flag, but those describe the
        // launch that saved them and aren't restored.
        if (isObject(value) && !empty(value)) state.completedOnboarding = value.completedOnboarding === true;
      });
  },
});

export const { updateAppLoadingStatus, setCompletedOnboarding, updateShowOnboardingSplashScreen } =
  appLoadingSlice.actions;
export const appLoadingReducer = appLoadingSlice.reducer;

/** Reads the stored start-up flags, if there are any. */
export async function dbAppLoadingData(): Promise<Partial<AppLoadingState> | undefined> {
  const value = (await readEntity())?.value;
  return isObject(value) ? value : undefined;
}

/**
 * Never rejects: a failed read or write is only logged, so the promise doesn't tell a caller
 * whether the flag was saved.
 */
export async function persistOnboardingCompleted(): Promise<void> {
  try {
    // The stored fields come first so that the new flag overrides the old one and the rest of the
    // row survives. Without a row, the spread of undefined adds nothing and the flag is saved
    // alone.
    await store({ ...(await dbAppLoadingData()), completedOnboarding: true });
  } catch (error) {
    console.warn({ 'persistOnboardingCompleted - err:': error });
  }
}

async function readEntity() {
  const db = await DBInstance.platformDBInstance.connect();
  return db.getAppStoreEntity(StoreEntitiesEnum.APP_LOADING);
}

async function store(value: Partial<AppLoadingState>): Promise<void> {
  const db = await DBInstance.platformDBInstance.connect();
  await db.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.APP_LOADING, value));
}
