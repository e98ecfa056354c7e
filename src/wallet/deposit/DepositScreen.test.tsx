/*
 * Drives the whole deposit screen against a fake service, from the amount through the rails to the
 * result. The tests start with `open`, whose default routes they override at once or exchange
 * later through `app.service.routes`. They move time with `app.pass`, hold answers back with
 * `deferred` and deliver credits with `app.receive`, and so put checks, starts and credits into
 * the order that each case needs.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { tickClock } from '@/core/device/clock';
import { setWallets } from '@/core/money/walletSlice';
import { deferred } from '@/core/testing/deferred';
import { type FakeRequest, type FakeRoutes, noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';
import * as inAppBrowser from '@/platform/inAppBrowser';

import { DepositScreen } from './DepositScreen';

const OPTIONS = 'GET /v1/payments/deposit/options';
const START = 'POST /v1/payments/deposit/start';
const STATUS = 'GET /v1/payments/deposit/D1/status';

/**
 * Neither wallet is in USD, the currency that `open` puts into the link, so the screen has to
 * choose another.
 */
const wallets = setWallets([
  { currency: 'NGN', wallet_type: 'LOCAL', balance: 0 },
  { currency: 'GHS', wallet_type: 'GLOBAL', balance: 0 },
]);

/**
 * Answers for whichever currency was asked. 'crypto' plays the rail that the app doesn't know, and
 * 150 basis points are the 1.5% that the first test expects to read.
 */
const options = ({ query }: FakeRequest) => ({
  currency: query.currency,
  limits: { min_minor: 10_000, max_minor: 0 },
  rails: [{ rail: 'crypto' }, { rail: 'bank_transfer', customer_fee_bps: 150 }, { rail: 'ussd' }],
  ussd_banks: [{ code: '1', name: 'Alpha' }],
});

/**
 * The amounts belong together: 150,075 minor units are 1,500.75, and 1.5% of them is 2,251.125,
 * which rounded up to 2,252 gives the payer's 152,327. The window closes 60 seconds after the
 * call, so a new start gets a new window.
 */
const started = (instruction: object = { kind: 'account', account_number: '7700000001', bank_name: 'Alpha' }) => ({
  tx_ref: 'D1',
  rail: 'bank_transfer',
  currency: 'NGN',
  amount_minor: 150_075,
  payer_amount_minor: 152_327,
  expires_at: new Date(Date.now() + 60_000).toISOString(),
  instruction,
});

async function open(routes: FakeRoutes = {}) {
  const app = await renderScreen(<DepositScreen />, {
    params: { currency: 'USD', amount: '1,500.759' },
    actions: [wallets],
    routes: {
      'GET /v1/app/monetization': {},
      [OPTIONS]: options,
      // Wrapped in a function, because `started` itself would take the request for its
      // instruction.
      [START]: () => started(),
      [STATUS]: { status: 'pending' },
      ...routes,
    },
  });
  // Looks for each button only after the press before it has settled, so one call can walk through
  // several steps.
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names) await app.after(() => fireEvent.press(screen.getByRole('button', { name })));
  };
  return { ...app, press, pay: () => press('Continue', /Bank transfer/) };
}

test("a link's amount is cut to two decimals, its foreign currency replaced, and an unknown rail skipped", async () => {
  const app = await open();
  await app.press('Continue');
  expect(screen.getByText(/A 1\.5% payment fee applies\.$/)).toBeTruthy();
  await app.press(/Bank transfer/);
  // 1,500.759 is cut to 1500.75; rounding would have sent 1500.76. NGN has taken the place of the
  // link's USD.
  expect(app.service.sent(START).map(({ body }) => body)).toEqual([
    { amount: 1500.75, currency: 'NGN', rail: 'bank_transfer', redirect_url: expect.stringMatching(/deposit-return$/) },
  ]);
});

