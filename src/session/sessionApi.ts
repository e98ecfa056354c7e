/*
 * Sends the requests of a session's life (sign-in, token refresh, password reset, sign-up, logout)
 * and types their shared answer. Each exported request function gives `post` a path, a body and a
 * fallback message; `post` adds the device headers and the `authAnswer` schema, so that the
 * answers are all read in one shape. The sign-in functions and `completeCreateAccount` then look
 * at `auth` in the answer to report a sign-up or a login to analytics, while the others return the
 * answer as it came. The module keeps no state of its own.
 */
import * as v from 'valibot';

import { clearSpentInvite } from '@/core/analytics/signupMemory';
import { trackEvent } from '@/core/analytics/trackEvent';
import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { filledRecord, lenient } from '@/core/api/schemas';
import { userFields } from '@/core/auth/userRecord';
import {
  APP_AUTH_LOGOUT_ERROR,
  APP_BIOMETRIC_LOGIN_CALLBACK_ERROR,
  APP_EMAIL_COMPLETE_CREATE_ACCOUNT_CALLBACK_ERROR,
  APP_EMAIL_INITIATE_CREATE_ACCOUNT_CALLBACK_ERROR,
  APP_EMAIL_LOGIN_CALLBACK_ERROR,
  APP_EMAIL_VALIDATE_CREATE_ACCOUNT_CALLBACK_ERROR,
  APP_PASSWORD_RESET_ERROR,
  APP_SOCIAL_LOGIN_CALLBACK_ERROR,
} from '@/core/constants';
import { SocialProvidersEnum, UserLoginProviderEnum } from '@/core/enums';
import { empty } from '@/core/text/textUtils';
import { Alert } from '@/kit/messages/Alert';

/** The response body of the sign-in and sign-up endpoints. The session's tokens come in the headers. */
export type AuthAnswer = v.InferOutput<typeof authFields>;
const text = lenient(v.string());
/**
 * `auth` may be missing or null, so readers need `?.` or `?? {}`. `looseObject` keeps user fields
 * that are not listed here, whereas the plain objects around it drop unknown keys: a new field of
 * the answer must be added here before code can read it. `new_account` takes a value of any type
 * and is only tested for truth.
 */
const authFields = v.object({
  auth: v.nullish(
    v.object({
      user: v.nullish(v.looseObject({ ...userFields.entries, otp_expiration_time: text })),
      new_account: v.optional(v.unknown()),
      /** Only its presence counts. */
      token: text,
      referral_ignored: text,
      requires_2fa: v.optional(v.unknown()),
      challenge_token: text,
      /** The address that `validateCreateAccount` has checked. */
      email: text,
    }),
  ),
  success_message: text,
});
/**
 * The order matters: the body has to pass `filledRecord` before its fields are checked one by one.
 */
export const authAnswer = v.pipe(filledRecord<v.InferInput<typeof authFields>>(), authFields);

type Body = Readonly<Record<string, unknown>>;
type Answer = Promise<ApiResponse<AuthAnswer>>;

/**
 * Nothing awaits or cancels this delay, so the answer reaches the caller first and the notice
 * follows even if the screen has changed by then.
 */
const NOTICE_DELAY_MS = 600;

/**
 * An empty provider counts as Google, in the path as well as in analytics. An answer with neither
 * a new account nor a token, or with no `auth` at all, reports nothing.
 */
export async function completeSocialLogin(provider: SocialProvidersEnum | '', deviceId: string, body: Body): Answer {
  const method = provider || SocialProvidersEnum.GOOGLE;
  const answer = await post(`/v1/auth/login/${method}`, deviceId, body, APP_SOCIAL_LOGIN_CALLBACK_ERROR);
  const { new_account, token, referral_ignored } = answer.data.auth ?? {};
  // The new account is tested first, so a sign-up whose answer also carries a token is not counted
  // as a login too.
  if (new_account) {
    trackEvent('sign_up', { method });
    if (!empty(body.referral_code)) trackEvent('referral_signup', { method });
    clearSpentInvite();
  } else if (token) {
    trackEvent('login', { method });
  }
  // With a token, no `new_account` and `referral_ignored` at 'existing_account', a login is
  // reported above, the invite is cleared here and the notice appears 600 ms later. Without a
  // token the invite is kept, as nobody has signed in yet.
  if (referral_ignored === 'existing_account' && token) {
    clearSpentInvite();
    setTimeout(tellOfExistingAccount, NOTICE_DELAY_MS);
  }
  return answer;
}

/**
 * The provider, or EMAIL when it is empty, is both the last part of the path and the method in
 * analytics.
 */
