import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { watchSession } from '@/core/auth/sessionEpoch';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { beginTwoFactorSetup, confirmTwoFactorSetup } from '@/security/securityApi';
import type { TwoFactorSetup } from '@/security/securityTypes';

import { keepBackupCodes, useNewBackupCodes } from './issuedBackupCodes';

export const AUTHENTICATOR_CODE_LENGTH = 6;

/** The password buys the setup key; the authenticator's first code then turns the second factor on. */
export function useTwoFactorSetup() {
  const { user, token, refresh } = useUserRecord();
  useNewBackupCodes();
  const [password, setPassword] = useState('');
  const [code, setCode] = useState('');
  const [setup, setSetup] = useState<TwoFactorSetup | null>(null);

  async function begin(): Promise<void> {
    if (password === '') throw new Error('Enter your current password to continue.');
    setSetup((await beginTwoFactorSetup(token, password)).data);
  }

  async function confirm(): Promise<void> {
    if (code.length !== AUTHENTICATOR_CODE_LENGTH) {
      throw new Error('Enter the 6-digit code shown in your authenticator app.');
    }
    const hasLeft = watchSession();
    const { data } = await confirmTwoFactorSetup(token, code);
    await refresh({ enabled_2fa: ItemYesNoEnum.YES, backup_codes_remaining: data.backupCodes.length });
    if (!hasLeft()) keepBackupCodes(data.backupCodes, { isFirstBatch: true });
  }

  const next = useAction(() => (setup ? confirm() : begin()), {
    // The second factor may be on although the answer was lost; the hub must not go on saying that it is off.
    onFailure: ({ outcome }) => void (setup && outcome === 'unknown' && refresh()),
  });

  return { lacksPassword: user?.has_password === false, password, setPassword, code, setCode, setup, next };
}
