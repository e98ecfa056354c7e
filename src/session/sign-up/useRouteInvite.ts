import { useLocalSearchParams } from 'expo-router';

import { isInviteCode, normaliseInviteCode } from '@/core/analytics/signupMemory';

/** The invite code of the link that opened the screen, or empty. */
export function useRouteInvite(): string {
  const { ref, referral_code } = useLocalSearchParams();
  const code = normaliseInviteCode(ref || referral_code);
  return isInviteCode(code) ? code : '';
}
