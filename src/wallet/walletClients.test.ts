/*
 * Drives the gift, payment and transaction clients through the real `httpClient` with only its
 * adapter replaced, so addresses, answer checks and errors are made by the code under test. Each
 * test puts a body in `answer`, and the adapter returns it and notes the requested path in `urls`.
 */
import { httpClient } from '@/core/api/httpClient';

import { fetchUsableGifts, searchGiftRecipients } from './giftsApi';
import { createStaticAccount, getDepositStatus, quoteWithdrawal, requestWithdrawal, startDeposit } from './paymentsApi';
import { fetchTransactions } from './transactionsApi';

const { adapter } = httpClient.defaults;
/**
 * Not reset between tests, so each test sets its own before it calls a client.
 */
let answer: unknown;
let urls: string[];

beforeEach(() => {
  urls = [];
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  httpClient.defaults.adapter = async (config) => {
    // Cuts everything up to the first `/v1`, so the expected lists don't depend on the host.
    urls.push(String(config.url).replace(/^.*?\/v1/, ''));
    // The status is 200 even for a refusal, which is told by `success: false` in the body alone.
    return { data: answer, status: 200, statusText: 'OK', headers: {}, config };
  };
});
afterAll(() => {
  httpClient.defaults.adapter = adapter;
});

const answerWith = (data: unknown) => (answer = { success: true, data });
const withdrawal = { amount: 5, currency: 'NGN', payout_account_id: 'a', stepup_token: 's' };
const started = { tx_ref: 'D1', rail: 'ussd', currency: 'NGN', amount_minor: 500, payer_amount_minor: 500 };
const start = () => startDeposit({ amount: 5, currency: 'NGN', rail: 'ussd', redirect_url: 'x' }, 't');
const names = { first_name: 'Ada', middle_name: '', last_name: 'Obi' };

test('queries keep their order and leave out what is empty; references are encoded', async () => {
  answerWith({ status: 'pending' });
  // Page 0 counts as empty and leaves no query at all.
  await fetchTransactions('t', { page: 0 });
  await fetchTransactions('t', { limit: 30, page: 2, status: 'FAILED' });
  // An unencoded slash would split the reference into two path segments.
  await getDepositStatus('a/b c', 't', true);
  expect(urls).toEqual([
    '/user/transactions',
    '/user/transactions?status=FAILED&page=2&limit=30',
    '/payments/deposit/a%2Fb%20c/status?check=1',
  ]);
});

test('the other forms of an answer reach callers as the usual one', async () => {
  // The records arrive as an object with b before a, and the list must keep that order instead of
  // sorting by id.
  const [a, b] = ['a', 'b'].map((_id) => ({ _id, amount: 100 }));
  answerWith({ records: { b, a } });
  expect((await fetchTransactions('t')).data.records).toEqual([b, a]);
  answerWith({ player: { username: 'kofi' } });
  expect((await searchGiftRecipients('@kof', 't')).data.players).toEqual([{ username: 'kofi' }]);
  // An instruction of an unknown kind is still usable as `other`, whereas a known kind without its
  // code fails in the table below.
  answerWith({ ...started, instruction: { kind: 'voucher' } });
  expect((await start()).data.instruction).toEqual({ kind: 'other' });
  answerWith({});
  await expect(requestWithdrawal(withdrawal, 't')).resolves.toMatchObject({ data: {} });
});

// The service reported success here but its body can't be read, so money may have moved. Callers
// must not take such a failure for a refusal.
test.each([
  ['a row with a bad amount', { records: [{ _id: 'a', amount: 'lots' }] }, () => fetchTransactions('t')],
  ['a row without its amount', { records: [{ _id: 'a' }] }, () => fetchTransactions('t')],
  ['an instruction without its code', { ...started, instruction: { kind: 'ussd' } }, start],
  ['a quote without its total', { currency: 'NGN', amount: 500 }, () => quoteWithdrawal(withdrawal, 't')],
  ['a receipt that is no record', 'ok', () => requestWithdrawal(withdrawal, 't')],
  [
    'a created account that is missing',
    { available: false },
    () => createStaticAccount({ identity_type: 'bvn', identity_value: '1', consent: true, ...names }, 't'),
  ],
])('%s is a failure whose outcome is unknown', async (_, data, call) => {
  answerWith(data);
  await expect(call()).rejects.toMatchObject({ outcome: 'unknown' });
});

test('the flags of a refused payment stand at the top level, and only a true one counts', async () => {
  // The text 'true' is not the boolean, so `needs_date_of_birth` comes out false, and the absent
  // `kyc_status` comes out null.
  answer = { success: false, errors: { kyc_required: true, kyc_cap_minor: 5000, needs_date_of_birth: 'true' } };
  await expect(requestWithdrawal(withdrawal, 't')).rejects.toMatchObject({
    outcome: 'refused',
    kyc_required: true,
    kyc_status: null,
    kyc_cap_minor: 5000,
    needs_date_of_birth: false,
  });
});

test('usable gifts are not asked for a free entry, and a failure offers none', async () => {
  answerWith({ gifts: 'none' });
  expect(await fetchUsableGifts('NGN', 0, 't')).toEqual([]);
  expect(await fetchUsableGifts('NGN', 500.9, 't')).toEqual([]);
  // One request for two calls: price 0 was answered without asking, and 500.9 went out as 500.
  expect(urls).toEqual(['/gifts/usable?currency=NGN&price=500']);
});
