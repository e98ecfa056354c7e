import { router } from 'expo-router';

import { sessionEpoch } from '@/core/auth/sessionEpoch';

/** Backup codes on their way to their screen. As route parameters they would stay in a browser's history. */
let issued: { readonly codes: readonly string[]; readonly epoch: number } | null = null;

/** Replaces the current screen with the one that shows these codes. */
export function showBackupCodes(codes: readonly string[], { fresh }: { readonly fresh: boolean }): void {
  issued = { codes: codes.map((code) => code.trim()).filter(Boolean), epoch: sessionEpoch() };
  router.replace({ pathname: '/user/security/2fa/backup-codes', params: fresh ? { fresh: '1' } : {} });
}

export function readBackupCodes(): readonly string[] {
  return issued?.epoch === sessionEpoch() ? issued.codes : [];
}

export function forgetBackupCodes(): void {
  issued = null;
}
