import type { ApiFailure } from '@/core/api/apiTypes';
import { asFailure } from '@/core/api/failures';
import { isObject, isString } from '@/core/text/textUtils';

export type PaymentError = ApiFailure & {
  readonly needs_date_of_birth: boolean;
  /** The amount is above what may be withdrawn before identity verification. */
  readonly kyc_required: boolean;
  /** "PENDING" and "IN_REVIEW" mean that the check is under review. */
  readonly kyc_status: string | null;
  readonly kyc_cap_minor?: number;
  readonly kyc_withdrawn_minor?: number;
};

/** The service puts its flags at the top level or inside `errors`; here they are always at the top. */
export function asPaymentError(caught: unknown): PaymentError {
  const failure = asFailure(caught);
  const errors = isObject(failure.errors) ? failure.errors : {};
  const places = (name: string) => [failure[name], errors[name]];
  const isAmount = (value: unknown): value is number => Number.isSafeInteger(value);
  return {
    ...failure,
    needs_date_of_birth: places('needs_date_of_birth').includes(true),
    kyc_required: places('kyc_required').includes(true),
    kyc_status: places('kyc_status').find(isString) ?? null,
    kyc_cap_minor: places('kyc_cap_minor').find(isAmount),
    kyc_withdrawn_minor: places('kyc_withdrawn_minor').find(isAmount),
  };
}
