/*
 * Keeps the state and requests behind the two biometric switches of the settings screen. A switch
 * is on only when the user record and this phone agree: sign-in compares the record with a flag in
 * the store, confirmation compares it with a stored credential. Turning on asks for the device
 * prompt before the service is called; turning off calls the service first and clears the phone's
 * side afterwards. The two finish functions serve both the normal answer and the recheck, so
 * either path leaves the same local state.
 */
import { useState } from 'react';

import { useProfileRefresh, useUserRecord } from '@/account/useUserRecord';
import { setDisableBiometricAuth } from '@/core/auth/authSlice';
import { clearTransactionBiometricCredential, writeTransactionBiometricCredential } from '@/core/auth/secureRecords';
import { userIdOf } from '@/core/auth/userId';
import { BIOMETRICS_CONFIG } from '@/core/constants';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { confirmBiometrics } from '@/platform/biometrics';
import { confirmTransaction } from '@/security/biometrics/confirmTransaction';
import { enrolBiometricSignIn } from '@/security/biometrics/enrolBiometricSignIn';
import { useDeviceBiometrics, useTransactionCredential } from '@/security/biometrics/useDeviceBiometrics';
import { disableTransactionBiometric, enrolTransactionBiometric, setBiometric } from '@/security/securityApi';
import { useAppSelector, useAppStore } from '@/store/hooks';

const { YES, NO } = ItemYesNoEnum;
/**
 * Serves as the fallback message and also for an answer that holds no credential.
 */
const NOT_ENABLED = 'Could not enable transaction biometrics.';
/**
 * Null means no obstacle. Any text here locks both switches and replaces their usual hints.
 */
const DEVICE_HINTS = {
  unsupported: 'Not supported on this device',
  notEnrolled: 'Enrol Face ID / Touch ID in your device settings to enable',
  enrolled: null,
} as const;

/** The settings' two switches, which are independent of each other: biometric sign-in and biometric confirmation. */
export function useLoginAndPin() {
  const { user } = useUserRecord();
  useProfileRefresh();
  // The status is null until the phone has answered. Counting that as unsupported keeps both
  // switches locked in the meantime.
  const deviceHint = DEVICE_HINTS[useDeviceBiometrics() ?? 'unsupported'];
  const signIn = useSignInSwitch(deviceHint);
  const confirmation = useConfirmationSwitch(deviceHint);

  // Clears both, since only one message is shown at a time: clearing just the sign-in error would
  // uncover an older confirmation error.
  function clearError(): void {
    signIn.change.clearError();
    confirmation.clearError();
  }

  return {
    hasPassword: user?.has_password === true,
    hasPin: user?.pin_set === YES,
    signIn,
    confirmation,
    error: signIn.change.error ?? confirmation.error,
    clearError,
  };
}

/**
 * With YES in the record but no flag in this phone's store, `isOn` is false, so the player can
 * still enrol this phone.
 */
function useSignInSwitch(deviceHint: string | null) {
  const store = useAppStore();
  const { user, token, refresh } = useUserRecord();
  const isOnHere = useAppSelector((state) => state.auth.enabledBiometricAuth === YES);
  const isOn = isOnHere && user?.enabled_biometric === YES;

  // The device id is checked before the prompt, so nobody is asked for a fingerprint when the
  // enrolment can't go ahead. Each failed step throws its own message and stops the later ones.
  async function turnOn(): Promise<void> {
    if (!store.getState().auth.deviceId) {
      throw new Error('Could not enable biometric login on this device. Please try again.');
    }
    if (!(await confirmBiometrics(BIOMETRICS_CONFIG)))
      throw new Error('Biometric verification was cancelled or failed.');
    if (!(await enrolBiometricSignIn(store))) throw new Error('Could not enable biometric login. Please try again.');
  }

  // The refresh is not awaited, so the switch does not stay busy until the record has been read
  // again.
  function finishTurnOff(): void {
    store.dispatch(setDisableBiometricAuth());
    void refresh({ enabled_biometric: NO });
  }

  const change = useAction((on: boolean) => (on ? turnOn() : setBiometric(token, false).then(finishTurnOff)), {
    fallback: 'Could not update biometric setting.',
    // Reports true only for a turn-off that the fresh record confirms, and then finishes it
    // locally as a normal answer would. A turn-on always reports false here, because the record
    // alone can't show that this phone was enrolled.
    recheck: async (on) => {
      const isOff = (await refresh()).enabled_biometric !== YES;
      if (!on && isOff) finishTurnOff();
      return !on && isOff;
    },
  });
  const hint = isOn ? 'Use Face ID / Touch ID to sign back in faster' : 'Skip the password on returning sessions';
  return { isOn, isLocked: change.busy || deviceHint !== null, hint: deviceHint ?? hint, change };
}

