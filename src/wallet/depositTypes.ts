import * as v from 'valibot';

import {
  finiteNumber,
  minorUnits,
  minorUnitsOrZero,
  optionalFlag,
  optionalMinorUnits,
  optionalRows,
  optionalText,
  orNull,
  requiredText,
  rowsOrEmpty,
  textOrEmpty,
} from '@/core/api/schemas';

export type DepositRail = 'bank_transfer' | 'ussd' | 'opay' | 'mobile_money' | 'static_account';

/** A bank or a mobile money network to choose from. */
export type NamedCode = v.InferOutput<typeof namedCode>;
export const namedCode = v.object({ code: requiredText, name: requiredText });

export type DepositRailOffer = v.InferOutput<typeof railOffer>;
const railOffer = v.object({
  /** A `DepositRail`, or one that is newer than this app. */
  rail: v.string(),
  customer_fee_bps: v.nullish(finiteNumber, 0),
  /** Over the last 30 days; null when the service has no figure. */
  median_credit_seconds: v.fallback(v.nullable(finiteNumber), null),
});

export type DepositOptions = v.InferOutput<typeof depositOptions>;
export const depositOptions = v.object({
  currency: requiredText,
  /** 0 is no bound. */
  limits: v.nullish(v.object({ min_minor: minorUnitsOrZero, max_minor: minorUnitsOrZero }), {}),
  rails: optionalRows(railOffer),
  ussd_banks: rowsOrEmpty(namedCode),
  momo_networks: rowsOrEmpty(namedCode),
});

export type DepositStartRequest = {
  /** In MAJOR units, with at most two decimals. */
  readonly amount: number;
  readonly currency: string;
  readonly rail: DepositRail;
  readonly ussd_bank_code?: string;
  readonly momo_network?: string;
  readonly momo_phone?: string;
  /** Where a provider's page sends the player back to, with `tx_ref` added. */
  readonly redirect_url: string;
};

/** How to pay. A kind without what it needs is malformed; a kind that this app does not know reads as "other". */
export type DepositInstruction = v.InferOutput<typeof depositInstruction>;
const knownInstruction = v.variant('kind', [
  v.object({
    kind: v.literal('account'),
    account_number: requiredText,
    bank_name: optionalText,
    account_name: optionalText,
  }),
  v.object({ kind: v.literal('ussd'), dial: requiredText }),
  v.object({ kind: v.literal('redirect'), url: requiredText }),
  v.object({ kind: v.literal('qr'), qr_image: requiredText }),
  v.object({ kind: v.literal('approve_on_phone'), message: optionalText }),
]);
const KNOWN_KINDS: readonly string[] = knownInstruction.options.map(({ entries }) => entries.kind.literal);
const depositInstruction = v.union([
  knownInstruction,
  v.pipe(
    v.object({ kind: v.pipe(v.string(), v.notValues(KNOWN_KINDS)) }),
    v.transform(() => ({ kind: 'other' as const })),
  ),
]);

export type DepositStart = v.InferOutput<typeof depositStart>;
export const depositStart = v.object({
  tx_ref: requiredText,
  rail: textOrEmpty,
  currency: requiredText,
  /** What the wallet gets. */
  amount_minor: minorUnits,
  /** What the player pays: the amount and the fee. */
  payer_amount_minor: minorUnits,
  customer_fee_minor: minorUnitsOrZero,
  /** The end of the payment window; empty when it has none. */
  expires_at: optionalText,
  instruction: depositInstruction,
});

export type DepositStatus = v.InferOutput<typeof depositStatus>;
export const depositStatus = v.object({
  /** "pending", "credited", "failed" or "expired". */
  status: requiredText,
  amount_minor: optionalMinorUnits,
  last_checked_at: optionalText,
  /** The service keeps looking for a transfer that the player reported. */
  watching: optionalFlag,
});

/** Both are free texts and may be empty. */
export type DepositWatchRequest = { readonly bank: string; readonly paid_at: string };

/** The payload of the "wallet:credited" event. */
export type WalletCreditedEvent = { readonly tx_ref: string; readonly amount: number };

/** A bank account number in the player's name whose incoming transfers go to the wallet. */
export type StaticAccount = v.InferOutput<typeof staticAccount>;
const staticAccount = v.object({
  account_number: requiredText,
  bank_name: optionalText,
  account_name: textOrEmpty,
  /** Naira when absent. */
  currency: optionalText,
  identity_verified: optionalFlag,
  last_credit_at: optionalText,
  last_credit_minor: orNull(minorUnits),
});

export type StaticAccountAnswer = v.InferOutput<typeof staticAccountAnswer>;
export const staticAccountAnswer = v.object({
  account: v.nullish(staticAccount, null),
  /** The service can open one for this player now. */
  available: optionalFlag,
});

export const createdStaticAccount = v.object({ account: staticAccount });

export type StaticAccountCreateRequest = {
  readonly identity_type: 'bvn';
  readonly identity_value: string;
  readonly consent: true;
  readonly first_name: string;
  readonly middle_name: string;
  readonly last_name: string;
};
