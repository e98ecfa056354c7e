import { useEffect, useEffectEvent, useRef } from 'react';

import { rowsOf } from '@/core/api/schemas';
import type { Wallet } from '@/core/money/walletSlice';
import { useLoad } from '@/kit/data/useLoad';
import { toRecentRow, transactionListRow } from '@/wallet/history/transactionRows';
import { fetchTransactions } from '@/wallet/transactionsApi';

const TX_CACHE_KEY = (currency: string) => `wallet:recent:${currency}`;

const RECENT_ROWS = 6;

/** The newest rows of the active wallet, from the cache first. A failure is silent while there are rows to show. */
export function useRecentActivity(wallet: Wallet | null) {
  const currency = wallet?.currency ?? '';
  const load = useLoad(
    async (token) => {
      const { records } = (await fetchTransactions(token, { currency, limit: RECENT_ROWS })).data;
      return { data: records.map((tx) => toRecentRow(tx, currency)) };
    },
    [currency],
    {
      enabled: wallet !== null,
      cache: { key: TX_CACHE_KEY(currency), schema: rowsOf(transactionListRow) },
      fallback: "Couldn't load transactions.",
    },
  );
  useOnMoneyMoved(wallet, load.reload);

  const rows = load.data ?? [];
  const error = rows.length > 0 ? null : load.error;
  return { ...load, rows, error, status: error ? 'failed' : load.status };
}

/** Other screens move money and reload the wallets. The rows must not go on contradicting the balance above them. */
function useOnMoneyMoved(wallet: Wallet | null, onMoved: () => unknown): void {
  const currency = wallet?.currency;
  const amounts = [wallet?.balance, wallet?.bonus_balance, wallet?.on_its_way, wallet?.on_hold].join();
  const seen = useRef({ currency, amounts });
  const moved = useEffectEvent(onMoved);
  useEffect(() => {
    if (seen.current.currency === currency && seen.current.amounts !== amounts) moved();
    seen.current = { currency, amounts };
  }, [currency, amounts]);
}
