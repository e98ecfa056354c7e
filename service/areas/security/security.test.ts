/*
 * Drives the security routes through a running test service and checks step-up tokens, second
 * factors, try limits, credentials and sign-outs. Most steps go over HTTP with a signed-in client,
 * while spending a token and posting a withdrawal call the service's own functions on the same
 * state. Time passes only as far as the tests need by moving the service's clock through its
 * control route.
 */
import { post } from '../../core/ledger';
import { namedPlayer } from '../../core/players';
import { startService, type TestClient } from '../../testing/client';
import { type MoneyOut, notePayoutAccountAdded, spendStepUp } from './stepUp';

const ADA = 'ada@brevanto.test';
const SADE = 'sade@brevanto.test';
const PASSWORD = 'Brevanto-demo-1';
const WITHDRAWAL = { purpose: 'stepup-withdrawal', amount: 100.7, currency: 'NGN', target_id: 'bank-1' } as const;
/**
 * The same withdrawal as WITHDRAWAL, as the spending side sees it: 100.7 in the request becomes
 * 10,070 minor units on the grant. The two have to stay in step, since a token fits only an
 * identical action.
 */
const SPENDING: MoneyOut = { purpose: 'stepup-withdrawal', amount: 10_070, currency: 'NGN', targetId: 'bank-1' };

let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
// Tests move the clock, use up tries and change passwords on one shared service, so each has to
// start from a reset.
beforeEach(() => service.control('POST', '/reset'));
afterAll(() => service.close());

/**
 * Gives calls bound to one session. Fields passed to stepUp override the default PIN and
 * withdrawal, so a test names only what it changes.
 */
async function signIn(email = ADA, more = {}) {
  const { authorization, refresh } = await service.session(email, more);
  const call = (method: string, path: string, body?: object) => service.api(method, path, body, { authorization });
  const stepUp = (body: object = {}) =>
    call('POST', '/v1/me/stepup', { method: 'pin', pin: '2580', ...WITHDRAWAL, ...body });
  return { call, stepUp, refresh };
}
/**
 * Reads the player's record inside the service, which lets a test alter it directly, as the
 * new_account case does with createdAt.
 */
const player = (email = ADA) => namedPlayer(service.inside, email);
const forward = (seconds: number) => service.control('POST', '/clock', { forward_seconds: seconds });
const login = (password: string) => service.api('POST', '/v1/auth/login/email', { email: ADA, password });

test('a step-up token serves once, for minutes, and only its own player and action', async () => {
  const { stepUp } = await signIn();
  const token = (await stepUp()).text('data.stepup_token');
  // A second token for the same action, kept aside to test expiry after the first has been spent.
  const late = (await stepUp()).text('data.stepup_token');
  const spend =
    (used: string, change: Partial<MoneyOut> = {}, email = ADA) =>
    () =>
      spendStepUp(service.inside, player(email), used, { ...SPENDING, ...change });

  const changes = [
    { amount: 10_071 },
    { currency: 'GHS' },
    { targetId: 'bank-2' },
    { purpose: 'stepup-gift-send' },
  ] as const;
  // Each change breaks one of the four compared fields. The token must survive all these refusals,
  // because the next spend with the right action has to succeed.
  for (const change of changes) expect(spend(token, change)).toThrow('no longer valid');
  expect(spend(token, {}, SADE)).toThrow('no longer valid');
  expect(spend(token)).not.toThrow();
  expect(spend(token)).toThrow('no longer valid');
  // Exactly the token's life of five minutes. The time check is strict, so the token is already
  // void at that moment.
  await forward(5 * 60);
  expect(spend(late)).toThrow('no longer valid');
});

// Each row gives the expected reason, the change to the request and a step that sets up the state.
// For "amount", 10,000.01 becomes 1,000,001 minor units, one above the single limit. For
// "rolling_24h", 1,990,000 already withdrawn plus 10,070 makes 2,000,070, above 2,000,000.
test.each<[string, object, (() => unknown) | null]>([
  ['payout_account_add', { purpose: 'stepup-payout-account-add' }, null],
  ['new_destination', {}, () => notePayoutAccountAdded(service.inside, 'bank-1')],
  ['new_account', {}, () => Object.assign(player(), { createdAt: service.inside.clock.now() })],
  ['amount', { amount: 10_000.01 }, null],
  [
    'rolling_24h',
    {},
    () =>
      post(
        service.inside,
        { playerId: player().user.id, type: 'WITHDRAWAL', currency: 'NGN', amount: 1_990_000, description: '' },
        [],
      ),
  ],
])('%s asks for an e-mailed code, which serves once', async (reason, body, prepare) => {
  const { stepUp } = await signIn();
  prepare?.();
  expect((await stepUp(body)).body).toMatchObject({
    two_factor_required: true,
    two_factor_reason: reason,
    email_otp_sent: true,
  });
  const email_otp = (await service.control('GET', `/code?email=${ADA}`)).text('code');
  expect((await stepUp({ ...body, email_otp })).status).toBe(200);
  // The reason for a second factor still holds, so a code is needed again, and the first success
  // has spent this one.
  expect((await stepUp({ ...body, email_otp })).status).toBe(422);
});

