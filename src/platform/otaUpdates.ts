/*
 * Wraps expo-updates: a check finds an update, a fetch downloads it and a restart runs it, while
 * the hook tells components which update runs and which one waits.
 */
import * as Updates from 'expo-updates';

export type OtaState = {
  /** A downloaded update takes effect at the next start. */
  readonly isUpdatePending: boolean;
  /**
   * Null until an update with an id has been downloaded.
   */
  readonly pendingId: string | null;
  readonly runningId: string | null;
};

export const areUpdatesEnabled = () => Updates.isEnabled;

export function useOtaState(): OtaState {
  const { isUpdatePending, downloadedUpdate } = Updates.useUpdates();
  // Null when updates are disabled, whatever id the library holds.
  const runningId = Updates.isEnabled ? Updates.updateId : null;
  return { isUpdatePending, pendingId: downloadedUpdate?.updateId ?? null, runningId };
}

export async function isUpdateAvailable(): Promise<boolean> {
  return (await Updates.checkForUpdateAsync()).isAvailable;
}

/** Downloads the update, which is then pending. */
export async function fetchUpdate(): Promise<void> {
  await Updates.fetchUpdateAsync();
}

/**
 * Reloads the app's JavaScript immediately, so a pending update doesn't wait for the next start.
 */
export const restartIntoUpdate = () => Updates.reloadAsync();
