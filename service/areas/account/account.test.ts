/*
 * Exercises the account routes over HTTP against one running service and reads its world directly
 * where a response would not show enough. The control routes stage what a player cannot do, such
 * as setting a review outcome, filling a game or jumping the clock. Time is part of nearly every
 * rule here, so most tests act, move the clock forward and then check what has changed. The world
 * is reset before each test, and two tests reset it again to a fixed Monday.
 */
import { namedPlayer } from '../../core/players';
import { startService, type TestClient } from '../../testing/client';
import { grantStepUp } from '../security/stepUp';

const ADA = 'ada@brevanto.test';
const KOFI = 'kofi@brevanto.test';
/** She is in no game and has no withdrawal. */
const NNEKA = 'nneka@brevanto.test';
/**
 * Holds both proofs that a closure asks for. The closure test also spreads it into a login, which
 * needs the password.
 */
const PROOFS = { password: 'Brevanto-demo-1', pin: '2580', reason: '' };
const TICKET = { category: 'wallet', subject: 'Missing deposit', body: 'It has not arrived.', screenshots: [] };
const DEPOSIT = {
  amount: 500,
  currency: 'NGN',
  rail: 'bank_transfer',
  redirect_url: 'brevanto://user/wallet/deposit-return',
};
/**
 * In seconds, because the clock control takes seconds, while the service itself counts in
 * milliseconds.
 */
const DAY = 86_400;

let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
// All tests share the one service, so without the reset a closed account or a used-up correction
// would carry over into the next test.
beforeEach(async () => {
  await service.control('POST', '/reset');
  await service.control('POST', '/rivals', { joining: false });
});
afterAll(() => service.close());

const forward = (seconds: number) => service.control('POST', '/clock', { forward_seconds: seconds });

/** Each call has a fresh session, so that it outlives a jump of the clock. */
const as = (email: string) => async (method: string, path: string, body?: object) =>
  service.api(method, path, body, { authorization: (await service.session(email)).authorization });
/**
 * The three callers can be made before the service has started, because each looks up `service`
 * only when it is called.
 */
const [ada, kofi, nneka] = [as(ADA), as(KOFI), as(NNEKA)];

/**
 * Puts a file straight into the service's store, without an upload request, and returns the
 * address it would have. The player's id is the middle part of the key, which is how a file is
 * tied to its owner.
 */
function upload(email: string, folder: string): string {
  const key = `${folder}/${namedPlayer(service.inside, email).user.id}/photo.jpg`;
  service.inside.world.files.set(key, { type: 'image/jpeg', bytes: Buffer.from('x') });
  return `${service.address}/uploads/${key}`;
}

/**
 * Front and selfie share one picture. The default is evaluated at each call, so a second
 * submission stores the file again, and the liveness challenge is fetched anew each time too.
 */
async function submitIdentity(url = upload(ADA, 'kyc')) {
  return ada('POST', '/v1/kyc/submit', {
    documents: { id_front: { url }, id_back: null, selfie: { url } },
    document_metadata: {
      id_type: 'passport',
      id_country: 'NG',
      id_number: null,
      full_name: 'Ada Obi',
      date_of_birth: '1990-04-10',
    },
    liveness: (await ada('GET', '/v1/kyc/liveness/challenge')).at('data.challenge'),
  });
}

// The number is given with a 0 after the country code and comes back without it. The rest of the
// test uses that form.
test('a code verifies only the number that it was sent for, and a changed number is unverified again', async () => {
  const phone = (await ada('POST', '/v1/me/phone/request-otp', { phone: '+23408031112222' })).text('data.phone');
  expect(phone).toBe('+2348031112222');
  const otp = (await service.control('GET', `/code?email=${ADA}`)).text('code');
  // The code is right but the number is another one, so the error is on the phone field.
  expect((await ada('POST', '/v1/me/phone/verify', { phone: '+2348039999999', otp })).at('errors.phone')).toBeDefined();
  // Verifying twice gives 200 both times, so a repeat after a lost answer does no harm.
  const verify = async () => (await ada('POST', '/v1/me/phone/verify', { phone, otp })).status;
  expect([await verify(), await verify()]).toEqual([200, 200]);
  // The number now belongs to another player, so a code for it is refused.
  expect((await kofi('POST', '/v1/me/phone/request-otp', { phone })).at('errors.phone')).toBeDefined();

  // The same number in its longer form counts as unchanged and stays verified. Only the really
  // different number below loses the mark.
  expect((await ada('PATCH', '/v1/me', { phone: '+23408031112222' })).at('data.is_phone_verified')).toBe('Yes');
  expect((await ada('PATCH', '/v1/me', { phone: '+2348030000001' })).at('data.is_phone_verified')).toBe('No');
});

