import { counted } from '@/core/text/counted';
import type { StepUpProof } from '@/security/securityTypes';

/** The service's demand for a second factor, and the proof of the attempt that it answered. */
export type SecondFactor = {
  readonly kind: 'totp' | 'email';
  readonly reason: string;
  readonly windowHours: number;
  readonly firstProof: StepUpProof;
};

export const SECOND_FACTOR_INSTRUCTION = {
  totp: 'Enter the 6-digit code from your authenticator app.',
  email:
    'We’ve emailed you a confirmation code. Enter it to continue — or set up an authenticator app, so next time the code is ready on your phone instead of waiting for an email.',
} as const;

/** Why the player is asked twice; empty for a reason that this version does not know. */
export function reasonLine({ reason, windowHours }: Pick<SecondFactor, 'reason' | 'windowHours'>): string {
  const period = windowHours > 0 ? `for the first ${counted(windowHours, 'hour')}` : 'for a short while';
  const afterwards = 'After that, your PIN or biometrics alone is enough.';
  switch (reason) {
    case 'new_destination':
      return `This payout account is new, so we check twice ${period}. ${afterwards}`;
    case 'new_account':
      return `Your account is new, so withdrawals need this code ${period}. ${afterwards}`;
    case 'amount':
      return 'This amount is above your two-step confirmation limit.';
    case 'rolling_24h':
      return 'Your withdrawals in the last 24 hours add up to more than your two-step limit.';
    case 'payout_account_add':
      return 'Adding a new payout destination is always confirmed twice — this is the step that protects your balance.';
    default:
      return '';
  }
}