function useConfirmationSwitch(deviceHint: string | null) {
  const { user, token, refresh } = useUserRecord();
  const credential = useTransactionCredential();
  // Opening the dialog sends nothing; the request waits for `enable.run`.
  const [isAsking, setIsAsking] = useState(false);
  const [password, setPassword] = useState('');

  function cancel(): void {
    setIsAsking(false);
    setPassword('');
  }

  const enable = useAction(
    async () => {
      // A prompt that is not confirmed ends the attempt without an error and leaves the dialog
      // open with the password still in it.
      if (!(await confirmTransaction())) return;
      const { data } = await enrolTransactionBiometric(token, password);
      // An answer of only spaces counts as none, so no blank credential is ever written.
      if (!data.credential?.trim()) throw new Error(NOT_ENABLED);
      // Stored under the user's id, so another account on this phone does not find it. The write
      // is awaited before `setIsStored(true)`, or the switch could turn on for a credential that
      // was never saved.
      await writeTransactionBiometricCredential(data.credential, userIdOf(user));
      credential.setIsStored(true);
      cancel();
      void refresh({ transaction_biometric_set: YES });
    },
    { fallback: NOT_ENABLED, recheck: () => refresh() },
  );

  async function finishDisable(): Promise<void> {
    await clearTransactionBiometricCredential();
    credential.setIsStored(false);
    void refresh({ transaction_biometric_set: NO });
  }

  // The credential is deleted only after the service has agreed. Deleting it first would leave a
  // refused request with the record still at YES and nothing on the phone to match it.
  const disable = useAction(() => disableTransactionBiometric(token).then(finishDisable), {
    fallback: 'Could not disable transaction biometrics.',
    // Only an explicit NO counts as off, so a record that lacks the field does not delete the
    // credential.
    recheck: async () => {
      const isOff = (await refresh()).transaction_biometric_set === NO;
      if (isOff) await finishDisable();
      return isOff;
    },
  });

  const isSet = user?.transaction_biometric_set === YES;
  // `isStored` can also be null while storage is still being read, which counts as off. A record
  // at YES with nothing stored here gives an off switch and the hint to set up again.
  const isOn = isSet && credential.isStored === true;
  // The device's obstacle comes first: a phone without biometrics and an account without a
  // password show only the device hint. The password matters because the enrolment sends it.
  const obstacle =
    deviceHint ?? (user?.has_password === true ? null : 'Create a password first — it authorises this change');
  const hintWhenSet = isOn
    ? 'Confirm withdrawals and payout accounts with your fingerprint'
    : 'Set up again on this device to use it here';

  return {
    isOn,
    isLocked: obstacle !== null || enable.busy || disable.busy,
    hint: obstacle ?? (isSet ? hintWhenSet : 'Use biometrics instead of your PIN to confirm money moves'),
    error: enable.error ?? disable.error,
    clearError: () => {
      enable.clearError();
      disable.clearError();
    },
    // Turning on only opens the dialog. The switch itself stays off until the record and the
    // stored credential both say otherwise.
    change: (on: boolean) => (on ? setIsAsking(true) : void disable.run()),
    dialog: { visible: isAsking, password, setPassword, enable, cancel, hide: () => setIsAsking(false) },
  };
}
