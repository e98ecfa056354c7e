import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { watchSession } from '@/core/auth/sessionEpoch';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { Alert } from '@/kit/messages/Alert';
import { disableTwoFactor, regenerateBackupCodes } from '@/security/securityApi';

import { showBackupCodes } from './issuedBackupCodes';

type Form = 'regenerate' | 'disable';

/** Renews the backup codes or turns the second factor off. Both need the password and a current code. */
export function useTwoFactorHub() {
  const { user, token, refresh } = useUserRecord();
  const [mode, setMode] = useState<Form | 'idle'>('idle');
  const [password, setPassword] = useState('');
  const [code, setCode] = useState('');

  function emptyForm(): void {
    setMode('idle');
    setPassword('');
    setCode('');
  }

  async function turnOff(): Promise<void> {
    await disableTwoFactor(token, password, code);
    await refresh({ enabled_2fa: ItemYesNoEnum.NO });
    Alert.alert('2FA disabled', 'Two-factor authentication has been turned off.');
  }

  async function regenerate(): Promise<void> {
    const hasLeft = watchSession();
    const { data } = await regenerateBackupCodes(token, password, code);
    await refresh();
    if (!hasLeft()) showBackupCodes(data.backupCodes, { fresh: false });
  }

  const submit = useAction(async () => {
    if (password === '' || code === '') throw new Error('Enter both your password and a current 2FA code.');
    await (mode === 'disable' ? turnOff() : regenerate());
    emptyForm();
  });

  return {
    isOn: user?.enabled_2fa === ItemYesNoEnum.YES,
    codesLeft: user?.backup_codes_remaining ?? 0,
    mode,
    password,
    code,
    submit,
    setPassword,
    setCode,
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
