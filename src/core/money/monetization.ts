import { useEffect, useState } from 'react';
import type { InferOutput } from 'valibot';

import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { createSharedCopy } from '@/core/api/sharedCopy';
import { isObject } from '@/core/text/textUtils';

import { type MethodFeeRule, monetizationConfig } from './monetizationSchema';

export type PayoutMethod = 'bank' | 'mobile_money';

/** The money rules that screens show. Amounts are minor units, rates ten-thousandths; 0 or absent is no limit. */
export type MonetizationConfig = InferOutput<typeof monetizationConfig>;

type Config = MonetizationConfig | null | undefined;

const FETCH_FAILED = "Couldn't load fee config.";
const shared = createSharedCopy(async () => {
  try {
    return (await fetchMonetizationConfig()).data;
  } catch (failure) {
    console.warn('[monetization] config load failed', isObject(failure) ? failure.message : failure);
    throw failure;
  }
});

export function useMonetizationConfig() {
  const [config, setConfig] = useState(shared.newest);
  useEffect(() => {
    const stopListening = shared.subscribe(setConfig);
    const newest = shared.newest();
    if (newest) setConfig(newest);
    else void shared.load();
    return stopListening;
  }, []);
  return { config, refresh: shared.refresh };
}

function fetchMonetizationConfig(): Promise<ApiResponse<MonetizationConfig>> {
  return callApi('GET', '/v1/app/monetization', { schema: monetizationConfig, fallback: FETCH_FAILED });
}

export function depositCurrencies(config: Config): readonly string[] {
  const currencies = config?.payments?.deposit_currencies;
  return currencies?.length ? currencies : ['NGN', 'GHS'];
}

/** From the id of a payout corridor, such as "GH:MOMO". */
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
  const methodRule = method ? rule.methods?.[method] : undefined;
  const flat = methodRule ? flatOfTier(methodRule, minor) : rule.flat_minor;
  const { percentage_bps = 0, cap_minor = 0 } = methodRule ?? rule;
  const fee = (flat ?? 0) + Math.floor((minor * percentage_bps) / 10_000);
  return (cap_minor > 0 ? Math.min(fee, cap_minor) : fee) / 100;
}

export function getMinimumWithdrawalMajor(
  currency: string,
  config: Config,
  method?: PayoutMethod | null,
): number | null {
  const rule = config?.withdrawal_fee?.[currency];
  const minimum = ((method && rule?.methods?.[method]) || rule)?.min_withdrawal_minor;
  return typeof minimum === 'number' ? minimum / 100 : null;
}

export function getMaximumWithdrawalMajor(currency: string, config: Config): number | null {
  return limitMajor(config?.withdrawal_fee?.[currency]?.max_withdrawal_minor);
}

export function getDepositLimitsMajor(currency: string, config: Config): { min: number | null; max: number | null } {
  const limits = config?.deposit_limits?.[currency];
  return { min: limitMajor(limits?.min_deposit_minor), max: limitMajor(limits?.max_deposit_minor) };
}

/** The service's share of a tournament's entry pool, in percent. */
export function getRakePctForTier(tier: string, config: Config): number {
  return (config?.rake?.[tier]?.percentage_bps ?? 0) / 100;
}

function flatOfTier({ tiers = [] }: MethodFeeRule, minor: number): number | undefined {
  const boundOf = (tier: (typeof tiers)[number]) => tier.up_to_minor ?? Infinity;
  const byBound = [...tiers].sort((a, b) => (boundOf(a) === boundOf(b) ? 0 : boundOf(a) - boundOf(b)));
  return (byBound.find((tier) => boundOf(tier) >= minor) ?? byBound.at(-1))?.flat_minor;
}

function limitMajor(minor: number | null | undefined): number | null {
  return minor ? minor / 100 : null;
}
