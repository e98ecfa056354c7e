import { useSyncExternalStore } from 'react';

import { validRows } from '@/core/api/schemas';
import { selectUserId } from '@/core/auth/userId';
import { cacheGetSyncFor, cacheSet, subscribeCacheKey } from '@/core/device/appCache';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';
import { type StaticAccount, type StaticAccountAnswer, staticAccountAnswer } from '@/wallet/depositTypes';
import { getStaticAccount } from '@/wallet/paymentsApi';

const STATIC_ACCOUNT_CACHE_KEY = 'payments:static-account:v1';

/** The currencies for which personal account numbers exist. */
const STATIC_ACCOUNT_CURRENCIES: readonly string[] = ['NGN'];

/** The player's personal account number for a currency, or whether one is on offer. A failed load shows neither. */
export function useStaticAccount(currency: string | null | undefined) {
  const load = useLoad(getStaticAccount, [], {
    onFocus: true,
    cache: { key: STATIC_ACCOUNT_CACHE_KEY, schema: staticAccountAnswer },
  });
  const answer = useRememberedAnswer() ?? load.data;
  const asked = (currency ?? '').toUpperCase();
  const held = answer?.account ?? null;
  const isOffered = STATIC_ACCOUNT_CURRENCIES.includes(asked);

  return {
    account: isOffered && (held?.currency || 'NGN').toUpperCase() === asked ? held : null,
    available: isOffered && !held && answer?.available === true,
    loading: load.status === 'loading',
    reload: load.reload,
  };
}

/** The last answer that any screen got, so that a new account shows on the screens beneath at once. */
export function useRememberedAnswer(): StaticAccountAnswer | undefined {
  const userId = useAppSelector(selectUserId);
  const stored = useSyncExternalStore(subscribe, () => cacheGetSyncFor(STATIC_ACCOUNT_CACHE_KEY, userId)?.value);
  return validRows(staticAccountAnswer, [stored]).at(0);
}

export function rememberStaticAccount(account: StaticAccount): Promise<void> {
  return cacheSet(STATIC_ACCOUNT_CACHE_KEY, { account, available: false });
}

function subscribe(onChange: () => void): () => void {
  return subscribeCacheKey(STATIC_ACCOUNT_CACHE_KEY, onChange);
}
