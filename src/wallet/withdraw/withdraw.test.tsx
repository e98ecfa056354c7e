import { fireEvent, screen } from '@testing-library/react-native';

import { resetAuth } from '@/core/auth/authSlice';
import { fetchWallets, setWallets } from '@/core/money/walletSlice';
import { useFeatureFlags } from '@/core/settings/featureFlags';
import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';
import { isForeground } from '@/platform/appState';
import { integrityProblem } from '@/platform/integrity';

import { liveStateOfRow, useWithdrawalLive } from './useWithdrawalLive';
import { withdrawalFigures } from './withdrawalFigures';
import { WithdrawScreen } from './WithdrawScreen';

jest.mock('@/platform/integrity');
jest.mock('@/platform/appState', () => ({ isForeground: jest.fn(() => true), subscribeForeground: () => () => {} }));

const REQUEST = 'POST /v1/payments/withdrawal/request';
const QUOTE = 'POST /v1/payments/withdrawal/quote';
const ACCOUNTS = 'GET /v1/payouts/accounts';
const UPDATED = 'wallet:withdrawal-updated';
const WALLET = { currency: 'NGN', wallet_type: 'LOCAL', balance: 1_000_000 } as const;
const HISTORY = 'GET /v1/user/transactions';
const BANK = { id: 'bank', currency: 'NGN', bank_name: 'Iroko', bank_account_number: '0123456789' };

let players = 0;

/** The app, too, replaces every screen during maintenance. */
const ScreenOutsideMaintenance = () => (useFeatureFlags().maintenance.active ? null : <WithdrawScreen />);

/** Each time as another player, who has nothing in doubt yet. */
async function open(routes: FakeRoutes) {
  players += 1;
  const app = await renderScreen(<ScreenOutsideMaintenance />, {
    user: { id: `player-${players}`, pin_set: 'Yes' },
    actions: [setWallets([WALLET])],
    routes: {
      'GET /v1/app/monetization': {},
      [ACCOUNTS]: { accounts: [{ ...BANK, id: 'checked', preferred: true, review_status: 'pending' }, BANK] },
      'POST /v1/me/stepup': { stepup_token: 'once' },
      ...routes,
    },
  });
  // The sheet on top comes last.
  const press = (name: string) =>
    app.after(() =>
      screen
        .getAllByRole('button', { name })
        .slice(-1)
        .forEach((button) => fireEvent.press(button)),
    );
  async function confirm() {
    await press('Confirm');
    fireEvent.changeText(screen.getByLabelText('Transaction PIN'), '2580');
    await press('Confirm');
  }
  async function withdraw(chip = '₦1,000') {
    await press(chip);
    await press('Review withdrawal');
    await confirm();
  }
  const ids = () => app.service.sent(REQUEST).map(({ body }) => Object(body).client_request_id as string);
  return { ...app, press, confirm, withdraw, ids };
}

