import type { OtaState } from './otaUpdates';

/** Over-the-air updates are not available in a browser, which loads the newest code with the page. */
const NO_UPDATE: OtaState = { isUpdatePending: false, pendingId: null, runningId: null };

export const areUpdatesEnabled = () => false;
export const useOtaState = () => NO_UPDATE;
export const isUpdateAvailable = async () => false;
export const fetchUpdate = async () => {};
export const restartIntoUpdate = () => Promise.reject(new Error('Not available in a browser.'));
