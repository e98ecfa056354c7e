/*
 * Drives the offer of biometric sign-in. Accepting shows the device prompt, then exchanges the
 * session's tokens under a processing overlay, and ends in a success alert. A prompt that doesn't
 * match ends early with its own alert, while thrown failures go through onFailure to the sign-in
 * error display.
 */
import { useEffect, useState } from 'react';

import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { showAlert } from '@/core/app/appModalsSlice';
import { setDisableBiometricAuth } from '@/core/auth/authSlice';
import { APP_BIOMETRIC_ACTIVATION_CALLBACK_ERROR, BIOMETRICS_CONFIG } from '@/core/constants';
import { AppModalsStoreAlertTypeEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { parseClientError } from '@/kit/messages/clientErrors';
import { savedAlert } from '@/kit/messages/savedAlert';
import { promptBiometrics, supportedBiometrics } from '@/platform/biometrics';
import { showSignInError } from '@/session/completeSignIn';
import { useAppStore } from '@/store/hooks';

import { enrolBiometricSignIn } from './enrolBiometricSignIn';

/**
 * Outcomes that end the attempt without throwing, each with the text of its alert.
 */
const PROMPT_FAILURES = {
  notEnrolled: 'No biometrics are enrolled on this device. Please enroll biometrics and try again.',
  cancelled: 'Biometric authentication was cancelled.',
  lockedOut:
    'Biometric authentication is locked out due to too many failed attempts. Please wait a few seconds to try again',
  failed: 'Biometric authentication was not successful.',
} as const;

/** Accepts or declines the offer of biometric sign-in. */
export function useBiometricEnrolment() {
  const store = useAppStore();
  const [kinds, setKinds] = useState<readonly string[]>([]);
  // The void keeps the effect from returning a promise, which React would take for a cleanup
  // function.
  useEffect(() => void supportedBiometrics().then(setKinds), []);

  const enable = useAction(
    async () => {
      const outcome = await promptBiometrics(BIOMETRICS_CONFIG);
      if (outcome === 'error') throw new Error('An error occurred while enabling biometrics.');
      // Returning here leaves the session alone: the refresh token is spent only after a match.
      if (outcome !== 'matched') {
        const message = PROMPT_FAILURES[outcome];
        store.dispatch(showAlert({ type: AppModalsStoreAlertTypeEnum.ERROR, title: '', message, hideButton: true }));
        return;
      }
      store.dispatch(setShowProcessingOverlay(true));
      // The finally lowers the overlay on failure too; otherwise a rejected request would leave it
      // up.
      const isEnrolled = await enrolBiometricSignIn(store).finally(() =>
        store.dispatch(setShowProcessingOverlay(false)),
      );
      // A false result means the answer lacked a token or the user. Throwing sends it down the
      // same path as a failed request.
      if (!isEnrolled) throw new Error(APP_BIOMETRIC_ACTIVATION_CALLBACK_ERROR);
      store.dispatch(savedAlert('Biometric authentication enabled successfully!'));
    },
    {
      onFailure: (failure) => {
        const { message, errors } = parseClientError(failure);
        showSignInError(store, message || APP_BIOMETRIC_ACTIVATION_CALLBACK_ERROR, errors);
      },
    },
  );

  return {
    wording: kinds.join(' or ') || 'your device biometrics',
    enable: enable.run,
    skip: () => void store.dispatch(setDisableBiometricAuth()),
  };
}
