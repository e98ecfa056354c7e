import { fireEvent, screen } from '@testing-library/react-native';

import { setWallets } from '@/core/money/walletSlice';
import { deferred } from '@/core/testing/deferred';
import { type FakeRequest, loseAnswer, noAnswer, rawReply } from '@/core/testing/fakeService';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';
import { aTournament } from '@/tournaments/testRecords';

import { GiftsScreen } from './GiftsScreen';
import { giftStatusLine } from './giftTexts';
import { SendGiftScreen } from './SendGiftScreen';
import { useRecipientSearch } from './useRecipientSearch';
import { useSendGift } from './useSendGift';

jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

test.each([
  [
    { status: 'USED', used_entry_price: 150_000, change_returned: 50_000 },
    'Played · ₦1,500 entry · ₦500 went back to the sender',
  ],
  [{ status: 'USED' }, 'Played'],
  [{ status: 'RETURNED', returned_amount: 200_000 }, 'Not used in time · ₦2,000 came back to you'],
  [{ status: 'RETURNED', return_reason: 'declined', direction: 'received' }, 'Declined · returned to the sender'],
])('%j reads "%s"', (fields, line) => {
  expect(giftStatusLine({ id: 'g', direction: 'sent', amount: 200_000, currency: 'NGN', ...fields })).toBe(line);
});

test.each([
  [750, 'NGN', 1000, 'Quick · ₦7.50 entry'],
  [750, 'GHS', 500, undefined],
  [5000, 'NGN', 500, 'Quick · ₦50 entry'],
])(
  'an entry price of %d %s starts with a gift of %d, and a link words nothing',
  async (entry_price, currency, expected, label) => {
    const routes = {
      'GET /v1/gifts': { can_send: true, config: { currency: 'NGN', amounts: [500, 1000, 2000] } },
      'GET /v1/tournaments/quick': { tournament: aTournament({ name: 'Quick', entry_price, currency }) },
    };
    const actions = [setWallets([{ currency: 'NGN', wallet_type: 'LOCAL', balance: expected }])];
    const params = { for_tournament_id: 'quick', amount: '2000', label: 'For your account check. Send ₦5,000 to …' };
    const app = await renderScreenHook(useSendGift, { routes, actions, params });
    expect(app.result.current).toMatchObject({ amount: expected, shortBalance: null, label });
  },
);

test('the search waits for three letters and a pause, and drops the answer to an older text', async () => {
  const older = deferred<object>();
  const lookup = ({ body }: FakeRequest) => (Object(body).query === '@tun' ? older.promise : { players: [] });
  const app = await renderScreenHook(useRecipientSearch, { routes: { 'POST /v1/gifts/lookup': lookup } });
  for (const text of ['@tu', '@tun', '@tunx']) {
    await app.after(() => app.result.current.edit(text));
    await app.pass(450);
  }
  await app.after(() => older.resolve({ players: [{ username: 'tunde' }] }));
  expect(app.service.requests).toHaveLength(2);
  expect(app.result.current).toMatchObject({ matches: [], error: "We couldn't find that player." });
});

test.each([
  ['decline', 'received', ['Decline', 'Send it back'], 'declined', 'Declined · returned to the sender'],
  ['cancel', 'sent', ['Cancel gift', 'Cancel gift'], 'cancelled', 'Cancelled · ₦500 came back to you'],
])(
  'a %s whose answer is lost does not read as failed, and the list shows what became of the gift',
  async (change, direction, presses, return_reason, outcome) => {
    const gift = { id: 'g', direction, status: 'AVAILABLE', amount: 50_000, currency: 'NGN' };
    const app = await renderScreen(<GiftsScreen />, { routes: { 'GET /v1/gifts': { [direction]: [gift] } } });
    loseAnswer(app.service.routes, `POST /v1/gifts/g/${change}`, {
      'GET /v1/gifts': { [direction]: [{ ...gift, status: 'RETURNED', return_reason }] },
    });
    for (const name of presses)
      await app.after(() =>
        screen
          .getAllByRole('button', { name })
          .slice(0, 1)
          .forEach((button) => fireEvent.press(button)),
      );
    await app.pass(1000);
    expect(screen.getByText(/^We couldn't confirm that/)).toBeTruthy();
    expect(screen.getByText(outcome)).toBeTruthy();
  },
);

test.each([
  ['an unconfirmed gift keeps its key, and the player is told', 'tunde', noAnswer(), true],
  ['a refused gift gets a new key', 'kofi', rawReply(400, { success: false, message: 'Not today.' }), false],
])('when the screen is opened again, %s', async (_, username, failure, isRepeat) => {
  const routes = {
    'GET /v1/gifts': { can_send: true, config: { currency: 'NGN', amounts: [500] } },
    'POST /v1/gifts': () => Promise.reject(failure),
  };
  async function sendOnNewScreen() {
    const { result, after, service, unmount } = await renderScreenHook(useSendGift, { routes });
    await after(() => result.current.search.choose({ username }));
    await after(result.current.confirm);
    await after(() => result.current.stepUp.onVerified('once'));
    unmount();
    return { body: service.sent('POST /v1/gifts')[0]?.body, isRepeat: result.current.repeatsUnconfirmed };
  }
  const first = await sendOnNewScreen();
  expect(first).toMatchObject({ body: { idempotency_key: expect.any(String) }, isRepeat: false });
  const second = await sendOnNewScreen();
  expect(second.isRepeat).toBe(isRepeat);
  expect(JSON.stringify(second.body) === JSON.stringify(first.body)).toBe(isRepeat);
});

test('a repeat that finds its first gift declined says so, and only then sends a new one', async () => {
  const gift = { id: 'g', direction: 'sent', amount: 50_000, currency: 'NGN', reference: 'GF-1' };
  const overview = { can_send: true, config: { currency: 'NGN', amounts: [50_000] }, sent: [] as object[] };
  const replies = [noAnswer()];
  const app = await renderScreen(<SendGiftScreen />, {
    user: { id: 'zainab', pin_set: 'Yes' },
    routes: {
      'GET /v1/gifts': overview,
      'POST /v1/gifts/lookup': { players: [{ username: 'tunde' }] },
      'POST /v1/me/stepup': { stepup_token: 'once' },
      'POST /v1/gifts': () => (replies.length ? Promise.reject(replies.shift()) : { gift }),
    },
  });
  const press = (name: string) =>
    app.after(() =>
      screen
        .getAllByRole('button', { name })
        .slice(-1)
        .forEach((button) => fireEvent.press(button)),
    );
  async function send() {
    await press('Send ₦500 to @tunde');
    fireEvent.changeText(screen.getByLabelText('Transaction PIN'), '2580');
    await press('Confirm');
  }
  fireEvent.changeText(screen.getByLabelText("Friend's username or email"), 'tunde');
  await app.pass(450);
  await press('Choose @tunde');
  await send();
  overview.sent = [{ ...gift, status: 'RETURNED', return_reason: 'declined' }];
  await send();
  expect(screen.queryByText('Gift sent')).toBeNull();
  expect(screen.getByText(/^₦500 to @tunde: Declined · ₦500 came back to you\./)).toBeTruthy();

  await press('Send it again');
  gift.reference = 'GF-2';
  await send();
  expect(screen.getByText('Gift sent')).toBeTruthy();
  const keys = app.service.sent('POST /v1/gifts').map(({ body }) => Object(body).idempotency_key as string);
  expect(keys.map((key) => keys.indexOf(key))).toEqual([0, 0, 2]);
});