export async function completeEmailLogin(provider: UserLoginProviderEnum | '', deviceId: string, body: Body): Answer {
  const method = provider || UserLoginProviderEnum.EMAIL;
  const answer = await post(`/v1/auth/login/${method}`, deviceId, body, APP_EMAIL_LOGIN_CALLBACK_ERROR);
  noteEmailSignIn(method, answer.data);
  return answer;
}

/**
 * Exchanges a refresh token for a session: the biometric credential in `body`, or the session's own when `call` is
 * `spendRefreshToken`. The body's fields are also sent as headers.
 */
export async function completeBiometricLogin(
  _provider: string,
  deviceId: string,
  body: Readonly<Record<string, string>>,
  call = callApi<AuthAnswer>,
): Answer {
  // `body` is passed twice, the second time as headers, which is why its values must be strings
  // here.
  const answer = await post('/v1/auth/refresh_token', deviceId, body, APP_BIOMETRIC_LOGIN_CALLBACK_ERROR, body, call);
  if (answer.data.auth?.token) trackEvent('login', { method: UserLoginProviderEnum.BIOMETRIC });
  return answer;
}

/** @public */
export const completeBiometricActivation = completeBiometricLogin;

/**
 * The provider is not used; it keeps the parameters in the same order as in the sign-in functions.
 */
export function validateResetPassword(_provider: string, deviceId: string, body: Body): Answer {
  return post('/v1/auth/reset_password/validate', deviceId, body, APP_EMAIL_LOGIN_CALLBACK_ERROR);
}

export function initiateResetPassword(_provider: string, deviceId: string, body: Body): Answer {
  return post('/v1/auth/reset_password', deviceId, body, APP_EMAIL_LOGIN_CALLBACK_ERROR);
}

export function requestOTP(_provider: string, deviceId: string, body: Body): Answer {
  return post('/v1/auth/otp_request', deviceId, body, APP_EMAIL_LOGIN_CALLBACK_ERROR);
}

/** Unlike the other steps of a reset, its path has a hyphen. */
export function completeResetPassword(_provider: string, deviceId: string, body: Body): Answer {
  return post('/v1/auth/reset-password/complete', deviceId, body, APP_PASSWORD_RESET_ERROR);
}

export function validateCreateAccount(_provider: string, deviceId: string, body: Body): Answer {
  return post('/v1/auth/signup/validate', deviceId, body, APP_EMAIL_VALIDATE_CREATE_ACCOUNT_CALLBACK_ERROR);
}

export function createAccount(_provider: string, deviceId: string, body: Body): Answer {
  return post('/v1/auth/signup', deviceId, body, APP_EMAIL_INITIATE_CREATE_ACCOUNT_CALLBACK_ERROR);
}

/**
 * The last step of an e-mail sign-up. The answer decides what is reported: a new account is a
 * sign-up, a bare token a login.
 */
export async function completeCreateAccount(provider: string, deviceId: string, body: Body): Answer {
  const answer = await post('/v1/auth/signup/verify', deviceId, body, APP_EMAIL_COMPLETE_CREATE_ACCOUNT_CALLBACK_ERROR);
  noteEmailSignIn(provider || UserLoginProviderEnum.EMAIL, answer.data);
  return answer;
}

/**
 * Takes no provider, so the device id comes first here, unlike in the other request functions.
 */
export function logoutAuthUser(deviceId: string, body: Body): Answer {
  return post('/v1/auth/logout', deviceId, body, APP_AUTH_LOGOUT_ERROR);
}

/**
 * `headers` is spread last, so an entry named `device_id` or `device_platform` would replace the
 * default. `call` lets a caller send the same options through another function with the signature
 * of `callApi`.
 */
function post(
  path: string,
  deviceId: string,
  body: Body,
  message: string,
  headers: Readonly<Record<string, string>> = {},
  call = callApi<AuthAnswer>,
): Answer {
  return call('POST', path, {
    headers: { device_id: deviceId, device_platform: 'android', ...headers },
    body,
    schema: authAnswer,
    fallback: message,
    wording: 'fixed',
  });
}

/**
 * Reports at most one event, with the same precedence as the social login: `new_account` wins over
 * `token`. The invite is cleared only for a new account, so a plain login leaves it in place.
 */
function noteEmailSignIn(method: string, { auth }: AuthAnswer): void {
  if (auth?.new_account) {
    trackEvent('sign_up', { method });
    clearSpentInvite();
  } else if (auth?.token) {
    trackEvent('login', { method });
  }
}

function tellOfExistingAccount(): void {
  Alert.alert(
    'Signed in to your existing account',
    'This Google or Facebook account already has a Brevanto account, so the invite code was not used. Invite codes are for new accounts only.',
  );
}
