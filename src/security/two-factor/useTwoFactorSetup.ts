/*
 * Runs both requests of the setup through one action: next calls begin until a key has arrived,
 * then confirm. The record decides isOn, so the screen moves on when that changes, not when
 * confirm returns. New backup codes leave through issuedBackupCodes and are not part of the hook's
 * result.
 */
import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { isRefusal } from '@/core/api/failures';
import { watchSession } from '@/core/auth/sessionEpoch';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { beginTwoFactorSetup, confirmTwoFactorSetup } from '@/security/securityApi';
import type { TwoFactorSetup } from '@/security/securityTypes';

import { keepBackupCodes, useNewBackupCodes } from './issuedBackupCodes';

export const AUTHENTICATOR_CODE_LENGTH = 6;

const MAY_BE_ON =
  "We couldn't confirm that. Two-factor authentication may be on already, so keep the Brevanto entry in your authenticator app.";

/** The password buys the setup key; the authenticator's first code then turns the second factor on. */
export function useTwoFactorSetup() {
  const { user, token, refresh } = useUserRecord();
  useNewBackupCodes();
  const [password, setPassword] = useState('');
  const [code, setCode] = useState('');
  const [setup, setSetup] = useState<TwoFactorSetup | null>(null);

  async function begin(): Promise<void> {
    if (password === '') throw new Error('Enter your current password to continue.');
    // Storing the key is what switches next to confirm. Nothing sets it back to null, so a retry
    // after a wrong code keeps the same QR code on screen.
    setSetup((await beginTwoFactorSetup(token, password)).data);
  }

  async function confirm(): Promise<void> {
    if (code.length !== AUTHENTICATOR_CODE_LENGTH) {
      throw new Error('Enter the 6-digit code shown in your authenticator app.');
    }
    // Watches from before the request: codes that arrive after a sign-out must not be stamped with
    // a later session's epoch.
    const hasSessionEnded = watchSession();
    const { data } = await confirmTwoFactorSetup(token, code);
    if (hasSessionEnded()) return;
    keepBackupCodes(data.backupCodes, { isFirstBatch: true });
    void refresh({ enabled_2fa: ItemYesNoEnum.YES, backup_codes_remaining: data.backupCodes.length });
  }

  const next = useAction(() => (setup ? confirm() : begin()), {
    recheck: async () => (await refresh()).enabled_2fa === ItemYesNoEnum.YES,
    unconfirmed: setup ? MAY_BE_ON : undefined,
    // It is refused when an earlier try, whose answer was lost, has turned it on.
    onFailure: (failure) => void (isRefusal(failure) && refresh()),
  });

  // lacksPassword needs an explicit false, so while no record is there the password step shows,
  // not the create-password card.
  return {
    isOn: user?.enabled_2fa === ItemYesNoEnum.YES,
    lacksPassword: user?.has_password === false,
    password,
    setPassword,
    code,
    setCode,
    setup,
    next,
  };
}
