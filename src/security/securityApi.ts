import type { ApiFailure, ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { asFailure } from '@/core/api/failures';
import { filledRecord } from '@/core/api/schemas';
import type { AuthAnswer } from '@/session/sessionApi';

/** What every call of this module fails with. */
export type SecurityFailure = ApiFailure & {
  readonly message: string;
  /** A confirmation code has just been e-mailed. */
  readonly emailOtpSent: boolean;
};

/** Answers a sign-in's second-factor challenge with an authenticator code or a backup code. */
export function verifyTwoFactorChallenge(challenge_token: string, code: string): Promise<ApiResponse<AuthAnswer>> {
  return callSecurity('POST', '/v1/auth/2fa/verify', {
    body: { challenge_token, code },
    schema: filledRecord<AuthAnswer>(),
    fallback: "Couldn't verify your 2FA code.",
  });
}

function callSecurity<T>(...[method, path, options]: Parameters<typeof callApi<T>>): Promise<ApiResponse<T>> {
  return callApi(method, path, { ...options, wording: 'always' }).catch((caught: unknown) => {
    const failure = asFailure(caught);
    const message = failure.message ?? options.fallback;
    throw { ...failure, message, emailOtpSent: failure.email_otp_sent === true } satisfies SecurityFailure;
  });
}