test('options that fail to load offer Retry, and another currency forgets the chosen bank', async () => {
  const app = await open({ [OPTIONS]: () => Promise.reject(noAnswer()) });
  await app.press('Continue');
  // Exchanged only after the first load has failed, so that Retry is what brings the rails.
  app.service.routes[OPTIONS] = options;
  await app.press('Retry', /USSD/);
  await app.after(() => fireEvent.press(screen.getByRole('radio', { name: 'Alpha' })));
  await app.press('Close');
  expect(screen.getByText('Alpha · tap to change')).toBeTruthy();
  await app.press('Back', 'GHS', 'Continue');
  expect(screen.queryByText('Alpha · tap to change')).toBeNull();
});

test('a refused start returns to the rails, or asks for the date of birth, on its own screen, and keeps the amount', async () => {
  const app = await open({ [START]: () => Promise.reject(refusal('Deposits are paused right now.')) });
  await app.pay();
  expect(screen.getByText('Deposits are paused right now.')).toBeTruthy();

  // The answer is held back until the screen has lost focus. The demand for a date of birth then
  // arrives while the player is elsewhere, and must wait for the return before it navigates.
  const answer = deferred<object>();
  app.service.routes[START] = () => answer.promise;
  await app.press(/Bank transfer/);
  await app.blur();
  await app.after(() => answer.reject(refusal('No.', { errors: { needs_date_of_birth: true } })));
  expect(app.location()).toBe('/elsewhere');
  await app.focus();
  expect(decodeURIComponent(app.location())).toContain('next=/user/wallet/deposit?currency=NGN&amount=1500.75');
});

test.each([
  ['https://pay/page', 1],
  ['intent://pay/page', 0],
])('the payment page %s opens %d times', async (url, times) => {
  // Replaced by a stub, so the test can count the calls without opening a page. Only the https
  // address may reach it.
  const browser = jest.spyOn(inAppBrowser, 'openInAppBrowser').mockResolvedValue();
  const app = await open({ [START]: () => started({ kind: 'redirect', url }) });
  await app.pay();
  await app.press('Continue');
  expect(browser).toHaveBeenCalledTimes(times);
  browser.mockRestore();
});

test('the credit happens once, and a late "pending" changes nothing', async () => {
  // Keeps the first status check unanswered, so that its "pending" can arrive after the credit.
  const late = deferred();
  const app = await open({ [STATUS]: () => late.promise });
  await app.pay();
  await app.pass(3000);
  // A credit for another reference must leave this deposit waiting.
  await app.receive('wallet:credited', { tx_ref: 'another', amount: 1 });
  expect(screen.getByText('Waiting for your transfer…')).toBeTruthy();

  await app.receive('wallet:credited', { tx_ref: 'D1', amount: 0 });
  await app.after(() => late.resolve({ status: 'pending' }));
  // The same credit a second time must not load the wallets again, which the count at the end
  // proves.
  await app.receive('wallet:credited', { tx_ref: 'D1', amount: 0 });
  expect(screen.getByText('Money received')).toBeTruthy();
  expect(screen.queryByText('7700000001')).toBeNull();

  await app.pass(10_000);
  // The event said 0, so the sum shown has to come from the deposit itself.
  expect(screen.getByText('₦1,500.75 has been added to your NGN wallet.')).toBeTruthy();
  // One check and one load of the wallets: the credit ended the polling, and neither the late
  // answer nor the repeated credit caused more.
  expect([app.service.sent(STATUS).length, app.service.sent('GET /v1/user/wallets').length]).toEqual([1, 1]);
});

