/*
 * Wraps the account-security endpoints in small functions that share one path: each names a
 * method, a route, a body and a fallback message, and `call` sends them through `callApi`. Answers
 * that callers need to read carry a schema; the others matter only by succeeding. A failure is
 * turned into a `SecurityFailure` before it reaches the caller, so the service's flags are read in
 * one place. Apart from the sign-in challenge, each function takes the session token as its first
 * argument.
 */
import type { ApiFailure } from '@/core/api/apiTypes';
import { callApi, type CallOptions } from '@/core/api/callApi';
import { asFailure } from '@/core/api/failures';
import { isString } from '@/core/text/textUtils';
import { authAnswer } from '@/session/sessionApi';

import {
  backupCodesAnswer,
  credentialAnswer,
  pinAnswer,
  stepUpAnswer,
  type StepUpRequest,
  twoFactorSetup,
} from './securityTypes';

/** What every call of this module rejects with. Only a step-up ever sets the two-factor fields. */
export type SecurityFailure = ApiFailure & {
  /** A confirmation code has just been e-mailed. */
  readonly emailOtpSent: boolean;
  readonly twoFactorRequired: boolean;
  /** The player has an authenticator app; otherwise the second factor is an e-mailed code. */
  readonly twoFactorEnrolled: boolean;
  /**
   * Empty when the service gives no reason as text, just as the hours below are then 0.
   */
  readonly twoFactorReason: string;
  readonly twoFactorWindowHours: number;
};

export const setBiometric = (token: string, enabled: boolean) =>
  call('PATCH', '/v1/me/biometric', { token, body: { enabled }, fallback: "Couldn't update biometric setting." });

/**
 * Replaces a password that is known. A player without one goes through `createPassword`, where an
 * e-mailed code is the proof.
 */
export const changePassword = (token: string, currentPassword: string, newPassword: string) =>
  call('POST', '/v1/me/password', {
    token,
    body: { currentPassword, newPassword },
    fallback: "Couldn't update password.",
  });

/**
 * Called first without a code, to have one e-mailed, and then again with it. Without a code the
 * spread adds nothing, so the body has no `email_otp` field at all.
 */
export const createPassword = (token: string, newPassword: string, email_otp = '') =>
  call('POST', '/v1/me/password/create', {
    token,
    body: { newPassword, ...(email_otp && { email_otp }) },
    fallback: "Couldn't update password.",
  });

/**
 * Takes either proof. `currentPassword` is in the body even when blank, while `email_otp` appears
 * only when there is a code. The answer's `pin_set` updates the user record.
 */
export const setPin = (token: string, currentPassword: string, newPin: string, email_otp = '') =>
  call('POST', '/v1/me/pin', {
    token,
    body: { currentPassword, newPin, ...(email_otp && { email_otp }) },
    schema: pinAnswer,
    fallback: "Couldn't set PIN.",
  });

/**
 * Follows the same rules of proof as `setPin`, and sends them in the body of a DELETE.
 */
export const clearPin = (token: string, currentPassword: string, email_otp = '') =>
  call('DELETE', '/v1/me/pin', {
    token,
    body: { currentPassword, ...(email_otp && { email_otp }) },
    schema: pinAnswer,
    fallback: "Couldn't clear PIN.",
  });

/** @public */
export const verifyPin = (token: string, pin: string) =>
  call('POST', '/v1/me/pin/verify', { token, body: { pin }, fallback: "Couldn't verify PIN." });

/**
 * The answer carries the credential that the phone stores. Turning the feature off again takes
 * only the session token.
 */
export const enrolTransactionBiometric = (token: string, currentPassword: string) =>
  call('POST', '/v1/me/transaction-biometric', {
    token,
    body: { currentPassword },
    schema: credentialAnswer,
    fallback: "Couldn't enable transaction biometrics.",
  });

export const disableTransactionBiometric = (token: string) =>
  call('DELETE', '/v1/me/transaction-biometric', { token, fallback: "Couldn't disable transaction biometrics." });

export const createStepUp = (token: string, body: StepUpRequest) =>
  call('POST', '/v1/me/stepup', { token, body, schema: stepUpAnswer, fallback: "Couldn't confirm this action." });

/**
 * First of two steps: the password buys the secret for the authenticator app, and
 * `confirmTwoFactorSetup` then takes a code made with it.
 */
export const beginTwoFactorSetup = (token: string, currentPassword: string) =>
  call('POST', '/v1/me/2fa/setup-begin', {
    token,
    body: { currentPassword },
    schema: twoFactorSetup,
    fallback: "Couldn't start 2FA setup.",
  });

/**
 * Success brings the backup codes. If this answer is lost, 2FA may be on without the player having
 * seen them.
 */
export const confirmTwoFactorSetup = (token: string, code: string) =>
  call('POST', '/v1/me/2fa/setup-confirm', {
    token,
    body: { code },
    schema: backupCodesAnswer,
    fallback: "Couldn't confirm 2FA setup.",
  });

export const disableTwoFactor = (token: string, currentPassword: string, code: string) =>
  call('POST', '/v1/me/2fa/disable', { token, body: { currentPassword, code }, fallback: "Couldn't disable 2FA." });

/**
 * Needs the password and a second-factor code together, as `disableTwoFactor` does. After a lost
 * answer the old codes may already be void.
 */
export const regenerateBackupCodes = (token: string, currentPassword: string, code: string) =>
  call('POST', '/v1/me/2fa/backup-codes/regenerate', {
    token,
    body: { currentPassword, code },
    schema: backupCodesAnswer,
    fallback: "Couldn't regenerate backup codes.",
  });

/** Answers a sign-in's second-factor challenge with an authenticator code or a backup code. */
export const verifyTwoFactorChallenge = (challenge_token: string, code: string) =>
  call('POST', '/v1/auth/2fa/verify', {
    body: { challenge_token, code },
    schema: authAnswer,
    fallback: "We couldn't confirm your code. Check your internet connection and try again.",
  });

/** Reads the service's flags from whatever was caught. A flag of the wrong JSON type counts as absent. */
export function asSecurityFailure(caught: unknown): SecurityFailure {
  // Everything in the common failure is kept by the spread below, so callers can still read
  // `field` and `outcome`. The flags are strict: "true" as text gives false, and a window of "24"
  // as text gives 0.
  const failure = asFailure(caught);
  const { two_factor_reason: reason, two_factor_window_hours: hours } = failure;
  return {
    ...failure,
    emailOtpSent: failure.email_otp_sent === true,
    twoFactorRequired: failure.two_factor_required === true,
    twoFactorEnrolled: failure.two_factor_enrolled === true,
    twoFactorReason: isString(reason) ? reason : '',
    twoFactorWindowHours: typeof hours === 'number' ? hours : 0,
  };
}

/**
 * `wording` comes after the spread, so no caller can override it. The handler rejects again
 * instead of returning, because a returned value would turn the failure into a success.
 */
function call<T = unknown>(method: Parameters<typeof callApi>[0], path: string, options: CallOptions<T>) {
  return callApi(method, path, { ...options, wording: 'always' }).catch((caught: unknown) =>
    Promise.reject(asSecurityFailure(caught)),
  );
}
