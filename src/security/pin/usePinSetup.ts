/*
 * Runs the PIN form: it keeps the inputs, chooses the proof and offers one action to save and one
 * to clear. Both actions share the proof, the error and the saved state, and both hand failures to
 * `onFailure`, which may switch the form between password and e-mailed code. With e-mail as proof
 * each action runs twice, first without a code to have one sent and then with it. `lastAction`
 * remembers which of the two is under way, so that asking for another code repeats the right
 * request.
 */
import { useEffect, useRef, useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import type { ApiFailure } from '@/core/api/apiTypes';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { useHeld } from '@/kit/data/useHeld';
import { Alert } from '@/kit/messages/Alert';
import { asSecurityFailure, clearPin, setPin } from '@/security/securityApi';
import { isValidPin, PIN_LENGTH } from '@/security/securityTypes';
import { useEmailCode } from '@/security/useEmailCode';
import { useFormError } from '@/security/useFormError';
import { useSavedReturn } from '@/security/useSavedReturn';

const CODE_IN_DOUBT = "We couldn't confirm that a code was sent. Please ask for it again.";

/**
 * Strips before it cuts, so that separators do not use up the length: "47-11" becomes "4711".
 */
const pinDigits = (text: string) => text.replace(/\D/g, '').slice(0, PIN_LENGTH.max);

/** Sets, changes or disables the transaction PIN. The proof is the password, or an e-mailed code without one. */
export function usePinSetup() {
  const { user, token, refresh } = useUserRecord();
  // A record that is missing or has no `pin_set` counts as having no PIN.
  const isChanging = user?.pin_set === ItemYesNoEnum.YES;
  const [byEmail, setByEmail] = useProofMode(user?.has_password);

  const [password, setPassword] = useState('');
  const [pin, setPinText] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const lastAction = useRef<'set' | 'clear'>('set');
  // Repeats the last request without any proof. If the PIN input no longer holds a valid PIN,
  // `clearPin` is used even after a save.
  const emailCode = useEmailCode(() =>
    lastAction.current === 'set' && isValidPin(pin) ? setPin(token, '', pin) : clearPin(token, ''),
  );
  const proofField = byEmail ? (emailCode.isOpen ? ['email_otp'] : []) : ['currentPassword'];
  const error = useFormError(['newPin', ...proofField]);
  const { isSaved, announce } = useSavedReturn();

  // At most one proof is sent. A password typed before the form switched to e-mail stays in the
  // state but goes out blank.
  const sentPassword = byEmail ? '' : password;
  const sentCode = byEmail ? emailCode.code : '';
  const needsCode = byEmail && !emailCode.isOpen;

  /** The service knows best which proof this player has: the field that it blames switches the form. */
  function onFailure(caught: ApiFailure, message: string): void {
    const failure = asSecurityFailure(caught);
    if (failure.field === 'email_otp') setByEmail(true);
    // The player has not been asked for a password yet, so the switch itself is the reaction and
    // no error is shown. Once the password input is there, the same blame takes the other branch.
    if (failure.field === 'currentPassword' && byEmail) {
      setByEmail(false);
      emailCode.close();
    } else if (!emailCode.takeFailure(failure)) {
      error.set({ field: failure.field, message });
    }
  }

  // Shared by both actions. It turns false after a success, so a late press cannot send again.
  const hasProof = !isSaved && (byEmail ? emailCode.isReady : password !== '');
  const canSave = hasProof && isValidPin(pin) && pin === confirmation;

  const save = useAction(
    async () => {
      // A digit may have been typed just before the press.
      if (!canSave) return;
      error.clear();
      // Set before the request, because asking for a new code reads it.
      lastAction.current = 'set';
      const { data } = await setPin(token, sentPassword, pin, sentCode);
      // Not awaited, so a slow reload does not hold up the announcement. An answer without the
      // flag counts as a PIN that is set.
      void refresh({ pin_set: data.pin_set ?? ItemYesNoEnum.YES });
      announce(isChanging ? 'PIN changed' : 'PIN set');
    },
    {
      fallback: 'Could not save PIN',
      // When a PIN is changed, `pin_set` reads YES before and after, so a reload cannot confirm
      // it.
      recheck: () => refresh(),
      unconfirmed: needsCode ? CODE_IN_DOUBT : "We couldn't confirm that. Your new PIN may be in use already.",
      onFailure,
    },
  );

  const clear = useAction(
    async () => {
      if (!hasProof) return;
      error.clear();
      lastAction.current = 'clear';
      const { data } = await clearPin(token, sentPassword, sentCode);
      // Without an open code this request was only meant to have one sent, so the PIN is not
      // reported as disabled.
      if (needsCode) return;
      void refresh({ pin_set: data.pin_set ?? ItemYesNoEnum.NO });
      announce('PIN disabled');
    },
    {
      fallback: needsCode ? 'Could not send your code' : 'Could not disable PIN',
      recheck: async () => {
        // Only an explicit NO proves it; a record without the flag leaves the result in doubt.
        const isCleared = (await refresh()).pin_set === ItemYesNoEnum.NO;
        if (isCleared) announce('PIN disabled');
        return isCleared;
      },
      unconfirmed: needsCode ? CODE_IN_DOUBT : undefined,
      onFailure,
    },
  );

  function disable(): void {
    // Nothing is disabled by this press, so the question waits for the next one, when the code is
    // there.
    if (needsCode) {
      void clear.run();
      return;
    }
    Alert.alert(
      'Disable transaction PIN?',
      'You will no longer be asked for a PIN when withdrawing funds. You can re-enable it any time.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Disable', style: 'destructive', onPress: () => void clear.run() },
      ],
    );
  }

  // A success flips `pin_set` at once. Without the hold, "Set PIN" would turn into "Update PIN"
  // before the player has left.
  const isShownChanging = useHeld(isChanging, save.busy || clear.busy || isSaved);
  return {
    isChanging: isShownChanging,
    byEmail,
    needsCode,
    email: user?.email,
    password,
    pin,
    confirmation,
    emailCode,
    error,
    save,
    isClearing: clear.busy,
    canSave,
    canDisable: hasProof,
    disable,
    setPassword: error.clearing('currentPassword', setPassword),
    setPin: error.clearing('newPin', (text) => setPinText(pinDigits(text))),
    setConfirmation: (text: string) => setConfirmation(pinDigits(text)),
  };
}

/** Whether the proof is an e-mailed code. It follows the user record whenever that says either way. */
function useProofMode(hasPassword: boolean | undefined) {
  // An undefined flag starts with e-mail. The effect skips undefined too, so a switch made by
  // `onFailure` lasts until the record gives a definite value.
  const [byEmail, setByEmail] = useState(hasPassword !== true);
  useEffect(() => {
    if (typeof hasPassword === 'boolean') setByEmail(!hasPassword);
  }, [hasPassword]);
  return [byEmail, setByEmail] as const;
}
