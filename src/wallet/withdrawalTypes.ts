import * as v from 'valibot';

import {
  lenient,
  minorUnits,
  minorUnitsOrZero,
  optionalFlag,
  optionalMinorUnits,
  optionalText,
  requiredText,
} from '@/core/api/schemas';

export type WithdrawalQuoteRequest = {
  /** In MAJOR units, with at most two decimals. */
  readonly amount: number;
  readonly currency: string;
  readonly payout_account_id: string | null;
};

/** All amounts are minor units. Fees come on top of `amount`. */
export type WithdrawalQuote = v.InferOutput<typeof withdrawalQuote>;
export const withdrawalQuote = v.object({
  // Both repeat the request.
  currency: optionalText,
  amount: optionalMinorUnits,
  withdrawal_fee: optionalMinorUnits,
  /** The extra fee on deposited money that was never played. */
  unplayed_fee: minorUnitsOrZero,
  /** How much of the amount is such money. */
  unplayed_part: minorUnitsOrZero,
  unplayed_fee_enabled: optionalFlag,
  total_fee: optionalMinorUnits,
  /** What leaves the wallet. */
  total_debit: minorUnits,
  /** "delayed" when the payout will take longer than usual. */
  payout_speed: optionalText,
  payout_note: optionalText,
  payout_arrival: optionalText,
});

export type WithdrawalRequest = {
  /** In MAJOR units, with at most two decimals. */
  readonly amount: number;
  readonly currency: string;
  readonly payout_account_id: string;
  readonly stepup_token: string;
  /** The same id is the same withdrawal, however often it is sent. */
  readonly client_request_id?: string;
};

export type WithdrawalReceipt = v.InferOutput<typeof withdrawalReceipt>;
export const withdrawalReceipt = v.object({
  /** The `payment_reference` of its transaction. A receipt without one is still a success. */
  reference: optionalText,
  queued: optionalFlag,
  /** "INSUFFICIENT_FLOAT" means queued when `queued` is absent. */
  status: optionalText,
  payout_note: optionalText,
  payout_arrival: optionalText,
});

/** The payload of "wallet:withdrawal-updated". */
export type WithdrawalUpdate = v.InferOutput<typeof withdrawalUpdate>;
export const withdrawalUpdate = v.object({
  reference: requiredText,
  /** "released": the bank never confirmed the payout, so the money went back to the balance. */
  state: v.picklist(['completed', 'returned', 'released', 'on_hold', 'queued']),
  title: lenient(v.string()),
  body: lenient(v.string()),
});

/** A state that was learnt by polling has no title and no body. */
export type WithdrawalLiveState = Omit<WithdrawalUpdate, 'reference'>;
