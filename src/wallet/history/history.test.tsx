import { screen } from '@testing-library/react-native';

import { deferred } from '@/core/testing/deferred';
import { type FakeRequest, noAnswer } from '@/core/testing/fakeService';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';

import { TransactionDetailScreen } from './TransactionDetailScreen';
import { useTransactionHistory } from './useTransactionHistory';

const LIST = 'GET /v1/user/transactions';
const DETAIL = 'GET /v1/user/transactions/t1';

const page = (name: string, count: number) => ({
  records: Array.from({ length: count }, (_, index) => ({ _id: `${name}-${index}`, amount: 100 })),
});

test('a full page allows another, a short one ends the list, and a page of an old filter is dropped', async () => {
  const secondPage = deferred();
  const answer = ({ query }: FakeRequest) => {
    if (query.currency === 'GHS') return page('cedis', 29);
    return query.page === '1' ? page('all', 30) : secondPage.promise;
  };
  const { result, after } = await renderScreenHook(useTransactionHistory, { routes: { [LIST]: answer } });
  expect(result.current.list.hasMore).toBe(true);
  await after(result.current.list.loadMore);
  await after(() => result.current.setFilter('GHS'));
  await after(() => secondPage.resolve(page('late', 30)));
  expect([result.current.list.rows.length, result.current.list.hasMore]).toEqual([29, false]);
});

test('a detail is "not found" only when the service says so, and is loaded again on return', async () => {
  const app = await renderScreen(<TransactionDetailScreen />, {
    params: { transactionId: 't1' },
    routes: { [DETAIL]: () => Promise.reject(noAnswer()) },
  });
  expect(screen.getByText("Couldn't load this transaction.")).toBeTruthy();
  expect(screen.queryByText('Transaction not found')).toBeNull();

  async function returnTo(answer: object) {
    app.service.routes[DETAIL] = answer;
    await app.blur();
    await app.focus();
  }
  await returnTo({ transaction: { type: 'ADJUSTMENT', amount: -500, currency: 'NGN' } });
  expect(screen.getByText('-₦5.00')).toBeTruthy();
  await returnTo({ transaction: null });
  expect(screen.getByText('Transaction not found')).toBeTruthy();
});
