/*
 * Holds the confirmation form's state and runs the two requests behind it. submit checks the
 * inputs, then branches on mode: a turn-off refreshes the record and reports success, while a
 * regeneration hands its codes to issuedBackupCodes, whose change lets useNewBackupCodes open
 * their screen. A failed request throws before emptyForm, so the typed values stay for another
 * try.
 */
import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { isRefusal } from '@/core/api/failures';
import { watchSession } from '@/core/auth/sessionEpoch';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { Alert } from '@/kit/messages/Alert';
import { disableTwoFactor, regenerateBackupCodes } from '@/security/securityApi';

import { keepBackupCodes, useNewBackupCodes } from './issuedBackupCodes';

type Form = 'regenerate' | 'disable';

const CODES_IN_DOUBT = "We couldn't confirm that, and your old backup codes may no longer work. Regenerate them again.";

/** Renews the backup codes or turns the second factor off. Both need the password and a current code. */
export function useTwoFactorHub() {
  const { user, token, refresh } = useUserRecord();
  useNewBackupCodes();
  const [mode, setMode] = useState<Form | 'idle'>('idle');
  const [password, setPassword] = useState('');
  const [code, setCode] = useState('');

  const isFilled = password !== '' && code !== '';

  function emptyForm(): void {
    setMode('idle');
    setPassword('');
    setCode('');
  }

  function finishTurnOff(): void {
    void refresh({ enabled_2fa: ItemYesNoEnum.NO });
    Alert.alert('2FA disabled', 'Two-factor authentication has been turned off.');
    emptyForm();
  }

  async function regenerate(): Promise<void> {
    // Taken before the request, so that a sign-out during the wait is noticed. keepBackupCodes
    // stamps codes with the epoch at the time of its call; without this check a late answer could
    // be filed under the next session and shown there.
    const hasSessionEnded = watchSession();
    const { data } = await regenerateBackupCodes(token, password, code);
    if (hasSessionEnded()) return;
    keepBackupCodes(data.backupCodes, { isFirstBatch: false });
    emptyForm();
    void refresh();
  }

  const submit = useAction(
    async () => {
      if (!isFilled) throw new Error('Enter both your password and a current 2FA code.');
      if (mode === 'disable') {
        await disableTwoFactor(token, password, code);
        finishTurnOff();
      } else await regenerate();
    },
    {
      recheck: async () => {
        // A turn-off shows in the record, so it can be settled here with the same ending as a
        // normal success. A regeneration cannot be read from enabled_2fa, which is why that mode
        // has CODES_IN_DOUBT instead.
        const isOff = (await refresh()).enabled_2fa === ItemYesNoEnum.NO;
        if (isOff) finishTurnOff();
        return isOff;
      },
      unconfirmed: mode === 'disable' ? undefined : CODES_IN_DOUBT,
      // It is refused when an earlier try, whose answer was lost, has turned the second factor off.
      onFailure: (failure) => void (isRefusal(failure) && refresh()),
    },
  );

  return {
    isOn: user?.enabled_2fa === ItemYesNoEnum.YES,
    codesLeft: user?.backup_codes_remaining ?? 0,
    mode,
    password,
    code,
    submit,
    setPassword,
    setCode,
    // Pressing the open form's button again closes it; pressing the other button switches forms.
    toggle: (form: Form) => {
      setMode(mode === form ? 'idle' : form);
      submit.clearError();
    },
    cancel: () => {
      emptyForm();
      submit.clearError();
    },
  };
}
