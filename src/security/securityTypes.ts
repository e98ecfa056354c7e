import * as v from 'valibot';

import { lenient, optionalText, rowsOf } from '@/core/api/schemas';

export const STEP_UP_PURPOSES = ['stepup-withdrawal', 'stepup-gift-send', 'stepup-payout-account-add'] as const;
export type StepUpPurpose = (typeof STEP_UP_PURPOSES)[number];

/** Why the service wants a second factor before it issues a step-up token. */
export type TwoFactorReason = 'new_destination' | 'new_account' | 'amount' | 'rolling_24h' | 'payout_account_add';

export type StepUpProof =
  | { readonly method: 'pin'; readonly pin: string }
  | { readonly method: 'biometric'; readonly credential: string };

export type StepUpRequest = StepUpProof & {
  readonly purpose: StepUpPurpose;
  /** In major units, unlike almost every other amount on the wire. */
  readonly amount?: number;
  readonly currency?: string;
  /** The payout account's id, or the recipient's username in lower case. */
  readonly target_id?: string;
  readonly two_factor_code?: string;
  readonly email_otp?: string;
};

export const PIN_LENGTH = { min: 4, max: 6 } as const;
export const isValidPin = (pin: string) => /^\d{4,6}$/.test(pin);

export type PinAnswer = v.InferOutput<typeof pinAnswer>;
export const pinAnswer = v.object({ pin_set: lenient(v.picklist(['Yes', 'No'])) });

export type CredentialAnswer = v.InferOutput<typeof credentialAnswer>;
export const credentialAnswer = v.object({ credential: optionalText });

export type StepUpAnswer = v.InferOutput<typeof stepUpAnswer>;
export const stepUpAnswer = v.object({ stepup_token: optionalText });

/** `secret` is the key for manual entry; `otpauth` is the URI that the QR code holds. */
export type TwoFactorSetup = v.InferOutput<typeof twoFactorSetup>;
export const twoFactorSetup = v.object({ secret: optionalText, otpauth: optionalText });

export type BackupCodesAnswer = v.InferOutput<typeof backupCodesAnswer>;
export const backupCodesAnswer = v.object({ backupCodes: v.nullish(rowsOf(v.string()), []) });