// Each token is for 900,000 minor units, below the single limit, and is given while nothing has
// been withdrawn yet. Two withdrawals make 1,800,000 and pass; a third would make 2,700,000, so
// its token is refused when it is spent.
test('tokens that were fetched together do not pass the daily limit together', async () => {
  const { stepUp } = await signIn();
  const tokens: string[] = [];
  while (tokens.length < 3) tokens.push((await stepUp({ amount: 9000 })).text('data.stepup_token'));
  // The ledger row has to follow each spend, because the daily sum is read from the ledger and not
  // from the tokens.
  const withdraw = (token?: string) => {
    spendStepUp(service.inside, player(), token ?? '', { ...SPENDING, amount: 900_000 });
    const playerId = player().user.id;
    post(service.inside, { playerId, type: 'WITHDRAWAL', currency: 'NGN', amount: 900_000, description: '' }, []);
  };
  withdraw(tokens[0]);
  withdraw(tokens[1]);
  expect(() => withdraw(tokens[2])).toThrow('no longer valid');
  expect((await stepUp({ amount: 9000 })).at('two_factor_reason')).toBe('rolling_24h');
});

test('with an authenticator its code serves once, and a backup code never', async () => {
  const { stepUp } = await signIn(SADE);
  const large = { amount: 20_000 };
  expect((await stepUp(large)).body).toMatchObject({ two_factor_enrolled: true, email_otp_sent: false });
  // Has the ten characters of a backup code without its dash. The six-digit check turns it down
  // before any backup code is looked up.
  expect((await stepUp({ ...large, two_factor_code: 'ABCDEFGHJK' })).status).toBe(422);
  const two_factor_code = (await service.control('GET', `/totp?email=${SADE}`)).text('code');
  expect((await stepUp({ ...large, two_factor_code })).status).toBe(200);
  // The code's half minute is now recorded as used, so the same code fails although it is still in
  // time.
  expect((await stepUp({ ...large, two_factor_code })).status).toBe(422);
});

test('five wrong PINs block the right one too, for a while', async () => {
  const { stepUp } = await signIn();
  for (let wrong = 0; wrong < 5; wrong += 1) expect((await stepUp({ pin: '0000' })).status).toBe(422);
  // A try is counted before the PIN is compared, so the sixth call is refused with 429 even though
  // its PIN is right.
  expect((await stepUp()).status).toBe(429);
  await forward(15 * 60 + 1);
  expect((await (await signIn()).stepUp()).status).toBe(200);
});

test('a transaction credential confirms until it is replaced or turned off', async () => {
  const { call, stepUp } = await signIn();
  const enrol = async () =>
    (await call('POST', '/v1/me/transaction-biometric', { currentPassword: PASSWORD })).text('data.credential');
  const statusWith = async (credential: string) => (await stepUp({ method: 'biometric', credential })).status;
  // The second enrolment overwrites the digest of the first, which leaves only the newer
  // credential working.
  const [old, current] = [await enrol(), await enrol()];
  expect([await statusWith(old), await statusWith(current)]).toEqual([403, 200]);
  await call('DELETE', '/v1/me/transaction-biometric', {});
  expect(await statusWith(current)).toBe(403);
});

test('a password change signs the other devices out and keeps the tokens of this one', async () => {
  const [here, there] = [await signIn(), await signIn(ADA, { device_id: 'other' })];
  await here.call('POST', '/v1/me/password', { currentPassword: PASSWORD, newPassword: 'another-long-one' });
  expect([(await here.call('GET', '/v1/me')).status, (await there.call('GET', '/v1/me')).status]).toEqual([200, 401]);
  // The refresh token from before the change must still work, since this session was the one kept.
  expect((await service.api('POST', '/v1/auth/refresh_token', { refresh_token: here.refresh })).status).toBe(200);
  expect((await login(PASSWORD)).status).toBe(401);
});

test('a temporary password ends every session, moves no money and lasts 24 hours', async () => {
  const before = await signIn();
  const password = (await service.control('POST', '/temporary-password', { email: ADA })).text('password');
  expect((await before.call('GET', '/v1/me')).status).toBe(401);
  expect((await login(password)).at('data.auth.user.must_change_password')).toBe('Yes');
  // The PIN is right here; the step-up is refused because the password still has to be replaced.
  expect((await (await signIn()).stepUp()).status).toBe(403);
  // Lands exactly on the end time, which already counts as expired.
  await forward(24 * 3600);
  expect((await login(password)).status).toBe(403);
});

test('a revoked device cannot come back with its biometric credential', async () => {
  const lost = await signIn(ADA, { device_id: 'lost' });
  // Presents a refresh token as the app does after a biometric match; the answer carries the next
  // credential in a header.
  const present = (refresh_token: string | null) =>
    service.api('POST', '/v1/auth/refresh_token', { refresh_token, used_biometric_auth: 'Yes' });
  const credential = (await present(lost.refresh)).headers.get('refresh_token');
  // Sent from a separate sign-in, so the lost device takes no part in its own sign-out.
  await (await signIn()).call('POST', '/v1/me/sessions/lost/revoke', {});
  expect((await present(credential)).status).toBe(401);
});