test('an unknown outcome never reads as failed and keeps its id, also through a later refusal; another amount gets another', async () => {
  const replies = [noAnswer(), refusal('Too many tries.', {}, 429), refusal('Not this much.')];
  const app = await open({ [REQUEST]: () => (replies.length ? Promise.reject(replies.shift()) : 'accepted') });
  for (const [chip, title] of [
    ['₦1,000', "We couldn't confirm your withdrawal"],
    ['₦1,000', "We couldn't confirm your withdrawal"],
    ['₦5,000', 'Withdrawal failed'],
    // A malformed receipt.
    ['₦5,000', "We couldn't confirm your withdrawal"],
  ] as const) {
    await app.withdraw(chip);
    expect(screen.getByText(title)).toBeTruthy();
    expect(screen.queryByText(/^Couldn't process/)).toBeNull();
    await app.press('Try again');
  }
  const ids = app.ids();
  expect(ids.map((id) => ids.indexOf(id))).toEqual([0, 0, 2, 3]);
  expect(app.service.sent(REQUEST)[0]?.body).toMatchObject({
    amount: 1000,
    payout_account_id: 'bank',
    stepup_token: 'once',
  });
});

test('the identity prompt waits for its screen and returns to the confirmation, whose retry has the same id; a receipt without a reference is a success', async () => {
  const answer = deferred<object>();
  const replies = [answer.promise];
  const app = await open({ [REQUEST]: () => replies.shift() ?? { status: 'INSUFFICIENT_FLOAT' } });
  await app.withdraw();
  await app.blur();
  await app.after(() =>
    answer.reject(refusal('Verify.', { errors: { kyc_required: true, kyc_cap_minor: 5_000_000 } }, 200)),
  );
  expect(screen.queryByText(/limited to/)).toBeNull();
  await app.focus();
  expect(screen.getByText(/limited to ₦50,000 until/)).toBeTruthy();
  await app.press('Not now');
  await app.pass(1000);
  await app.confirm();
  expect(screen.getByText('We have your request for ₦1,000.00 to Iroko ****6789.')).toBeTruthy();
  expect(app.ids()).toEqual([app.ids()[0], app.ids()[0]]);
});

test('an event that outruns the answer is not missed', async () => {
  const answer = deferred<object>();
  const app = await open({ [REQUEST]: () => answer.promise });
  await app.withdraw();
  await app.receive(UPDATED, { reference: 'WD-1', state: 'returned' });
  await app.after(() => answer.resolve({ reference: 'WD-1' }));
  expect(screen.getByText('Your money is back in your balance')).toBeTruthy();
});

test.each([
  ['PROCESSING', 'You made this withdrawal earlier', /: it is being sent. Nothing more was sent now.$/],
  ['COMPLETED', 'You made this withdrawal earlier', /: it has been sent to your account. Nothing more was sent now.$/],
  ['REFUNDED', 'You made this withdrawal earlier', /: it did not go through, and the money is back/],
  [null, 'Withdrawn once', /was made once, not twice/],
])('a repeat of one that is %s never reads as a new withdrawal; the next one is new', async (status, title, text) => {
  const replies = [noAnswer()];
  const row = { payment_reference: 'WD-1', amount: 100_000, status };
  const app = await open({
    [REQUEST]: () => (replies.length ? Promise.reject(replies.shift()) : { reference: 'WD-1' }),
    [HISTORY]: () => (status ? { records: [row] } : Promise.reject(noAnswer())),
  });
  await app.withdraw();
  await app.press('Try again');
  await app.withdraw();
  expect(screen.getByText(title)).toBeTruthy();
  expect(screen.getByText(text)).toBeTruthy();

  const again = screen.queryByRole('button', { name: 'Withdraw again' });
  expect(again !== null).toBe(status === 'REFUNDED');
  if (!again) return;
  await app.press('Withdraw again');
  await app.withdraw();
  const [first, second, third] = app.ids();
  expect([second === first, third === first]).toEqual([true, false]);
});

type App = Awaited<ReturnType<typeof open>>;

async function passMaintenance({ receive }: App): Promise<void> {
  for (const active of [true, false]) await receive('platform:maintenance-changed', { maintenance: { active } });
}

test.each([
  ['was seen', true, (app: App) => app.pass(1000), true],
  ['the player left at once', true, async () => {}, true],
  ['came while the app was in the background', false, (app: App) => app.pass(1000), false],
  [
    'the end of the session took away at once',
    true,
    (app: App) => app.after(() => app.store.dispatch(resetAuth())),
    false,
  ],
  ['maintenance took away at once', true, passMaintenance, false],
])('after a success that %s', async (_, isFront, endScreen, isNew) => {
  jest.mocked(isForeground).mockReturnValue(isFront);
  const app = await open({ [REQUEST]: { reference: 'WD-1' } });
  await app.withdraw();
  await endScreen(app);
  app.unmount();
  players -= 1;
  const next = await open({});
  await next.press('₦1,000');
  await next.press('Review withdrawal');
  expect(screen.queryByText(/^We couldn't confirm your last try/) === null).toBe(isNew);
  jest.mocked(isForeground).mockReturnValue(true);
});

test('the same amount to another account is another withdrawal', async () => {
  const app = await open({
    [ACCOUNTS]: { accounts: [BANK, { ...BANK, id: 'other', bank_name: 'Baobab' }] },
    [REQUEST]: () => Promise.reject(noAnswer()),
  });
  await app.withdraw();
  await app.press('Try again');
  await app.press('Iroko');
  await app.press('Baobab');
  await app.withdraw();
  const [first, second] = app.ids();
  expect(second).not.toBe(first);
});

test('an account that vanishes during the review is not replaced by another one', async () => {
  const other = { ...BANK, id: 'other', bank_name: 'Baobab' };
  const app = await open({ [ACCOUNTS]: { accounts: [BANK, other] } });
  await app.press('₦1,000');
  await app.press('Review withdrawal');
  app.service.routes[ACCOUNTS] = { accounts: [other] };
  await app.blur();
  await app.focus();
  await app.confirm();
  expect(screen.getByText('Pick a payout account to continue.')).toBeTruthy();
  expect(app.ids()).toEqual([]);
});

test('a total that changes with the balance while the PIN is typed is not paid, and can be confirmed anew', async () => {
  let total_debit = 101_000;
  const app = await open({ [QUOTE]: () => ({ total_debit }), [REQUEST]: { reference: 'WD-1' } });
  await app.press('₦1,000');
  await app.press('Review withdrawal');
  await app.press('Confirm');
  total_debit = 105_000;
  await app.after(() => app.store.dispatch(setWallets([{ ...WALLET, balance: 900_000 }])));
  fireEvent.changeText(screen.getByLabelText('Transaction PIN'), '2580');
  await app.press('Confirm');
  expect(screen.getByText('The total is now ₦1,050.00. Nothing was sent.')).toBeTruthy();
  expect(app.ids()).toEqual([]);
  await app.press('Review withdrawal');
  await app.confirm();
  expect(app.ids()).toHaveLength(1);
});

test('a modified phone sends no request', async () => {
  jest.mocked(integrityProblem).mockResolvedValueOnce('This phone is modified.');
  const app = await open({});
  await app.withdraw();
  expect(screen.getByText('This phone is modified.')).toBeTruthy();
  expect(app.ids()).toEqual([]);
});

test('accounts that fail to load are not "no account", and they load again on return', async () => {
  const app = await open({ [ACCOUNTS]: () => Promise.reject(refusal('Not now.')) });
  expect(screen.queryByText('Add a payout account')).toBeNull();
  app.service.routes[ACCOUNTS] = { accounts: [BANK] };
  await app.blur();
  await app.focus();
  expect(screen.getByText('Iroko')).toBeTruthy();
});

test('a slow wallet load from before a withdrawal does not bring the old balance back', async () => {
  const slow = deferred<object>();
  const replies = [slow.promise, { wallets: [{ ...WALLET, balance: 900_000 }] }];
  const app = await open({ 'GET /v1/user/wallets': () => replies.shift(), [REQUEST]: { reference: 'WD-1' } });
  await app.after(() => void app.store.dispatch(fetchWallets()));
  await app.withdraw();
  await app.after(() => slow.resolve({ wallets: [WALLET] }));
  expect(app.store.getState().wallet.activeWallet?.balance).toBe(900_000);
});

test('polling finds what no event told, keeps the words of an event, and stops at a final state', async () => {
  const row = { payment_reference: 'WD-1', amount: 200_000, status: 'PROCESSING', withdrawal_stage: 'on_hold' };
  const app = await renderScreenHook(() => useWithdrawalLive('WD-1', 'token', true), {
    routes: { 'GET /v1/user/transactions': () => ({ records: [row] }) },
  });
  await app.receive(UPDATED, { reference: 'WD-1', state: 'on_hold', title: 'Held' });
  await app.pass(3000);
  expect(app.result.current).toEqual({ state: 'on_hold', title: 'Held' });
  row.status = 'COMPLETED';
  await app.receive('connect');
  expect(app.result.current).toEqual({ state: 'completed' });
  await app.pass(60_000);
  expect(app.service.requests).toHaveLength(2);
});

test.each([
  ['FAILED', 'released', 'released'],
  ['FAILED', 'on_hold', 'returned'],
  ['INSUFFICIENT_FLOAT', 'on_hold', 'on_hold'],
  ['INSUFFICIENT_FLOAT', null, 'queued'],
  ['PENDING', null, null],
])('a row that is %s at the stage %s is %s', (status, withdrawal_stage, state) => {
  expect(liveStateOfRow({ status, withdrawal_stage })).toBe(state);
});

describe('the figures of ₦100.70 with a fee of 1.5 %', () => {
  const config = { withdrawal_fee: { NGN: { percentage_bps: 150 } } };
  const quote = {
    currency: 'NGN',
    amount: 10_070,
    withdrawal_fee: 151,
    unplayed_fee: 49,
    unplayed_part: 980,
    total_fee: 200,
    total_debit: 10_270,
  };
  test.each([
    [10_221, undefined, null],
    [10_220, undefined, 'You need ₦102.21 for this (₦100.70 + ₦1.51 fee) and you have ₦102.20.'],
    [10_221, quote, 'You need ₦102.70 for this (₦100.70 + ₦2.00 fee) and you have ₦102.21.'],
    [10_221, { ...quote, amount: 1007 }, null],
    [
      10_221,
      { unplayed_fee: 49, unplayed_part: 980, total_debit: 10_270 },
      'You need ₦102.70 for this (₦100.70 + ₦2.00 fee) and you have ₦102.21.',
    ],
  ])('balance %d, case %#', (balance, received, hint) => {
    const facts = { amount: 10_070, currency: 'NGN', corridorId: null, config, balance, quote: received };
    expect(withdrawalFigures(facts).limitHint).toBe(hint);
  });
});
