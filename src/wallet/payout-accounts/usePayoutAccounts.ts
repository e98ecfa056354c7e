import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { isRefusal } from '@/core/api/failures';
import { selectAuthToken } from '@/core/auth/authSlice';
import { paramText } from '@/core/links/paramText';
import { selectActiveWalletCurrency, selectWallets } from '@/core/money/walletSlice';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { Alert } from '@/kit/messages/Alert';
import { useAppSelector } from '@/store/hooks';
import { deletePayoutAccount, fetchPayoutAccounts, setPreferredPayoutAccount } from '@/wallet/payoutsApi';
import type { PayoutAccount } from '@/wallet/payoutTypes';

/** The saved payout accounts, one currency at a time. */
export function usePayoutAccounts() {
  const token = useAppSelector(selectAuthToken) ?? '';
  const load = useLoad(fetchPayoutAccounts, [], { onFocus: true, fallback: "Couldn't load your accounts." });
  const accounts = load.data?.accounts ?? [];
  const accountsIn = (code: string | null) => accounts.filter(({ currency }) => currency.toUpperCase() === code);

  const held: readonly string[] = useAppSelector(selectWallets).map(({ currency }) => currency);
  const asked = paramText(useLocalSearchParams().currency);
  const active = useAppSelector(selectActiveWalletCurrency) ?? '';
  const [currency, setCurrency] = useState<string | null>(null);
  if (currency === null && held.length > 0) {
    const candidates = [asked, active, ...accounts.map((account) => account.currency), ...held];
    setCurrency(candidates.map((code) => code.toUpperCase()).find((code) => held.includes(code)) ?? '');
  }

  function changeList(change: (list: readonly PayoutAccount[]) => PayoutAccount[]): void {
    load.setData((data) => ({ accounts: change(data.accounts) }));
    void load.reload();
  }

  /** Shows what the service holds after a lost answer. */
  async function lookAgain(): Promise<readonly PayoutAccount[]> {
    const { data } = await fetchPayoutAccounts(token);
    load.setData(() => data);
    return data.accounts;
  }

  const makeDefault = useAction(
    async (chosen: PayoutAccount) => {
      await setPreferredPayoutAccount(chosen.id, token);
      const marked = (account: PayoutAccount) =>
        account.currency === chosen.currency ? { ...account, preferred: account.id === chosen.id } : account;
      changeList((list) => list.map(marked));
    },
    {
      fallback: 'Try again in a moment.',
      recheck: async ({ id }) => (await lookAgain()).some((account) => account.id === id && account.preferred === true),
      onFailure: (failure, text) => Alert.alert(isRefusal(failure) ? 'Couldn’t update' : 'Default account', text),
    },
  );

  return {
    load,
    held,
    currency,
    setCurrency,
    shown: accountsIn(currency),
    accountsIn,
    makeDefault: makeDefault.run,
    remove: async ({ id }: PayoutAccount) => {
      // An account that is not found is gone already, as on the second try after a lost answer.
      await deletePayoutAccount(id, token).catch(
        (failure: ApiFailure) => failure.http_status === 404 || Promise.reject(failure),
      );
      changeList((list) => list.filter((account) => account.id !== id));
    },
    isGone: async ({ id }: PayoutAccount) => (await lookAgain()).every((account) => account.id !== id),
  };
}
