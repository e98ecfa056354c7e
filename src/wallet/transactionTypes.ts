import * as v from 'valibot';

import { minorUnits, optionalMinorUnits, optionalText, rowsOrEmpty } from '@/core/api/schemas';

/** One row of the money history. Amounts are minor units, times ISO-8601. */
export type Transaction = v.InferOutput<typeof transaction>;
export const transaction = v.object({
  _id: optionalText,
  /** Read when `_id` is absent. */
  id: optionalText,
  type: optionalText,
  status: optionalText,
  /** The sign matters only for types whose direction `txDirectionFor` does not know. */
  amount: minorUnits,
  currency: optionalText,
  created: optionalText,
  /** Read when `created` is absent. */
  timestamp: optionalText,
  description: optionalText,
  service_fee: optionalMinorUnits,
  total_amount: optionalMinorUnits,
  provider: optionalText,
  payment_method: optionalText,
  /** For a withdrawal, the reference that its request returned. */
  payment_reference: optionalText,
  /** For a withdrawal, a word such as "on_hold" or "released". */
  withdrawal_stage: optionalText,
  /** The service's wording of that stage, shown in place of "Pending". */
  withdrawal_stage_label: optionalText,
});

const transactionsById = v.pipe(
  v.record(v.string(), transaction),
  v.transform((byId) => Object.values(byId)),
);

/**
 * The service sends the rows as a list or keyed by id; callers always get a list. A malformed row fails the page:
 * skipping it would hide money, and a short page ends the paging.
 */
export type TransactionsPage = v.InferOutput<typeof transactionsPage>;
export const transactionsPage = v.object({
  records: v.nullish(v.union([v.array(transaction), transactionsById]), []),
});

export type TransactionTimelineStep = v.InferOutput<typeof timelineStep>;
const timelineStep = v.object({
  key: v.string(),
  /** "done", "current", "failed" or "upcoming". */
  state: v.string(),
  title: optionalText,
  body: optionalText,
  at: optionalText,
});

export type SupportNote = v.InferOutput<typeof supportNote>;
const supportNote = v.object({ author: optionalText, at: optionalText, body: optionalText });

export type TransactionDetailData = v.InferOutput<typeof transactionDetail>;
export const transactionDetail = v.object({
  transaction: v.nullish(transaction, null),
  timeline: rowsOrEmpty(timelineStep),
  support_note: v.fallback(v.nullable(supportNote), null),
});

export type TransactionsQuery = {
  readonly type?: string;
  readonly status?: string;
  readonly currency?: string;
  /** From 1. */
  readonly page?: number;
  readonly limit?: number;
};
