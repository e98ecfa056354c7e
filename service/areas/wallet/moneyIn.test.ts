/*
 * Tests the ways money enters a wallet, through the HTTP API of a service that runs inside the
 * test process. One service is shared by the tests and reset to its seed before each, so exact
 * balances can be expected. `player` signs somebody in and wraps the calls the tests repeat. Time
 * passes by moving the service's clock, and the control routes decide how a payment ends.
 */
import * as v from 'valibot';

import { depositStart } from '../../../src/wallet/depositTypes';
import { transactionDetail, transactionsPage } from '../../../src/wallet/transactionTypes';
import { namedPlayer } from '../../core/players';
import { startService, type TestClient } from '../../testing/client';

/**
 * The refused `opay` start below keeps this path but changes what stands before it, so the path
 * alone is not enough.
 */
const RETURN = 'brevanto://user/wallet/deposit-return';
/**
 * The names stay the same in each attempt, which leaves the identity number to decide the outcome.
 */
const BVN = { identity_type: 'bvn', consent: true, first_name: 'Ada', middle_name: '', last_name: 'Obi' };

let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
beforeEach(() => service.control('POST', '/reset'));
afterAll(() => service.close());

const forward = (seconds: number) => service.control('POST', '/clock', { forward_seconds: seconds });

async function player(name = 'ada') {
  // The session must outlive the clock jumps made with it. 1e6 seconds are about 11.5 days, while
  // the longest fixed wait here, 31 minutes and then 73 hours, takes 264660 seconds.
  const { authorization } = await service.session(`${name}@brevanto.test`, { access_seconds: 1e6 });
  const call = (method: string, path: string, body?: unknown) =>
    service.api(method, `/v1${path}`, body, { authorization });
  // Gives the raw answer so that refusals can be examined. `start` parses the same answer with the
  // app's own schema and so fails the test if the two drift apart.
  const tryStart = (fields: object = {}) =>
    call('POST', '/payments/deposit/start', {
      amount: 1000.1,
      currency: 'NGN',
      rail: 'bank_transfer',
      redirect_url: RETURN,
      ...fields,
    });
  return {
    authorization,
    call,
    tryStart,
    start: async (fields?: object) => v.parse(depositStart, (await tryStart(fields)).at('data')),
    status: async (reference: string) => (await call('GET', `/payments/deposit/${reference}/status`)).at('data'),
    wallet: async (field: string) => (await call('GET', '/user/wallets')).at(`data.wallets.0.${field}`),
    history: async (query: string) =>
      v.parse(transactionsPage, (await call('GET', `/user/transactions?${query}`)).at('data')).records,
    detail: async (id: unknown) =>
      v.parse(transactionDetail, (await call('GET', `/user/transactions/${id}`)).at('data')),
  };
}

test('a transfer is credited once, after some seconds, and only then confirmed', async () => {
  const ada = await player();
  const socket = await service.connect(ada.authorization);
  const { tx_ref } = await ada.start();
  const verify = async () => (await ada.call('POST', '/payments/deposit/verify', { tx_ref })).status;
  // Before the clock moves, the transfer is still unpaid: verifying conflicts and the seeded
  // balance is untouched.
  expect([await verify(), await ada.wallet('balance')]).toEqual([409, 1_250_000]);

  // The listener must be in place before the clock moves, or the event could pass unheard.
  const heard = new Promise((resolve) => socket.once('wallet:credited', resolve));
  await forward(15);
  expect(await heard).toEqual({ tx_ref, amount: 100_010 });
  socket.close();
  // Neither a second credit nor a late failure may touch a deposit that is already settled.
  for (const outcome of ['credit', 'fail']) await service.control('POST', '/deposits/settle', { outcome });
  await forward(3600);
  // 1000.1 in major units is 100010 in minor ones, and 1250000 + 100010 = 1350010. A double credit
  // would show here.
  expect([await verify(), await ada.wallet('balance')]).toEqual([200, 1_350_010]);

  const [row] = await ada.history('type=DEPOSIT&limit=1');
  expect((await ada.detail(row?._id)).timeline.map(({ state }) => state)).toEqual(['done', 'done', 'done']);
  const kofi = await player('kofi');
  expect((await kofi.detail(row?._id)).transaction).toBeNull();
  expect((await kofi.call('POST', '/payments/deposit/verify', { tx_ref })).status).toBe(404);
});

test('an unpaid deposit expires; a reported one is watched for three days', async () => {
  const ada = await player();
  await service.control('POST', '/deposits/plan', { outcome: 'wait' });
  const { tx_ref } = await ada.start();
  await forward(31 * 60);
  expect(await ada.status(tx_ref)).toMatchObject({ status: 'expired', watching: false });
  // Reporting the payment reopens a deposit that has already expired.
  await ada.call('POST', `/payments/deposit/${tx_ref}/watch`, { bank: '', paid_at: '' });
  expect(await ada.status(tx_ref)).toMatchObject({ status: 'pending', watching: true });
  // 73 hours is one more than the three days of watching, so the deposit expires again.
  await forward(73 * 3600);
  expect(await ada.status(tx_ref)).toMatchObject({ status: 'expired', watching: false });
});

