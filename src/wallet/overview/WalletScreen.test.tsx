/*
 * Renders the whole wallet screen against a fake service and checks what the player sees and which
 * requests go out. Each test calls `open`, which supplies default routes and a user that the test
 * can override, and then acts through roles and labels. The preferences are replaced by a map in
 * memory that outlasts a single render, so a test can unmount the screen and open it again.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';

import type { AuthUser } from '@/core/auth/authSlice';
import { setEdgeCountry } from '@/core/auth/detectCountry';
import { type FakeRequest, type FakeRoutes, noAnswer } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { WalletScreen } from './WalletScreen';

jest.mock('@/core/device/preferences', () => {
  // Created inside the factory because Jest hoists the mock above the imports, where variables of
  // this file do not exist yet.
  const stored = new Map<string, string>();
  return {
    getPreference: async (key: string) => stored.get(key) ?? null,
    setPreference: async (key: string, text: string) => void stored.set(key, text),
  };
});

const WALLETS = 'GET /v1/user/wallets';
const RECENT = 'GET /v1/user/transactions';

/**
 * Amounts are in minor units: the balance shows as ₦12,500.00, the bonus as ₦50.00 and the pending
 * money as ₦500.00.
 */
const naira = {
  currency: 'NGN',
  wallet_type: 'LOCAL',
  balance: 1_250_000,
  bonus_balance: 5000,
  pending_balance: 50_000,
};
const cedis = { currency: 'GHS', wallet_type: 'GLOBAL', balance: 50 };
/**
 * The spaces around the first name are deliberate input: the legal name test expects "Ada Obi".
 */
const ada: AuthUser = {
  id: 'ada',
  country_code: 'NG',
  first_name: ' Ada ',
  last_name: 'Obi',
  legal_name_locked: false,
};

/**
 * The id carries the currency, so the rows of two wallets never share one. The 700 shows as
 * "+₦7.00" in the naira wallet.
 */
const recent = ({ query }: FakeRequest) => ({
  records: [{ _id: `a/${query.currency}`, type: 'DEPOSIT', amount: 700 }],
});
/**
 * A function, so that the rejected promise comes into being when the request is made and not when
 * the file loads.
 */
const offline = () => Promise.reject(noAnswer());

/**
 * The caller's routes are spread last and so replace the defaults of the same name.
 */
async function open(routes: FakeRoutes = {}, user = ada) {
  const app = await renderScreen(<WalletScreen />, {
    user,
    routes: {
      'GET /v1/app/monetization': {},
      'GET /v1/feature-flags': { flags: {} },
      [WALLETS]: { wallets: [naira, cedis] },
      [RECENT]: recent,
      ...routes,
    },
  });
  await app.pass();
  // Every card has its own eye and buttons, so a name can match several; the first is pressed. No
  // match at all throws and fails the test.
  const press = (name: string) =>
    app.after(() => screen.getAllByRole('button', { name }).slice(0, 1).map(fireEvent.press));
  return { ...app, press };
}

// Puts the country back before each test, since the traveller test changes it.
beforeEach(() => setEdgeCountry('NG'));

test("a card's buttons act on its own currency, and one eye hides every amount", async () => {
  const app = await open();
  expect(screen.getByText('₦500.00')).toBeTruthy();
  await app.press('Hide balance');
  // One pattern for each amount: the naira balance, the cedi balance, the bonus and the pending
  // money.
  expect(screen.queryByText(/12,500|0\.50|50\.00|500\.00/)).toBeNull();
  await app.after(() =>
    fireEvent.press(within(screen.getByLabelText('GHS wallet')).getByRole('button', { name: 'Withdraw' })),
  );
  expect(app.location()).toBe('/user/wallet/withdraw?currency=GHS');
});

test('the card that comes to rest becomes the active wallet, and the rows follow it', async () => {
  const app = await open();
  // Far beyond the last card, so the carousel has to clamp it to the last wallet, GHS.
  const rest = { nativeEvent: { contentOffset: { x: 9000 } } };
  await app.after(() => fireEvent(screen.getByTestId('wallet-carousel'), 'momentumScrollEnd', rest));
  // Comparing the whole list also proves that the change was sent just once.
  expect(app.service.sent('PATCH /v1/user/wallets/active').map(({ body }) => body)).toEqual([{ currency: 'GHS' }]);
  expect(screen.queryByText('+₦7.00')).toBeNull();

  // Rows that were seen before stand in for a failed load, without a banner.
  app.service.routes[RECENT] = offline;
  await app.after(() => fireEvent.press(screen.getByRole('tab', { name: /^NGN wallet/ })));
  expect([screen.queryByText('+₦7.00'), screen.queryByText('Retry')]).toEqual([expect.anything(), null]);
});

test.each([
  ['the wallets are unreachable', WALLETS, offline],
  ['a balance is malformed', WALLETS, { wallets: [{ ...naira, balance: 'lots' }] }],
  ['the rows are unreachable', RECENT, offline],
])('when %s there is Retry, and no empty text or false amount', async (_, route, answer) => {
  const app = await open({ [route]: answer });
  expect(screen.queryByText(/No transactions yet|No wallets yet|NaN|₦0\.00/)).toBeNull();
  // Mends both routes whichever of them failed, so one Retry must bring back the wallets and the
  // rows alike.
  Object.assign(app.service.routes, { [WALLETS]: { wallets: [naira] }, [RECENT]: recent });
  await app.press('Retry');
  expect(screen.getByText('+₦7.00')).toBeTruthy();
});

test('a social player is asked about the legal name until they say it is correct', async () => {
  const social = { id: 'ada', loginProvider: 'Google' };
  const app = await open({ 'GET /v1/me': ada }, social);
  expect(screen.getByText('Ada Obi')).toBeTruthy();
  await app.press("It's correct");
  app.unmount();
  // A fresh render for the same player: the answer given before the unmount must still count.
  await open({ 'GET /v1/me': ada }, social);
  expect(screen.queryByText('Is your name right for withdrawals?')).toBeNull();
});

test('a traveller is offered the local wallet, with its currency picked', async () => {
  setEdgeCountry('GH');
  const app = await open({ [WALLETS]: { wallets: [naira] } });
  expect(screen.getByText("Looks like you're in Ghana")).toBeTruthy();
  await app.press('Add GHS');
  expect(screen.getByRole('radio', { name: /GHS/ })).toBeChecked();
  expect(screen.queryByText("Looks like you're in Ghana")).toBeNull();
});

test('paused withdrawals and the money-out lock take their buttons away', async () => {
  await open({ 'GET /v1/feature-flags': { flags: { withdrawals_enabled: false }, money_out_locked: true } });
  expect(screen.queryByRole('button', { name: /Withdraw|Payouts/ })).toBeNull();
  // One notice for each of the two wallet cards.
  expect(screen.getAllByText(/^Withdrawals are paused right now/)).toHaveLength(2);
});
