import * as v from 'valibot';

import {
  listOrEmpty,
  optionalFlag,
  optionalRows,
  optionalText,
  orNull,
  requiredText,
  rowsOf,
} from '@/core/api/schemas';

import { namedCode, type NamedCode } from './depositTypes';

/** One input of a corridor's account form. The app draws and checks the form from these alone. */
export type PayoutCorridorField = v.InferOutput<typeof corridorField>;
const corridorField = v.object({
  key: requiredText,
  label: v.string(),
  /** "bank_select", "country_select", "select" or "mobile_money_provider_select"; any other type is typed. */
  type: v.string(),
  required: optionalFlag,
  /** The source of a regular expression in which a value must find a match. */
  pattern: optionalText,
  help_text: optionalText,
  options: orNull(rowsOf(v.object({ value: v.string(), label: v.string() }))),
  /** Shown only while that field equals `equals`, or is filled in when `equals` is absent. */
  depends_on: v.nullish(v.object({ field: v.string(), equals: v.nullish(v.string()) })),
  /** "resolve_account" marks the read-only field that receives the looked-up holder name. */
  autofill: optionalText,
  /** "first_name", "last_name", "email" or "phone". */
  prefill_from_user: optionalText,
});

/** One payout route: a country, a currency and a provider, with the account details that it needs. */
export type PayoutCorridor = v.InferOutput<typeof corridor>;
const corridor = v.object({
  /** Ends in ":MOMO" for mobile money. */
  id: requiredText,
  label: v.string(),
  country_code: v.string(),
  currency: requiredText,
  provider: optionalText,
  coming_soon: optionalFlag,
  coming_soon_note: optionalText,
  supports_resolve_account: optionalFlag,
  fields: listOrEmpty(corridorField),
});
export const payoutCorridors = v.object({ corridors: optionalRows(corridor) });

export type PayoutBank = NamedCode;
export const payoutBanks = v.object({ banks: optionalRows(namedCode) });

export type ResolveAccountRequest = { readonly bank_code: string; readonly account_number: string };
export const resolvedAccount = v.object({ account: orNull(v.object({ account_name: optionalText })) });

export type PayoutAccount = v.InferOutput<typeof payoutAccount>;
const payoutAccount = v.object({
  id: requiredText,
  currency: requiredText,
  corridor_id: optionalText,
  bank_name: optionalText,
  bank_account_number: optionalText,
  bank_account_name: optionalText,
  /** The default account of its currency. */
  preferred: optionalFlag,
  /** "pending" and "rejected" accounts receive nothing; any other word, or none, is approved. */
  review_status: v.nullish(v.string()),
});
export const payoutAccounts = v.object({ accounts: optionalRows(payoutAccount) });

export type PayoutAccountCreateRequest = {
  readonly corridor_id: string;
  readonly nickname: string;
  readonly preferred: boolean;
  /** By the `key` of the corridor's fields. */
  readonly fields: Readonly<Record<string, string>>;
  readonly stepup_token: string;
  /** Asks for a person's check after a name mismatch. */
  readonly request_review?: true;
  readonly review_note?: string;
};

export type CreatedPayoutAccount = v.InferOutput<typeof createdPayoutAccount>;
export const createdPayoutAccount = v.object({
  ...payoutAccount.entries,
  id: optionalText,
  currency: optionalText,
  review_status: optionalText,
  /** The account waits for a person's check before it can be used. */
  review_pending: optionalFlag,
  review_message: optionalText,
});

/** Top-level fields of a refused create. They travel only with an error status. */
export type PayoutAccountRefusal = {
  /** The bank's holder name is not the player's legal name. */
  readonly name_mismatch?: true;
  readonly bank_account_name?: string;
  readonly legal_name?: string;
  readonly legal_name_locked?: boolean;
  /** A review was asked for without an acceptable reason; `errors.review_note` says so. */
  readonly review_note_required?: true;
};
