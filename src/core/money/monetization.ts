import { useEffect, useState } from 'react';

import type { ApiResponse } from '@/core/api/apiTypes';
import { AppClientApi } from '@/core/api/AppClientApi';
import { createSharedCopy } from '@/core/api/sharedCopy';
import { takeData } from '@/core/api/takeData';
import { isObject, isString } from '@/core/text/textUtils';

type ByCurrency<T> = Readonly<Record<string, T | undefined>>;

export type PayoutMethod = 'bank' | 'mobile_money';

type MethodFeeRule = {
  /** The first tier whose bound holds the amount applies; null is no bound. */
  readonly tiers?: readonly { readonly up_to_minor?: number | null; readonly flat_minor?: number }[];
  readonly percentage_bps?: number;
  readonly cap_minor?: number;
  readonly min_withdrawal_minor?: number;
};

type WithdrawalFeeRule = {
  readonly percentage_bps: number;
  readonly flat_minor?: number;
  readonly cap_minor?: number;
  readonly min_withdrawal_minor?: number;
  readonly max_withdrawal_minor?: number;
  /** Replaces the currency's own pricing once the payout method is known. */
  readonly methods?: Readonly<Partial<Record<PayoutMethod, MethodFeeRule>>>;
};

type ReferralConfig = {
  readonly enabled?: boolean;
  readonly reward_to_referrer?: Readonly<Record<string, number>>;
  readonly reward_to_referee?: Readonly<Record<string, number>>;
  /** "signup", or else the friend's first deposit. */
  readonly qualify_on?: string;
  readonly min_qualifying_deposit_minor?: Readonly<Record<string, number>>;
};

/** The money rules that screens show. Amounts are minor units, rates ten-thousandths; 0 or absent is no limit. */
export type MonetizationConfig = {
  readonly payments?: { readonly deposit_currencies?: readonly string[] };
  readonly withdrawal_fee?: ByCurrency<WithdrawalFeeRule>;
  readonly deposit_limits?: ByCurrency<{ readonly min_deposit_minor?: number; readonly max_deposit_minor?: number }>;
  /** By the tournament's tier. */
  readonly rake?: Readonly<Record<string, { readonly percentage_bps: number } | undefined>>;
  readonly referral?: ReferralConfig;
  readonly show_rake_on_tournament?: boolean;
  readonly show_fee_on_withdraw?: boolean;
  readonly unplayed_cashout_fee?: { readonly enabled: boolean };
};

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

async function fetchMonetizationConfig(): Promise<ApiResponse<MonetizationConfig>> {
  const answer = await AppClientApi.setUrl('/v1/app/monetization').get<MonetizationConfig>();
  const { message, errors } = answer.data;
  const told = message || errors?.message;
  return takeData(answer, { message: isString(told) && told ? told : FETCH_FAILED });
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
): number | undefined {
  const rule = config?.withdrawal_fee?.[currency];
  const minimum = ((method && rule?.methods?.[method]) || rule)?.min_withdrawal_minor;
  return typeof minimum === 'number' ? minimum / 100 : undefined;
}

export function getMaximumWithdrawalMajor(currency: string, config: Config): number | undefined {
  return limitMajor(config?.withdrawal_fee?.[currency]?.max_withdrawal_minor);
}

export function getDepositLimitsMajor(currency: string, config: Config): { min?: number; max?: number } {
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

function limitMajor(minor: number | null | undefined): number | undefined {
  return minor ? minor / 100 : undefined;
}
