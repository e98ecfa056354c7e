/*
 * Redux slice with the content of the app-wide dialogs: one alert and one confirm dialog, each a
 * record with a `show` flag. Showing a dialog replaces its record with the payload, and hiding it
 * clears the flag alone, so its texts and styles stay until the next one. There is no queue: a
 * second alert takes the place of the first.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { AppModalsStoreAlertTypeEnum } from '@/core/enums';

type StyleRecord = Readonly<Record<string, unknown>>;

/**
 * The fields that both dialogs share. Only `show` is required, since a payload may leave out the
 * others; code that reads them must cope with undefined.
 */
type DialogRecord = {
  show: boolean;
  title?: string;
  message?: string;
  type?: AppModalsStoreAlertTypeEnum;
  confirmText?: string;
  titleIcon?: string;
  showTitle?: boolean;
  confirmButtonStyle?: StyleRecord;
  confirmButtonTextStyle?: StyleRecord;
  titleStyle?: StyleRecord;
  titleIconStyle?: StyleRecord;
  messageStyle?: StyleRecord;
};

/** The app-wide alert. Any non-empty value of `errors` shows in place of the message. */
export type AlertRecord = DialogRecord & {
  errors?: Readonly<Record<string, unknown>>;
  showTitleIcon?: boolean;
  /** No button: the alert closes itself. */
  hideButton?: boolean;
};

type ConfirmRecord = DialogRecord & {
  cancelText?: string;
  showCancelButton?: boolean;
  showConfirmButton?: boolean;
  cancelButtonStyle?: StyleRecord;
  cancelButtonTextStyle?: StyleRecord;
};

type AppModalsState = {
  alert: AlertRecord;
  confirm: ConfirmRecord;
  modal: Readonly<Record<string, never>>;
};

/**
 * The texts and switches here last only until a dialog is first shown. After `showAlert({ message:
 * 'Saved' })` the alert is `{ message: 'Saved', show: true }`, so `confirmText` is undefined
 * rather than 'Done'.
 */
const initialState: AppModalsState = {
  alert: {
    show: false,
    title: '',
    errors: {},
    message: 'Alert Message',
    type: AppModalsStoreAlertTypeEnum.INFO,
    confirmText: 'Done',
    titleIcon: '',
    showTitle: true,
    showTitleIcon: false,
    confirmButtonStyle: {},
    confirmButtonTextStyle: {},
    titleStyle: {},
    titleIconStyle: {},
    messageStyle: {},
  },
  confirm: {
    show: false,
    title: '',
    message: 'Confirm Message',
    type: AppModalsStoreAlertTypeEnum.INFO,
    confirmText: 'Confirm',
    cancelText: 'Cancel',
    showCancelButton: true,
    showConfirmButton: true,
    showTitle: true,
    titleIcon: '',
    confirmButtonStyle: {},
    cancelButtonStyle: {},
    confirmButtonTextStyle: {},
    cancelButtonTextStyle: {},
    titleStyle: {},
    titleIconStyle: {},
    messageStyle: {},
  },
  modal: {},
};

const appModalsSlice = createSlice({
  name: 'appModals',
  initialState,
  reducers: {
    /** Replaces the whole alert: fields that the caller leaves out get no defaults. */
    showAlert(state, { payload }: PayloadAction<Partial<AlertRecord>>) {
      // `show` comes last so that a payload can't override it, not even with `show: false`.
      state.alert = { ...payload, show: true };
    },
    hideAlert(state) {
      state.alert.show = false;
    },
    showConfirmAlert(state, { payload }: PayloadAction<Partial<ConfirmRecord>>) {
      // Defaults are lost here as well: without `showCancelButton` in the payload the field is
      // undefined, not true.
      state.confirm = { ...payload, show: true };
    },
    hideConfirmAlert(state) {
      state.confirm.show = false;
    },
  },
});

export const { showAlert, hideAlert } = appModalsSlice.actions;
/** @public */
export const { showConfirmAlert, hideConfirmAlert } = appModalsSlice.actions;
export const appModalsReducer = appModalsSlice.reducer;
