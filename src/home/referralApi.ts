import { AppClientApi } from '@/core/api/AppClientApi';
import { takeData } from '@/core/api/takeData';
import { isObject, isString } from '@/core/text/textUtils';

export type ReferralSummary = {
  /** Whether the player may still add a friend's invite code, and until when (ISO-8601). */
  readonly claim?: { readonly eligible?: boolean; readonly until?: string };
};

const REFERRAL_ERROR = "Couldn't load your referral details.";

export async function fetchReferral(token: string) {
  try {
    const answer = await AppClientApi.setUrl('/v1/me/referral')
      .setHeader({ Authorization: `Bearer ${token}` })
      .get<ReferralSummary>();
    return await takeData(answer, { message: REFERRAL_ERROR });
  } catch (failure) {
    const code = isObject(failure) && isString(failure.code) ? failure.code : undefined;
    return Promise.reject({ message: REFERRAL_ERROR, code });
  }
}

/** Whether an invite code exists; null when nobody could say. */
export async function checkReferralCode(code: string): Promise<boolean | null> {
  try {
    const { data } = await AppClientApi.setUrl(`/v1/referral/check?code=${encodeURIComponent(code)}`).get<{
      valid?: unknown;
    }>();
    return typeof data.data?.valid === 'boolean' ? data.data.valid : null;
  } catch {
    return null;
  }
}