test('a date of birth is corrected once, and sending the same date again is no correction', async () => {
  const statuses = [];
  // The step to 1996-04-12 uses up the one correction. Its repeat still passes, and 1997-04-12
  // would be a second correction, so it gets 422.
  for (const date_of_birth of ['1995-04-12', '1995-04-12', '1996-04-12', '1996-04-12', '1997-04-12']) {
    statuses.push((await nneka('POST', '/v1/me/date-of-birth', { date_of_birth })).status);
  }
  expect(statuses).toEqual([200, 200, 200, 200, 422]);
});

test("an identity is rejected, then approved, which locks the name; another player's photos are refused", async () => {
  // The photo's key carries the other player's id, which is what gets it refused.
  expect((await submitIdentity(upload(KOFI, 'kyc'))).status).toBe(422);
  await submitIdentity();
  // The outcome is set for the submission that is waiting, and shows once 60 seconds have passed.
  await service.control('POST', '/kyc/review', { email: ADA, outcome: 'reject', reason: 'Blurred.' });
  await forward(60);
  expect((await ada('GET', '/v1/kyc/status')).at('data')).toMatchObject({
    kyc_status: 'REJECTED',
    kyc_rejected_reason: 'Blurred.',
  });

  // A rejected player may submit again. No outcome is set this time, and the check ends in
  // approval.
  expect((await submitIdentity()).at('data.kyc_status')).toBe('PENDING');
  await forward(60);
  expect((await ada('GET', '/v1/kyc/status')).at('data.kyc_status')).toBe('APPROVED');
  expect((await ada('PATCH', '/v1/me', { last_name: 'Other' })).status).toBe(422);
});

describe('closure', () => {
  test('needs both proofs, and waits for a running game and an open withdrawal', async () => {
    expect((await ada('POST', '/v1/me/deletion', { ...PROOFS, password: 'no' })).at('errors.password')).toBeDefined();
    expect((await ada('POST', '/v1/me/deletion', { ...PROOFS, pin: '0000' })).at('errors.pin')).toBeDefined();
    // Only the game is staged here. The open withdrawal is already in the world after a reset, and
    // the blockers come in the order in which closure.ts lists them.
    await service.control('POST', '/groups', { slug: '2048', emails: ['sade@brevanto.test'] });
    const refused = await as('sade@brevanto.test')('POST', '/v1/me/deletion', PROOFS);
    expect(refused.at('errors.blockers')).toMatchObject([{ code: 'running_game' }, { code: 'open_withdrawal' }]);
  });

  test('stops deposits, starts its 30 days over after a change of mind, and then erases the person', async () => {
    // Taken before the closure, because the erasure overwrites this same object, and the last line
    // checks what is left in it.
    const player = namedPlayer(service.inside, NNEKA);
    await nneka('POST', '/v1/me/deletion', PROOFS);
    const deposit = await nneka('POST', '/v1/payments/deposit/start', DEPOSIT);
    expect(deposit.text('message')).toMatch(/being closed/);
    await forward(DAY);
    expect((await nneka('DELETE', '/v1/me/deletion', {})).at('data.status')).toBe('');
    await nneka('POST', '/v1/me/deletion', PROOFS);
    // This is 30.5 days after the first request but 29.5 after the second. The half day that is
    // left rounds up to 1, and a wait that had kept the first date would already be over.
    await forward(29.5 * DAY);
    expect((await nneka('GET', '/v1/me/deletion')).at('data')).toMatchObject({ status: 'PENDING', days_remaining: 1 });

    // Passes the second date by half a day. The login then fails, and neither name nor number is
    // left in the player's record.
    await forward(DAY);
    expect((await service.api('POST', '/v1/auth/login/email', { email: NNEKA, ...PROOFS })).status).toBe(401);
    expect(JSON.stringify(player)).not.toMatch(/nneka|Ibe|8030000020/i);
  });
});

test('Go Elite binds for 14 days', async () => {
  await ada('POST', '/v1/elite/opt-in', { understood: true });
  await forward(13 * DAY);
  // Opting in again on day 13 must not start the wait over: leaving is refused on that day and
  // works on day 14, not on day 27.
  await ada('POST', '/v1/elite/opt-in', { understood: true });
  expect((await ada('POST', '/v1/elite/opt-out')).status).toBe(409);
  await forward(DAY);
  expect((await ada('POST', '/v1/elite/opt-out')).at('data.elite')).toBe(false);
});

test('Elite games earn the weekly reward, and a win is posted only while it is shared', async () => {
  // A Monday noon in Lagos. Five games of two hours each end at 22:00 the same day, so all of them
  // count for one week.
  await service.control('POST', '/reset', { now: '2027-03-01T11:00:00Z' });
  await service.control('POST', '/rivals', { joining: false });
  await ada('POST', '/v1/elite/opt-in', { understood: true });
  const emails = [ADA, 'sade@brevanto.test'];
  // Sharing is on for the second game alone, so five wins leave one message in the community. Five
  // games are also just enough for the weekly reward.
  for (const on of [false, true, false, false, false]) {
    await ada('POST', '/v1/me/share-wins', { on });
    const id = (await service.control('POST', '/groups', { slug: '2048', emails })).text('id');
    for (const email of emails)
      await service.control('POST', `/groups/${id}/score`, { email, score: email === ADA ? 900_000 : 1 });
    // Lets the game come to its result before the next round changes the sharing switch.
    await forward(2 * 3600);
  }
  const community = service.inside.world.messaging.conversations.get('community-ng');
  expect(community?.thread.messages.filter(({ text }) => text.includes('@ada_plays won'))).toHaveLength(1);
  // Crosses exactly one Monday midnight. The new week has no games yet, and the past one paid
  // 50,000 plus 25,000 for a win.
  await forward(7 * DAY);
  expect((await ada('GET', '/v1/elite/me')).at('data.weekly')).toMatchObject({
    games: 0,
    last_week: { amount: 75_000 },
  });
});