test('a result that came while the player was elsewhere is shown until it was read, and then a new deposit', async () => {
  const app = await open({ [STATUS]: { status: 'pending' } });
  await app.pay();
  await app.blur();
  await app.receive('wallet:credited', { tx_ref: 'D1', amount: 0 });
  // Time spent elsewhere doesn't count as reading, and neither does the return below that is left
  // at once. The result therefore still shows on the next visit.
  await app.pass(10_000);
  await app.focus();
  await app.blur();
  await app.pass(10_000);
  await app.focus();
  expect(screen.getByText('Deposit successful')).toBeTruthy();
  // One second in view is enough to count as read, so the following return begins a new deposit.
  await app.pass(1000);
  await app.blur();
  await app.focus();
  expect(screen.getByText('Amount to deposit')).toBeTruthy();
});

test('after the window the details never come back, and polling goes on more slowly', async () => {
  const watched = { status: 'pending', watching: true };
  const app = await open({ 'POST /v1/payments/deposit/D1/watch': watched });
  await app.pay();
  app.service.routes[STATUS] = { status: 'expired' };
  // One second more than the 60 that `started` grants.
  await app.pass(61_000);
  await app.after(tickClock);
  expect(screen.getByText('This payment window has closed')).toBeTruthy();

  app.service.routes[STATUS] = watched;
  await app.press("I've paid but I don't see it", 'Watch for my transfer');
  expect(screen.getByText('Waiting for your transfer…')).toBeTruthy();
  // Counted first, so that only the checks of the next 30 seconds are compared.
  const checks = app.service.sent(STATUS).length;
  await app.pass(30_000);
  expect(screen.getByText(/watching for it for the next 72 hours/)).toBeTruthy();
  expect(screen.queryByText(/7700000001|Open for|Share these details/)).toBeNull();
  // Three checks in 30 seconds are one every 10, whereas the other tests expect their first check
  // within 3.
  expect(app.service.sent(STATUS).length - checks).toBe(3);
});

test('a failed deposit no longer says where to pay', async () => {
  const app = await open({ [STATUS]: { status: 'failed' } });
  await app.pay();
  expect(screen.getByText('7700000001')).toBeTruthy();
  // The details stay until the first check reports the failure.
  await app.pass(3000);
  expect(screen.getByText("This payment didn't go through")).toBeTruthy();
  expect(screen.queryByText('7700000001')).toBeNull();
  await app.press('Get new payment details');
  expect(screen.getByText('7700000001')).toBeTruthy();
});

test('money that arrives while new payment details load ends the deposit', async () => {
  // Two answers are held back at once, that of a status check and that of the new start, to let
  // the credit overtake the details.
  const check = deferred<object>();
  const details = deferred<object>();
  const app = await open({ [STATUS]: { status: 'expired' } });
  await app.pay();
  await app.pass(3000);
  // Exchanged after the first check said "expired", so the next check is already under way when
  // new details are asked for.
  Object.assign(app.service.routes, { [STATUS]: () => check.promise, [START]: () => details.promise });
  await app.pass(3000);
  await app.press('Get new payment details');
  await app.after(() => check.resolve({ status: 'credited' }));
  await app.pass(1000);
  // The details arrive after the credit and must not set the finished deposit back to waiting.
  await app.after(() => details.resolve(started()));
  expect(screen.getByText('₦1,500.75 has been added to your NGN wallet.')).toBeTruthy();
});

test('a QR code that comes as bare base64 is shown as a picture', async () => {
  const app = await open({ [START]: () => started({ kind: 'qr', qr_image: 'AAAA' }) });
  await app.pay();
  // The picture needs a data address, so the screen has to put the prefix before the bare text.
  expect(JSON.stringify(screen.getByLabelText('OPay payment QR code').props.source)).toContain(
    'data:image/png;base64,AAAA',
  );
});

test('a way to pay that is newer than this version points to no details', async () => {
  // With an unknown kind of instruction, the other texts must not refer to details that aren't on
  // the screen.
  const app = await open({ [START]: () => started({ kind: 'newer' }) });
  await app.pay();
  expect(screen.getByText(/can't show how to pay/)).toBeTruthy();
  expect(screen.queryByText(/details shown here/)).toBeNull();
});
