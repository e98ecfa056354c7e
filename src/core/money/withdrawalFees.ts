/*
 * Works out what a withdrawal costs and which amounts are allowed, from the config's
 * `withdrawal_fee` rule for the currency. The config is in minor units and the preview and limit
 * functions return major units, so `withdrawalTerms` converts on the way in and out. A corridor
 * gives the payout method, whose own rule, if there is one, replaces the currency's rule for the
 * fee and the minimum; the maximum comes from the currency's rule alone.
 */
import type { MonetizationConfig } from './monetization';
import type { MethodFeeRule } from './monetizationSchema';

export type PayoutMethod = 'bank' | 'mobile_money';

type Config = MonetizationConfig | null | undefined;

/** The fee and the limits of a withdrawal through a corridor, all in minor units. The service charges by it too. */
export function withdrawalTerms(amount: number, currency: string, config: Config, corridor: string | null | undefined) {
  const method = payoutMethodOfCorridor(corridor);
  // Rounds because a product such as 0.29 * 100 comes out just below 29. Null stays null, so that
  // "no limit" can't turn into zero.
  const toMinor = (major: number | null) => (major === null ? null : Math.round(major * 100));
  return {
    fee: Math.round(calculateWithdrawalFeePreview(amount / 100, currency, config, method) * 100),
    minimum: toMinor(getMinimumWithdrawalMajor(currency, config, method)),
    maximum: toMinor(getMaximumWithdrawalMajor(currency, config)),
  };
}

/** The payout method of a corridor id such as "GH:MOMO". */
export function payoutMethodOfCorridor(corridor: string | null | undefined): PayoutMethod | null {
  if (!corridor) return null;
  return /:momo$/i.test(corridor) ? 'mobile_money' : 'bank';
}

/** The expected fee for an amount, both in MAJOR units. */
export function calculateWithdrawalFeePreview(
  amount: number | null | undefined,
  currency: string,
  config: Config,
  method?: PayoutMethod | null,
): number {
  const rule = config?.withdrawal_fee?.[currency];
  if (!rule || !amount || amount <= 0) return 0;
  const minor = Math.round(amount * 100);
  // A method's rule replaces the general one whole: a percentage or cap it lacks counts as 0 and
  // isn't inherited.
  const methodRule = method ? rule.methods?.[method] : undefined;
  const flat = methodRule ? flatOfTier(methodRule, minor) : rule.flat_minor;
  const { percentage_bps = 0, cap_minor = 0 } = methodRule ?? rule;
  // With flat 50, 150 bps and cap 500, an amount of 100.00 gives 50 + 150 = 200, so 2.00; 400.00
  // gives 650, which the cap cuts to 5.00.
  const fee = (flat ?? 0) + Math.floor((minor * percentage_bps) / 10_000);
  return (cap_minor > 0 ? Math.min(fee, cap_minor) : fee) / 100;
}

export function getMinimumWithdrawalMajor(
  currency: string,
  config: Config,
  method?: PayoutMethod | null,
): number | null {
  const rule = config?.withdrawal_fee?.[currency];
  // If the method's rule has no minimum, the result is null, not the general minimum. A minimum of
  // 0 stays 0, whereas `limitMajor` turns 0 into null.
  const minimum = ((method && rule?.methods?.[method]) || rule)?.min_withdrawal_minor;
  return typeof minimum === 'number' ? minimum / 100 : null;
}

function getMaximumWithdrawalMajor(currency: string, config: Config): number | null {
  return limitMajor(config?.withdrawal_fee?.[currency]?.max_withdrawal_minor);
}

function flatOfTier({ tiers = [] }: MethodFeeRule, minor: number): number | undefined {
  const boundOf = (tier: (typeof tiers)[number]) => tier.up_to_minor ?? Infinity;
  // Sorts a copy, as the config may list tiers in any order. Two open-ended tiers need the
  // equality check, because Infinity - Infinity is NaN.
  const byBound = [...tiers].sort((a, b) => (boundOf(a) === boundOf(b) ? 0 : boundOf(a) - boundOf(b)));
  // Bounds are inclusive: with 1000 and 5000, an amount of 1000 takes the first tier and 1001 the
  // second. Above the last bound the last tier applies.
  return (byBound.find((tier) => boundOf(tier) >= minor) ?? byBound.at(-1))?.flat_minor;
}

export function limitMajor(minor: number | null | undefined): number | null {
  return minor ? minor / 100 : null;
}
