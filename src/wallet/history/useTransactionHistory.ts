import { useState } from 'react';

import { usePagedList } from '@/kit/data/usePagedList';
import { fetchTransactions } from '@/wallet/transactionsApi';

import { toHistoryRow } from './transactionRows';

export const ALL_CURRENCIES = 'ALL';

const PAGE_SIZE = 30;

export function useTransactionHistory() {
  const [filter, setFilter] = useState(ALL_CURRENCIES);
  const list = usePagedList((page, token) => loadPage(filter, page, token), [filter], {
    first: 1,
    keyOf: (row) => row.id,
    onFocus: true,
    fallback: "Couldn't load transactions.",
  });
  return { filter, setFilter, list };
}

/** The service sends no total, so only a short page says that it was the last. */
async function loadPage(filter: string, page: number, token: string) {
  const currency = filter === ALL_CURRENCIES ? undefined : filter;
  const { records } = (await fetchTransactions(token, { currency, page, limit: PAGE_SIZE })).data;
  return { rows: records.map(toHistoryRow), next: records.length >= PAGE_SIZE ? page + 1 : null };
}
