/*
 * Redux slice that holds the flag of the processing overlay and a free-form record of login data.
 * Both live in memory only: no reducer here writes them to storage.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

type AppFormsDataState = {
  /** The full-screen "Please wait..." overlay. */
  showProcessingOverlay: boolean;
  login: Readonly<Record<string, unknown>>;
};

const initialState: AppFormsDataState = { showProcessingOverlay: false, login: {} };

const appFormsDataSlice = createSlice({
  name: 'appFormsData',
  initialState,
  reducers: {
    setShowProcessingOverlay(state, { payload }: PayloadAction<boolean>) {
      state.showProcessingOverlay = payload;
    },
    updateAppFormsLoginData(state, { payload }: PayloadAction<Readonly<Record<string, unknown>>>) {
      // Replaces the record whole. With `{ a: 1 }` held, a payload of `{ b: 2 }` leaves `{ b: 2
      // }`.
      state.login = payload;
    },
    resetAppFormsLoginData(state) {
      state.login = {};
    },
  },
});

export const { setShowProcessingOverlay } = appFormsDataSlice.actions;
/** @public */
export const { updateAppFormsLoginData, resetAppFormsLoginData } = appFormsDataSlice.actions;
export const appFormsDataReducer = appFormsDataSlice.reducer;