test('the payment fee comes on top, and the wallet gets the amount', async () => {
  const kofi = await player('kofi');
  // The payer is asked for 10150, yet the balance below grows by 10000 only, from 25000 to 35000.
  expect(await kofi.start({ currency: 'GHS', amount: 100 })).toMatchObject({
    amount_minor: 10_000,
    payer_amount_minor: 10_150,
  });
  await forward(15);
  expect(await kofi.wallet('balance')).toBe(35_000);
});

// Each case overrides part of the default start, and the second value names the field that must
// carry the error. 99.99 has legal decimals and fails for its size, while 100.005 fails for its
// third decimal.
test.each([
  [{ amount: 99.99 }, 'amount'],
  [{ amount: 100.005 }, 'amount'],
  [{ currency: 'GHS' }, 'currency'],
  [{ rail: 'mobile_money' }, 'rail'],
  [{ rail: 'static_account' }, 'rail'],
  [{ rail: 'ussd', ussd_bank_code: '1' }, 'ussd_bank_code'],
  [{ rail: 'opay', redirect_url: 'https://elsewhere.test/user/wallet/deposit-return' }, 'redirect_url'],
])('a start with %j is refused', async (fields, field) => {
  expect((await (await player()).tryStart(fields)).at('errors')).toHaveProperty(field);
});

test('a player without a date of birth is sent to give one', async () => {
  const ada = await player();
  // Changes the player directly in the running service's world; the reset before the next test
  // undoes it.
  namedPlayer(service.inside, 'ada@brevanto.test').user.date_of_birth = '';
  expect((await ada.tryStart()).at('errors.needs_date_of_birth')).toBe(true);
});

test('a matching BVN opens one account number and locks the legal name', async () => {
  const ada = await player();
  const create = (identity_value: string) => ada.call('POST', '/payments/static-account', { ...BVN, identity_value });
  const isLocked = async () => (await ada.call('GET', '/me')).at('data.legal_name_locked');
  // A refused identity must leave the legal name open to correction.
  expect([(await create('22212340000')).status, await isLocked()]).toEqual([422, false]);

  const account = (await create('22212345678')).at('data.account');
  // Asking again with the same identity gives the same account, not a second number.
  expect([(await create('22212345678')).at('data.account'), await isLocked()]).toEqual([account, true]);
  await service.control('POST', '/deposits/transfer', { email: 'ada@brevanto.test', amount: 70_000 });
  expect((await ada.call('GET', '/payments/static-account')).at('data.account.last_credit_minor')).toBe(70_000);
  expect(await ada.wallet('balance')).toBe(1_320_000);
});

test('a permanent account number stays open to a transfer that takes its time', async () => {
  const ada = await player();
  // The `static_account` rail is refused to a player without such an account, as the table above
  // shows, so it is opened first.
  await ada.call('POST', '/payments/static-account', { ...BVN, identity_value: '22212345678' });
  await service.control('POST', '/deposits/plan', { outcome: 'wait' });
  const { tx_ref, expires_at } = await ada.start({ rail: 'static_account' });
  // The same 31 minutes that expire an ordinary transfer leave this one pending, and it carries no
  // expiry time.
  await forward(31 * 60);
  expect(expires_at).toBeUndefined();
  expect(await ada.status(tx_ref)).toMatchObject({ status: 'pending' });
});

test('the seeded past has every status, and open withdrawals stand beside the balance', async () => {
  const sade = await player('sade');
  const rows = await sade.history('limit=200');
  expect(new Set(rows.map(({ status }) => status)).size).toBe(10);
  // Pages count from 1, so page 2 with a limit of 5 is rows 5 to 9 of the full list.
  expect(await sade.history('limit=5&page=2')).toEqual(rows.slice(5, 10));
  expect(await sade.history('currency=GHS')).toEqual([]);
  expect([await sade.wallet('on_its_way'), await sade.wallet('on_hold')]).toEqual([300_000, 100_000]);
});

test('a bonus is taken back after the date on the wallet', async () => {
  const expiresAt = Date.parse(String(await (await player()).wallet('bonus_expires_at')));
  expect(expiresAt).toBeGreaterThan(Date.now());
  // One day beyond the expiry leaves room for the bonus to be taken back. The player signs in
  // again afterwards, since the jump may outlast the first session.
  await forward((expiresAt - Date.now()) / 1000 + 86_400);
  expect(await (await player()).wallet('bonus_balance')).toBe(0);
});
