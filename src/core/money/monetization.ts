/*
 * Loads the money rules from the service into one shared copy and derives limits, rake and deposit
 * currencies from them. The hook shows the newest copy, follows later ones and starts a load only
 * when there is none. The plain functions take the configuration as an argument and accept null,
 * so a screen can call them before it has arrived.
 */
import { useEffect, useState } from 'react';
import type { InferOutput } from 'valibot';

import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { createSharedCopy } from '@/core/api/sharedCopy';
import { isObject } from '@/core/text/textUtils';

import { monetizationConfig } from './monetizationSchema';
import { limitMajor } from './withdrawalFees';

/** The money rules that screens show. Amounts are minor units, rates ten-thousandths; 0 or absent is no limit. */
export type MonetizationConfig = InferOutput<typeof monetizationConfig>;

type Config = MonetizationConfig | null | undefined;

const FETCH_FAILED = "Couldn't load fee config.";
/**
 * The failure is logged here and thrown on, so that a failed request does not pass for a loaded
 * configuration.
 */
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
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => {
    const stopListening = shared.subscribe(setConfig);
    // A copy may have arrived between the first render and this effect, when nothing was listening
    // yet, so it is read again after subscribing.
    const newest = shared.newest();
    if (newest) setConfig(newest);
    else void shared.load().then((loaded) => setFailed(!loaded));
    return stopListening;
  }, []);
  // A failure ends the waiting with `config` still null; a copy that arrives later still gets in
  // through the subscription.
  return { config, isAwaited: !config && !hasFailed, refresh: shared.refresh };
}

function fetchMonetizationConfig(): Promise<ApiResponse<MonetizationConfig>> {
  return callApi('GET', '/v1/app/monetization', { schema: monetizationConfig, fallback: FETCH_FAILED });
}

export function depositCurrencies(config: Config): readonly string[] {
  const currencies = config?.payments?.deposit_currencies;
  return currencies?.length ? currencies : ['NGN', 'GHS'];
}

/** @public */
export function getDepositLimitsMajor(currency: string, config: Config): { min: number | null; max: number | null } {
  const limits = config?.deposit_limits?.[currency];
  return { min: limitMajor(limits?.min_deposit_minor), max: limitMajor(limits?.max_deposit_minor) };
}

/** The service's share of a tournament's entry pool, in percent. */
export function getRakePctForTier(tier: string, config: Config): number {
  // Ten-thousandths to percent: 1250 becomes 12.5. A tier without a rule reads as 0.
  return (config?.rake?.[tier]?.percentage_bps ?? 0) / 100;
}
