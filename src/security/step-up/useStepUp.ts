import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useProfileRefresh, useUserRecord } from '@/account/useUserRecord';
import { clearTransactionBiometricCredential, readTransactionBiometricCredential } from '@/core/auth/secureRecords';
import { userIdOf } from '@/core/auth/userId';
import { ItemYesNoEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { useIsInFront } from '@/kit/data/useIsInFront';
import { confirmTransaction } from '@/security/biometrics/confirmTransaction';
import { useDeviceBiometrics, useTransactionCredential } from '@/security/biometrics/useDeviceBiometrics';
import { asSecurityFailure, createStepUp, type SecurityFailure } from '@/security/securityApi';
import { isValidPin, type StepUpProof, type StepUpPurpose } from '@/security/securityTypes';
import { useCodeResend } from '@/security/useCodeResend';

import type { SecondFactor } from './secondFactor';

export type StepUpOptions = {
  readonly purpose: StepUpPurpose;
  /** In major units. */
  readonly amount?: number;
  readonly currency?: string;
  readonly targetId?: string;
  readonly onCancel: () => void;
  /** Gets the one-time token. The caller hides the sheet and sends its request. */
  readonly onVerified: (stepUpToken: string) => void;
};

const NOT_CONFIRMED = 'Could not confirm this action.';
const MIN_CODE_LENGTH = 4;

/** One opening of the step-up sheet: a PIN or biometric proof, then a second factor if the service asks for one. */
export function useStepUp({ purpose, amount, currency, targetId, onCancel, onVerified }: StepUpOptions) {
  const { user, token } = useUserRecord();
  const device = useDeviceBiometrics();
  const credential = useTransactionCredential();
  const [pin, setPin] = useState('');
  const [code, setCode] = useState('');
  const [secondFactor, setSecondFactor] = useState<SecondFactor | null>(null);

  // Once the sheet is closed, or hidden by another screen, no answer may hand out a token, or the money would leave
  // after a cancel.
  const isOver = useRef(false);
  const isInFront = useIsInFront();
  const cancel = useEffectEvent(onCancel);
  useEffect(() => {
    isOver.current = !isInFront;
    if (!isInFront) cancel();
    return () => {
      isOver.current = true;
    };
  }, [isInFront]);

  async function takeFailure(failure: SecurityFailure, proof: StepUpProof): Promise<void> {
    if (isOver.current) return;
    if (failure.twoFactorRequired) {
      setSecondFactor({
        kind: failure.twoFactorEnrolled ? 'totp' : 'email',
        reason: failure.twoFactorReason || (secondFactor?.reason ?? ''),
        windowHours: failure.twoFactorWindowHours || (secondFactor?.windowHours ?? 0),
        firstProof: proof,
      });
      if (code === '') return;
      setCode('');
    } else if (rejectsProof(failure)) {
      // The next digits would be typed behind the wrong ones.
      if (code !== '') setCode('');
      else if (proof.method === 'pin') setPin('');
      else {
        await clearTransactionBiometricCredential();
        credential.setIsStored(false);
        setSecondFactor(null);
      }
    }
    throw failure;
  }

  const action = { purpose, amount, currency, target_id: targetId || undefined };

  async function submit(proof: StepUpProof): Promise<void> {
    const secondProof = code && (secondFactor?.kind === 'email' ? { email_otp: code } : { two_factor_code: code });
    const answer = await createStepUp(token, { ...proof, ...action, ...secondProof }).catch((caught) =>
      takeFailure(asSecurityFailure(caught), proof),
    );
    if (!answer || isOver.current) return;
    if (!answer.data.stepup_token) throw new Error(NOT_CONFIRMED);
    isOver.current = true;
    onVerified(answer.data.stepup_token);
  }

  async function submitAfterPrompt(): Promise<void> {
    if (!(await confirmTransaction()) || isOver.current) return;
    const stored = await readTransactionBiometricCredential(userIdOf(user));
    if (stored) return submit({ method: 'biometric', credential: stored });
    credential.setIsStored(false);
    throw new Error('Set up biometric confirmation again on this device.');
  }

  // The repeat with a code sends the same credential again, without a second device prompt.
  const biometricProof = secondFactor?.firstProof.method === 'biometric' ? secondFactor.firstProof : null;
  const canConfirm = (biometricProof !== null || isValidPin(pin)) && (!secondFactor || code.length >= MIN_CODE_LENGTH);
  const attempt = useAction(
    async (by: 'prompt' | 'form') => {
      if (by === 'prompt') await submitAfterPrompt();
      else if (canConfirm) await submit(biometricProof ?? { method: 'pin', pin });
    },
    { fallback: NOT_CONFIRMED },
  );

  const { notice, setNotice, resend } = useCodeResend(
    async () => {
      if (!secondFactor) return;
      await createStepUp(token, { ...secondFactor.firstProof, ...action });
      // The service needs no code any more. Its token is dropped: only "Confirm" may move money.
      setSecondFactor(null);
      setCode('');
    },
    () => setCode(''),
  );

  const hasPin = user?.pin_set === ItemYesNoEnum.YES;
  const isEnrolled = user?.transaction_biometric_set === ItemYesNoEnum.YES;
  const hasBiometric = isEnrolled && device === 'enrolled' && credential.isStored === true;
  const hasMethod = hasPin || hasBiometric;
  // The PIN may have been set on another device.
  const record = useProfileRefresh(!hasMethod);
  const editing = (set: (text: string) => void) => (text: string) => {
    attempt.clearError();
    setNotice(null);
    set(text);
  };

  return {
    /** The phone has not said yet whether biometrics can be used, or the service whether there is a PIN. */
    isChecking:
      (isEnrolled && (device === null || credential.isStored === null)) || (!hasMethod && record.status === 'loading'),
    hasMethod,
    offersBiometric: hasBiometric && !biometricProof,
    offersPin: hasPin && !biometricProof,
    offersConfirm: hasPin || biometricProof !== null,
    pin,
    code,
    secondFactor,
    canConfirm,
    busy: attempt.busy || resend.busy,
    notice,
    isResending: resend.busy,
    resend: () => {
      attempt.clearError();
      void resend.run();
    },
    error: attempt.error,
    setPin: editing(setPin),
    setCode: editing(setCode),
    confirm: () => attempt.run('form'),
    confirmWithBiometrics: () => attempt.run('prompt'),
    close: () => {
      isOver.current = true;
      onCancel();
    },
  };
}

/** The service judged the proof and said no. An ended session, a rate limit or a lost answer says nothing about it. */
function rejectsProof({ outcome, http_status: status }: SecurityFailure): boolean {
  return outcome === 'refused' && status !== undefined && status !== 401 && status !== 429;
}
