import type { ApiResponse } from '@/core/api/apiTypes';
import { AppClientApi } from '@/core/api/AppClientApi';
import { parseApiError } from '@/core/api/parseApiError';
import { takePresentData } from '@/core/api/takeData';
import type { AuthAnswer } from '@/session/sessionApi';

/** What every call of this module fails with. */
export type SecurityFailure = {
  readonly message: string;
  /** The input that the service blames. */
  readonly field?: string;
  /** A confirmation code has just been e-mailed. */
  readonly emailOtpSent: boolean;
};

/** Answers a sign-in's second-factor challenge with an authenticator code or a backup code. */
export async function verifyTwoFactorChallenge(
  challenge_token: string,
  code: string,
): Promise<ApiResponse<AuthAnswer>> {
  const request = AppClientApi.setUrl('/v1/auth/2fa/verify').setPostData({ challenge_token, code });
  return takeAnswer(request.post<AuthAnswer>(), "Couldn't verify your 2FA code.");
}

async function takeAnswer<T>(
  request: ReturnType<typeof AppClientApi.post<T>>,
  fallback: string,
): Promise<ApiResponse<T>> {
  const answer = await request.catch((failure: unknown) => Promise.reject(toSecurityFailure(failure, fallback)));
  return takePresentData(answer, toSecurityFailure(answer, fallback));
}

function toSecurityFailure(failure: unknown, fallback: string): SecurityFailure {
  const { message, field, body } = parseApiError(failure, fallback);
  return { message, field, emailOtpSent: body.email_otp_sent === true };
}
