/*
 * Tests withdrawals and gifts, mostly by comparing ledger balances before and after. Requests go
 * through the HTTP API, while balances, step-up tokens and some gift moves are reached directly in
 * the service's world. Each test starts from the seed, where both players used here hold `START`
 * in cash. Withdrawals are planned to wait where a test needs to steer their ending itself.
 */
import { DAY_MS } from '../../../src/core/time/durations';
import { balanceOf, credit } from '../../core/ledger';
import { namedPlayer } from '../../core/players';
import { startService, type TestClient } from '../../testing/client';
import { grantStepUp } from '../security/stepUp';
import { giveGift, payEntryWithGift, returnEntryToGift } from './gifts/gifts';
import { accountsOf } from './payouts/payoutAccounts';

const SADE = 'sade@brevanto.test';
const START = 1_250_000;

let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
beforeEach(() => service.control('POST', '/reset'));
afterAll(() => service.close());

const player = (email = SADE) => namedPlayer(service.inside, email);
/**
 * Read from the ledger itself, so a wrong figure in an API answer cannot hide a wrong move.
 */
const cash = (email = SADE) => balanceOf(service.inside, `cash:${player(email).user.id}`, 'NGN');

async function post(path: string, body: object, email = SADE) {
  return service.api('POST', path, body, { authorization: (await service.session(email)).authorization });
}

function withdraw(amount: number, id: string, { accountIndex = 0, email = SADE, token = '' } = {}) {
  // The account is always looked up among Sade's, even when `email` names somebody else. That is
  // how the case of another player's account comes about.
  const targetId = accountsOf(service.inside, player())[accountIndex]?.id;
  // The token is granted for this exact amount, currency and account. The ledger's side counts in
  // minor units, so 2000 becomes 200000.
  const action = { purpose: 'stepup-withdrawal', amount: amount * 100, currency: 'NGN', targetId } as const;
  const stepup_token = token || grantStepUp(service.inside, player(email), action);
  const body = { amount, currency: 'NGN', payout_account_id: targetId, stepup_token, client_request_id: id };
  return post('/v1/payments/withdrawal/request', body, email);
}

test('a refused id is judged afresh, and an accepted one moves nothing again whatever its token', async () => {
  expect((await withdraw(2000, 'w-1', { token: 'made up' })).status).toBe(403);
  const first = await withdraw(2000, 'w-1');
  // The repeated id is recognised before its token matters: a useless token still gets the first
  // answer. Cash falls once, by 200000 and a fee of 1000.
  expect((await withdraw(2000, 'w-1', { token: 'spent' })).body).toEqual(first.body);
  expect(cash()).toBe(START - 201_000);
});

// 12500 in major units is 1250000, exactly `START`, so only the fee makes that withdrawal too
// large.
test.each([
  ['an account under review', 2000, { accountIndex: 1 }],
  ['a rejected account', 2000, { accountIndex: 2 }],
  ["another player's account", 2000, { email: 'ada@brevanto.test' }],
  ['less than the minimum', 999, {}],
  ['the whole balance, which leaves nothing for the fee', 12_500, {}],
])('nothing is withdrawn for %s', async (_, amount, options) => {
  expect((await withdraw(amount, 'w-1', options)).at('success')).toBe(false);
  expect([cash(), cash('ada@brevanto.test')]).toEqual([START, START]);
});

test.each([
  ['completed', START - 201_000],
  ['returned', START],
  ['released', START],
])('a withdrawal on hold that ends %s is settled once', async (outcome, balance) => {
  await service.control('POST', '/withdrawals/plan', { outcome: 'wait' });
  await withdraw(2000, 'w-1');
  // The last `returned` arrives after the withdrawal has ended and must change nothing, or a
  // completed one would be paid back as well.
  for (const step of ['on_hold', outcome, 'returned']) {
    await service.control('POST', '/withdrawals/settle', { email: SADE, outcome: step });
  }
  expect(cash()).toBe(balance);
});

test('winnings leave before unplayed deposits, and above the cap only a verified player withdraws', async () => {
  const facts = { playerId: player().user.id, currency: 'NGN', description: '' } as const;
  await service.control('POST', '/withdrawals/plan', { outcome: 'wait', unplayed_fee: true });
  const unplayedOf = async (amount: number) =>
    Number((await post('/v1/payments/withdrawal/quote', { amount, currency: 'NGN' })).at('data.unplayed_part'));
  // Enough is deposited to cover 60000 in major units, which is 6000000 in minor ones.
  credit(service.inside, { ...facts, type: 'DEPOSIT', amount: 10_000_000 }, 'outside', 'cash');
  const before = await unplayedOf(60_000);
  credit(service.inside, { ...facts, type: 'TOURNAMENT_WIN', amount: 300_000 }, 'house', 'cash');
  // The win of 300000 is counted as leaving first, so the unplayed part of the same withdrawal
  // shrinks by just that much.
  expect(await unplayedOf(60_000)).toBe(before - 300_000);

  // 6000000 is above the cap of 5000000. The same request id passes once the player is verified,
  // since a refusal does not use it up.
  expect((await withdraw(60_000, 'w-1')).body).toMatchObject({ kyc_required: true, kyc_cap_minor: 5_000_000 });
  player().kycStatus = 'APPROVED';
  expect((await withdraw(60_000, 'w-1')).status).toBe(200);
});

test('a gift that paid for a cancelled group is a gift again, and what is left of it returns when it expires', async () => {
  const [senderId, playerId] = [player().user.id, player('ada@brevanto.test').user.id];
  const gift = giveGift(service.inside, { senderId, receiverId: playerId, currency: 'NGN', amount: 50_000 });
  const entry = {
    giftId: gift.id,
    playerId,
    tournamentId: 't',
    groupId: 'g',
    pool: 'pool:g',
    currency: 'NGN',
    price: 20_000,
  } as const;
  // Only the receiver can pay with the gift, not the one who gave it.
  expect(() => payEntryWithGift(service.inside, { ...entry, playerId: senderId })).toThrow();
  payEntryWithGift(service.inside, entry);
  // The gift of 50000 had left Sade's cash. The entry uses 20000 and the remaining 30000 comes
  // straight back to her.
  expect(cash()).toBe(START - 20_000);
  expect((await post(`/v1/gifts/${gift.id}/cancel`, {})).status).toBe(409);

  returnEntryToGift(service.inside, entry);
  // Sade is the sender, and declining is not hers to do, so for her the gift is not found.
  expect((await post(`/v1/gifts/${gift.id}/decline`, {})).status).toBe(404);
  // After the refund the gift holds 20000 again. Its expiry sends that home too, which restores
  // Sade's cash to `START`.
  await service.control('POST', '/clock', { forward_seconds: (7 * DAY_MS) / 1000 });
  expect([gift.fate.status, balanceOf(service.inside, `held:${gift.id}`, 'NGN'), cash()]).toEqual([
    'RETURNED',
    0,
    START,
  ]);
});
