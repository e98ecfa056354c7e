import * as v from 'valibot';

import { finiteNumber, listOf } from '@/core/api/schemas';

export type MethodFeeRule = v.InferOutput<typeof methodFeeRule>;

const amount = maybe(finiteNumber);
const flag = maybe(v.boolean());
const amountByCurrency = maybe(byKey(finiteNumber));

const methodFeeRule = v.object({
  /** The first tier whose upper bound is at least the amount applies; null means no bound. */
  tiers: maybe(listOf(v.object({ up_to_minor: v.nullish(finiteNumber), flat_minor: amount }))),
  percentage_bps: amount,
  cap_minor: amount,
  min_withdrawal_minor: amount,
});

const withdrawalFeeRule = v.object({
  percentage_bps: amount,
  flat_minor: amount,
  cap_minor: amount,
  min_withdrawal_minor: amount,
  max_withdrawal_minor: amount,
  /** Replaces the currency's own pricing once the payout method is known. */
  methods: maybe(v.object({ bank: maybe(methodFeeRule), mobile_money: maybe(methodFeeRule) })),
});

const referralConfig = v.object({
  enabled: flag,
  reward_to_referrer: amountByCurrency,
  reward_to_referee: amountByCurrency,
  /** When the reward is earned: "signup", or any other value for the friend's first deposit. */
  qualify_on: maybe(v.string()),
  min_qualifying_deposit_minor: amountByCurrency,
});

export const monetizationConfig = v.object({
  payments: maybe(v.object({ deposit_currencies: maybe(listOf(v.string())) })),
  /** By currency. */
  withdrawal_fee: maybe(byKey(withdrawalFeeRule)),
  deposit_limits: maybe(byKey(v.object({ min_deposit_minor: amount, max_deposit_minor: amount }))),
  /** By the tournament's tier. */
  rake: maybe(byKey(v.object({ percentage_bps: amount }))),
  referral: maybe(referralConfig),
  show_rake_on_tournament: flag,
  show_fee_on_withdraw: flag,
  unplayed_cashout_fee: maybe(v.object({ enabled: flag })),
});

/** Null reads as absent. A malformed value fails the answer: showing no fee beats showing a wrong one. */
function maybe<T>(schema: v.GenericSchema<unknown, T>) {
  return v.optional(
    v.pipe(
      v.nullable(schema),
      v.transform((value) => value ?? undefined),
    ),
  );
}

function byKey<T>(value: v.GenericSchema<unknown, T>) {
  return v.record(v.string(), maybe(value));
}