test("the export holds the player's own records and no secret, once a week, and its link expires", async () => {
  const url = (await ada('POST', '/v1/me/data-export')).text('data.url');
  // The file has not been fetched yet, so asking again gives the same link instead of a refusal.
  expect((await ada('POST', '/v1/me/data-export')).text('data.url')).toBe(url);
  const text = await (await fetch(url)).text();
  expect(text).toContain('Practice mode, every lunch break');
  expect(text).not.toContain(namedPlayer(service.inside, ADA).passwordHash);
  expect(text).not.toContain(KOFI);
  // The fetch above marked the file as downloaded, so this request falls under the weekly wait.
  expect((await ada('POST', '/v1/me/data-export')).status).toBe(409);
  await forward(3 * DAY);
  expect((await fetch(url)).status).toBe(404);
  // Three of the seven days are over, which leaves four.
  expect((await ada('GET', '/v1/me/data-export')).at('data')).toEqual({ can_export: false, days_until_next: 4 });
});

test('an account under review can neither pay in, nor play, nor send a gift', async () => {
  // On Mondays 2048 is one of the quick games.
  await service.control('POST', '/reset', { now: '2027-03-01T11:00:00Z' });
  await service.control('POST', '/restriction', { email: ADA });
  expect((await ada('GET', '/v1/me/restriction')).at('data.under_review')).toBe(true);
  const deposit = await ada('POST', '/v1/payments/deposit/start', DEPOSIT);
  expect(deposit.text('message')).toMatch(/under review/);
  expect((await ada('POST', '/v1/tournaments/quick-ngn-50000/join', { game_id: 'game-2048' })).text('message')).toMatch(
    /under review/,
  );
  const action = { purpose: 'stepup-gift-send', amount: 10_000, currency: 'NGN', targetId: 'kofi' } as const;
  // The token is granted for the same purpose, amount, currency and target as the gift, so that
  // the refusal cannot come from a step-up that is absent or does not match.
  const stepup_token = grantStepUp(service.inside, namedPlayer(service.inside, ADA), action);
  const gift = { username: 'kofi', amount: 10_000, currency: 'NGN', idempotency_key: 'g-1', stepup_token };
  expect((await ada('POST', '/v1/gifts', gift)).text('message')).toMatch(/under review/);
  expect((await ada('GET', '/v1/gifts')).at('data.can_send')).toBe(false);
});

describe('a ticket', () => {
  test("and its room are its owner's alone", async () => {
    const id = (await ada('POST', '/v1/support/tickets', TICKET)).text('data.ticket.id');
    const path = `/v1/support/tickets/${id}`;
    const tries = [
      await kofi('GET', path),
      await kofi('PATCH', path, { transition: 'resolved' }),
      await kofi('GET', `${path}/messages`),
      await kofi('POST', `${path}/messages`, { body: 'Hello' }),
    ];
    // Another player gets 404 for reading and writing alike, which does not confirm that the
    // ticket exists.
    expect(tries.map(({ status }) => status)).toEqual([404, 404, 404, 404]);
    const socket = await service.connect((await service.session(KOFI)).authorization);
    expect(await socket.emitWithAck('support:subscribe', { ticketId: id })).toEqual({ ok: false, error: 'not_owner' });
    socket.close();
  });

  test('is answered by itself, and can be reopened for 30 days after it was last resolved', async () => {
    const path = `/v1/support/tickets/${(await kofi('POST', '/v1/support/tickets', TICKET)).text('data.ticket.id')}`;
    await forward(60);
    expect((await kofi('GET', path)).at('data.ticket')).toMatchObject({ status: 'in_progress', unread_for_user: true });
    // The second reopening comes 40 days after the first resolution but 20 after the latest, so it
    // passes. The third comes after 31 days and is refused.
    for (const [days, status] of [
      [20, 200],
      [20, 200],
      [31, 409],
    ] as const) {
      await kofi('PATCH', path, { transition: 'resolved' });
      expect((await kofi('GET', '/v1/support/tickets')).at('data.counts')).toEqual({ open: 0, closed: 1 });
      await forward(days * DAY);
      expect((await kofi('PATCH', path, { transition: 'reopen' })).status).toBe(status);
    }
  });
});
