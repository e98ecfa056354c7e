import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { messageOf } from '@/core/api/messageOf';
import { selectAuthToken } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { paramText } from '@/core/links/paramText';
import { selectActiveWalletCurrency, selectWallets } from '@/core/money/walletSlice';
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

  function makeDefault(chosen: PayoutAccount): void {
    const hasLeft = watchSession();
    const marked = (account: PayoutAccount) =>
      account.currency === chosen.currency ? { ...account, preferred: account.id === chosen.id } : account;
    setPreferredPayoutAccount(chosen.id, token).then(
      () => changeList((list) => list.map(marked)),
      (failure) => hasLeft() || Alert.alert('Couldn’t update', messageOf(failure) ?? 'Try again in a moment.'),
    );
  }

  async function remove({ id }: PayoutAccount): Promise<void> {
    // An account that is not found is gone already, as on the second try after a lost answer.
    await deletePayoutAccount(id, token).catch(
      (failure: ApiFailure) => failure.http_status === 404 || Promise.reject(failure),
    );
    changeList((list) => list.filter((account) => account.id !== id));
  }

  return { load, held, currency, setCurrency, shown: accountsIn(currency), accountsIn, makeDefault, remove };
}
