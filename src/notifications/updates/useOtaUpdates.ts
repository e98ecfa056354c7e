import { useEffect, useRef } from 'react';

import { messageOf } from '@/core/api/messageOf';
import { subscribeForeground } from '@/platform/appState';
import { crashReporter } from '@/platform/crashReporter';
import {
  areUpdatesEnabled,
  fetchUpdate,
  isUpdateAvailable,
  restartIntoUpdate,
  useOtaState,
} from '@/platform/otaUpdates';

/** Whether a downloaded update waits for a restart. The one that already runs does not count. */
function useStagedUpdateReady() {
  const { isUpdatePending, pendingId, runningId } = useOtaState();
  const updateReady = isUpdatePending && (!pendingId || pendingId !== runningId);
  return { updateReady, isUpdatePending, runningId, pendingId };
}

/** Looks for an over-the-air update now and on each return to the foreground, and downloads it quietly. */
export function useOtaUpdates() {
  const { updateReady, isUpdatePending, runningId, pendingId } = useStagedUpdateReady();
  const isChecking = useRef(false);

  useEffect(() => {
    if (isUpdatePending || !areUpdatesEnabled()) return undefined;
    async function check() {
      if (isChecking.current) return;
      isChecking.current = true;
      await downloadIfAvailable().catch(() => undefined);
      isChecking.current = false;
    }
    void check();
    return subscribeForeground((isBack) => void (isBack && check()));
  }, [isUpdatePending]);

  return { updateReady, applyUpdate: () => restart(runningId, pendingId) };
}

async function downloadIfAvailable(): Promise<void> {
  if (await isUpdateAvailable()) await fetchUpdate();
}

/** False when the app could not restart. */
async function restart(runningId: string | null, pendingId: string | null): Promise<boolean> {
  try {
    await restartIntoUpdate();
    return true;
  } catch (failure) {
    crashReporter.recordCustomEvent('OtaReloadFailed', 'The reload into the update was rejected', {
      errorMessage: messageOf(failure) ?? 'Unknown error',
      runningUpdateId: runningId ?? 'embedded',
      pendingUpdateId: pendingId ?? 'unknown',
    });
    return false;
  }
}
