import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { savedAlert } from '@/kit/messages/savedAlert';
import { asSecurityFailure, changePassword, createPassword } from '@/security/securityApi';
import { useEmailCode } from '@/security/useEmailCode';
import { useFormError } from '@/security/useFormError';
import { useSavedReturn } from '@/security/useSavedReturn';
import { evaluatePassword } from '@/session/passwordRules';
import { useAppDispatch } from '@/store/hooks';

/** Creates a first password with an e-mailed code, or replaces the current one, which may be a temporary one. */
export function useChangePassword(forced: boolean) {
  const dispatch = useAppDispatch();
  const { mode } = useLocalSearchParams<{ mode?: string }>();
  const { user, token, merge, refresh } = useUserRecord();
  const isCreating = !forced && (mode === 'create' || user?.has_password === false);

  const [current, setCurrent] = useState('');
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const emailCode = useEmailCode(() => createPassword(token, password));
  const proofField = isCreating ? (emailCode.isOpen ? ['email_otp'] : []) : ['currentPassword'];
  const error = useFormError(['newPassword', ...proofField]);
  const { isSaved, announce } = useSavedReturn();

  const submit = useAction(
    async () => {
      error.clear();
      if (isCreating) {
        await createPassword(token, password, emailCode.code);
        await refresh({ has_password: true });
        announce('Password created');
        return;
      }
      await changePassword(token, current, password);
      if (!forced) {
        announce('Password updated');
        return;
      }
      dispatch(savedAlert('Password updated'));
      merge({ must_change_password: ItemYesNoEnum.NO });
    },
    {
      fallback: 'Could not update password',
      onFailure: (caught, message) => {
        const failure = asSecurityFailure(caught);
        if (!(isCreating && emailCode.takeFailure(failure))) error.set({ field: failure.field, message });
        // Only the answer may have been lost. The record tells, and a forced change that went through then ends.
        if (failure.outcome === 'unknown') void refresh();
      },
    },
  );

  const hasProof = isCreating ? emailCode.isReady : current !== '';
  return {
    isCreating,
    email: user?.email,
    current,
    password,
    confirmation,
    emailCode,
    error,
    submit,
    canSubmit: hasProof && evaluatePassword(password).ok && password === confirmation && !isSaved,
    setCurrent: error.clearing('currentPassword', setCurrent),
    setPassword: error.clearing('newPassword', setPassword),
    setConfirmation,
  };
}
