/*
 * Holds the form state and the submit action for setting a password. The typed values and the
 * proof decide `canSubmit`, which the action checks again before it calls `createPassword` or
 * `changePassword`. An accepted request ends in `finish`. After a failure the user record is read
 * again where it can show the change, and `finish` may still follow; otherwise the message goes to
 * the e-mailed code or to the form's error.
 */
import { useLocalSearchParams } from 'expo-router';
import { useRef, useState } from 'react';

import { useProfileRefresh, useUserRecord } from '@/account/useUserRecord';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { useHeld } from '@/kit/data/useHeld';
import { savedAlert } from '@/kit/messages/savedAlert';
import { asSecurityFailure, changePassword, createPassword } from '@/security/securityApi';
import { useEmailCode } from '@/security/useEmailCode';
import { useFormError } from '@/security/useFormError';
import { useSavedReturn } from '@/security/useSavedReturn';
import { evaluatePassword } from '@/session/passwordRules';
import { useAppDispatch } from '@/store/hooks';

const MAY_BE_NEW = 'Your new password may be in use already.';
const CODE_IN_DOUBT = "We couldn't confirm that the code was sent. Ask for another one and use that.";

/** Creates a first password with an e-mailed code, or replaces the current one, which may be a temporary one. */
export function useChangePassword(forced: boolean) {
  const dispatch = useAppDispatch();
  const { mode } = useLocalSearchParams<{ mode?: string }>();
  const { user, token, merge, refresh } = useUserRecord();
  // A temporary password may have been replaced by a request whose answer was lost, or on another device.
  useProfileRefresh(forced);
  // A forced change is never a creation, whatever the route or the record says. Otherwise
  // `mode=create` or a recorded `has_password` of false chooses creation; an undefined flag alone
  // does not.
  const isCreating = !forced && (mode === 'create' || user?.has_password === false);

  const [current, setCurrent] = useState('');
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const emailCode = useEmailCode(() => createPassword(token, password));
  // Before a code has been asked for there is no proof input at all, so none is named.
  const proofField = isCreating ? (emailCode.isOpen ? ['email_otp'] : []) : ['currentPassword'];
  const error = useFormError(['newPassword', ...proofField]);
  const { isSaved, announce } = useSavedReturn();
  /** The answer to an earlier try was lost. */
  const isInDoubt = useRef(false);

  function finish(): void {
    if (isCreating) void refresh({ has_password: true });
    if (!forced) {
      announce(isCreating ? 'Password created' : 'Password updated');
      return;
    }
    dispatch(savedAlert('Password updated'));
    // Written into the record at hand, so the forced state does not wait for a reload to end.
    merge({ must_change_password: ItemYesNoEnum.NO });
  }

  /** The record tells of a first password and of a replaced temporary one, but not of any other change. */
  async function finishIfChanged(): Promise<boolean> {
    const record = await refresh();
    // `user` is still the record from before the reload. A flag that goes from undefined to true
    // counts as created; one that was true already proves nothing, even with `mode=create`.
    const isCreated = isCreating && user?.has_password !== true && record.has_password === true;
    const isReplaced = forced && record.must_change_password === ItemYesNoEnum.NO;
    if (isCreated || isReplaced) finish();
    return isCreated || isReplaced;
  }

  const hasProof = isCreating ? emailCode.isReady : current !== '';
  const canSubmit = hasProof && evaluatePassword(password).ok && password === confirmation && !isSaved;
  const submit = useAction(
    async () => {
      if (!canSubmit) return;
      error.clear();
      await (isCreating ? createPassword(token, password, emailCode.code) : changePassword(token, current, password));
      finish();
    },
    {
      fallback: 'Could not update password',
      recheck: finishIfChanged,
      unconfirmed: isCreating && !emailCode.isOpen ? CODE_IN_DOUBT : `We couldn't confirm that. ${MAY_BE_NEW}`,
      onFailure: (caught, message) => {
        const failure = asSecurityFailure(caught);
        if (isCreating && emailCode.takeFailure(failure)) return;
        // Read before the flag is set below, so only an earlier lost try counts. "Not right." then
        // becomes "Not right. Your new password may be in use already."
        const wasRefused = failure.field === 'currentPassword' && isInDoubt.current;
        error.set({ field: failure.field, message: wasRefused ? `${message} ${MAY_BE_NEW}` : message });
        if (failure.outcome === 'unknown') isInDoubt.current = true;
        // The temporary password is refused once it has been replaced.
        if (forced || isCreating) void finishIfChanged();
      },
    },
  );

  // `finish` sets `has_password` to true, which turns `isCreating` false. Holding the value while
  // busy or saved keeps the form from changing kind under the player.
  const isShownCreating = useHeld(isCreating, submit.busy || isSaved);
  return {
    isCreating: isShownCreating,
    email: user?.email,
    current,
    password,
    confirmation,
    emailCode,
    error,
    submit,
    canSubmit,
    setCurrent: error.clearing('currentPassword', setCurrent),
    setPassword: error.clearing('newPassword', setPassword),
    setConfirmation,
  };
}
