import { router } from 'expo-router';
import { useSyncExternalStore } from 'react';

import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { createListeners } from '@/core/listeners';
import { useWhileFocused } from '@/kit/data/useWhileFocused';

type Issued = { readonly codes: readonly string[]; readonly isFirstBatch: boolean; readonly epoch: number };

/** Backup codes on their way to their screen. As route parameters they would stay in a browser's history. */
let issued: Issued | null = null;
const listeners = createListeners();

/** Keeps new codes until a two-factor screen opens them. */
export function keepBackupCodes(codes: readonly string[], { isFirstBatch }: Pick<Issued, 'isFirstBatch'>): void {
  set({ codes: codes.map((code) => code.trim()).filter(Boolean), isFirstBatch, epoch: sessionEpoch() });
}

export function readBackupCodes(): readonly string[] {
  return current()?.codes ?? [];
}

export function forgetBackupCodes(): void {
  set(null);
}

/**
 * Opens new codes in place of the current screen once that is in front. Every two-factor screen calls it, because the
 * player may have left the one that asked for the codes before they came.
 */
export function useNewBackupCodes(): void {
  const waiting = useSyncExternalStore(listeners.add, current, current);
  useWhileFocused(() => {
    if (!waiting) return;
    const params = waiting.isFirstBatch ? { fresh: '1' } : {};
    router.replace({ pathname: '/user/security/2fa/backup-codes', params });
  }, [waiting]);
}

const current = () => (issued?.epoch === sessionEpoch() ? issued : null);

function set(next: Issued | null): void {
  issued = next;
  listeners.tell();
}
