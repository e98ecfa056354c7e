/*
 * Drives the session routes over HTTP and checks how sessions, tokens, one-time codes, second
 * factors and social consents are opened, spent and ended. The tests share one running service,
 * which is reset before each of them, so none depends on what another left behind. The control
 * routes take the place of the phone and the mailbox: they move the clock, open sessions and read
 * codes.
 */
import { startService, type TestClient } from '../../testing/client';

/**
 * The values sit at the edges of the rules: the first name carries a combining mark, and the
 * password ends in a blank that must not be trimmed away.
 */
const NEWCOMER = {
  email: 'new@brevanto.test',
  first_name: 'Adébáyọ̀',
  last_name: 'Cole',
  phone: '+2348031234567',
  date_of_birth: '2000-01-31',
  loginProvider: 'email',
  password: 'ends in a blank ',
  passwordConfirmation: 'ends in a blank ',
};

let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
beforeEach(() => service.control('POST', '/reset'));
afterAll(() => service.close());

/**
 * Sends an ordinary refresh, without the biometric flag, so the same token can be tried both ways.
 */
const refresh = (token: string) => service.api('POST', '/v1/auth/refresh_token', { refresh_token: token });
/**
 * Serves as the probe for an access token: 200 while its session holds, 401 once it does not.
 */
const me = (authorization: string) => service.api('GET', '/v1/me', undefined, { authorization });
const login = (email: string, password: string) =>
  service.api('POST', '/v1/auth/login/email', { email, password, loginProvider: 'email' });

test('an expired token is refused, and each refresh token works once', async () => {
  const first = await service.session();
  expect((await me(first.authorization)).at('data.email')).toBe('ada@brevanto.test');
  // Sixteen minutes outlast the access token but not the refresh token, which is used next.
  await service.control('POST', '/clock', { forward_seconds: 16 * 60 });
  expect((await me(first.authorization)).status).toBe(401);

  const second = await refresh(first.refresh);
  expect((await me(`Bearer ${second.headers.get('access_token')}`)).status).toBe(200);
  // The first refresh token was spent on getting `second`. Trying it again must fail without
  // harming the newer pair, which the next line still uses.
  expect((await refresh(first.refresh)).status).toBe(401);
  expect((await refresh(second.headers.get('refresh_token') ?? '')).status).toBe(200);
});

test('signing out ends the session, its refresh token and what the device could bring back', async () => {
  const { authorization, refresh: token } = await service.session('ada@brevanto.test', { device_id: 'phone-1' });
  // Shows that the device is offered its session before the sign-out, so that the missing one
  // afterwards means something.
  const before = await service.api('POST', '/v1/app/init-auth-data', {});
  expect(before.at('data.deviceSession.auth.user.email')).toBe('ada@brevanto.test');
  await service.api('POST', '/v1/auth/logout', {}, { authorization });
  expect((await me(authorization)).status).toBe(401);
  expect((await refresh(token)).status).toBe(401);
  const after = await service.api('POST', '/v1/app/init-auth-data', {});
  expect(after.at('data.deviceSession')).toBeUndefined();
  expect(after.headers.get('access_token')).toBeNull();
});

test('a player signs another device out, and only their own', async () => {
  const here = await service.session('ada@brevanto.test', { device_id: 'here' });
  const there = await service.session('ada@brevanto.test', { device_id: 'there' });
  const kofi = await service.session('kofi@brevanto.test', { device_id: 'his' });
  const revoke = (device: string) => service.api('POST', `/v1/me/sessions/${device}/revoke`, {}, here);
  await revoke('there');
  // This device belongs to another player. The answer to the call is not looked at; what counts is
  // that the session behind it still works below.
  await revoke('his');
  expect(
    [await me(here.authorization), await me(there.authorization), await me(kofi.authorization)].map(
      (one) => one.status,
    ),
  ).toEqual([200, 401, 200]);
  // `toMatchObject` compares the length of arrays too, so a revoked device left in the list would
  // fail this.
  expect((await service.api('GET', '/v1/me/sessions', undefined, here)).at('data.sessions')).toMatchObject([
    { deviceId: 'here' },
  ]);
});

test('a seeded player stays signed in across a restart of the service', async () => {
  const { authorization, refresh: token } = await service.session();
  // A second service runs beside the first and is shown tokens that the first one issued. They
  // hold there only if nothing they rest on is drawn anew at each start.
  const restarted = await startService();
  try {
    expect((await restarted.api('GET', '/v1/me', undefined, { authorization })).status).toBe(200);
    expect((await restarted.api('POST', '/v1/auth/refresh_token', { refresh_token: token })).status).toBe(200);
  } finally {
    // `afterAll` closes the shared service alone, so this one must be closed here even when an
    // expectation fails.
    await restarted.close();
  }
});

test('joining: the e-mailed code opens the account once, wrong ones run out', async () => {
  const person = NEWCOMER;
  const verify = (otp: string) =>
    service.api('POST', '/v1/auth/signup/verify', { email: person.email, otp, loginProvider: 'email' });
  const lastCode = async () => (await service.control('GET', `/code?email=${person.email}`)).text('code');

  // `toEqual` also demands that no other field is refused, so the rest of the newcomer's details
  // are known to be fine.
  expect(
    (await service.api('POST', '/v1/auth/signup', { ...person, date_of_birth: '2020-01-31' })).at('errors'),
  ).toEqual({ date_of_birth: 'You must be at least 18 to use Brevanto' });
  expect((await service.api('POST', '/v1/auth/signup', person)).at('data.auth.user.id')).toBeTruthy();
  // The password is right here, yet an unconfirmed address gets no session.
  expect((await login(person.email, person.password)).text('errors.email_not_confirmed')).toContain(person.email);

  // Read after the refused sign-in on purpose: that sign-in sent a new code, which voided the one
  // from the sign-up.
  const code = await lastCode();
  // Makes sure the wrong code cannot match the real one by chance.
  const wrong = code === '000000' ? '111111' : '000000';
  for (let tries = 0; tries < 5; tries += 1) expect((await verify(wrong)).status).toBe(422);
  // Five wrong tries use the code up, so now even the right one is refused.
  expect((await verify(code)).text('errors.otp')).toMatch(/no longer valid/);

  // A fresh code starts with no wrong tries. It is the third one sent to this address, after the
  // sign-up and the refused sign-in, which stays below the sending limit of six.
  await service.api('POST', '/v1/auth/otp_request', { email: person.email, loginProvider: 'email' });
  const fresh = await lastCode();
  const done = await verify(fresh);
  expect(done.at('data.auth')).toMatchObject({ new_account: true, user: { is_email_verified: 'Yes' } });
  expect(done.headers.get('refresh_token')).toBeTruthy();
  // The address is confirmed by now, so `unconfirmedPlayer` refuses before the code is even
  // compared.
  expect((await verify(fresh)).status).toBe(422);
  expect((await login(person.email, person.password)).status).toBe(200);
  // The same password without its last blank must fail, which proves that it was stored as typed.
  expect((await login(person.email, person.password.trim())).status).toBe(401);
});

test('a reset needs the same unspent code twice and ends every older session', async () => {
  const { authorization } = await service.session();
  const email = 'ada@brevanto.test';
  await service.api('POST', '/v1/auth/reset_password', { email });
  const otp = (await service.control('GET', `/code?email=${email}`)).text('code');
  // Validating checks the code but does not spend it, so the completion below can take the same
  // one.
  expect((await service.api('POST', '/v1/auth/reset_password/validate', { email, otp })).status).toBe(200);
  const complete = () =>
    service.api('POST', '/v1/auth/reset-password/complete', {
      email,
      otp,
      password: 'another one',
      passwordConfirmation: 'another one',
    });
  expect((await complete()).at('data.auth.user.id')).toBeTruthy();
  // The first completion spent the code, so repeating the same request is refused.
  expect((await complete()).status).toBe(422);
  // This session was opened before the reset and ends with it.
  expect((await me(authorization)).status).toBe(401);
  expect((await login(email, 'another one')).status).toBe(200);
});

test('a second factor: no session before the code, and each code serves once', async () => {
  const email = 'sade@brevanto.test';
  const begin = async (): Promise<string> => {
    const answer = await login(email, 'Brevanto-demo-1');
    expect(answer.headers.get('access_token')).toBeNull();
    return answer.text('data.auth.challenge_token');
  };
  const verify = (challenge_token: string, code: string) =>
    service.api('POST', '/v1/auth/2fa/verify', { challenge_token, code });

  // Read once and used again below, to tell a spent code from a spent challenge.
  const code = (await service.control('GET', `/totp?email=${email}`)).text('code');
  const challenge = await begin();
  // A wrong code must leave the challenge open: the message does not speak of expiry, and the next
  // line succeeds with the same challenge.
  expect((await verify(challenge, 'ABCDE-XXXXX')).at('message')).not.toMatch(/expired/i);
  expect((await verify(challenge, code)).headers.get('access_token')).toBeTruthy();
  // Success deleted the challenge, so its token now reads as expired.
  expect((await verify(challenge, code)).text('message')).toMatch(/expired/i);
  // With a new challenge the refusal can come from the code alone, which has served already.
  expect((await verify(await begin(), code)).status).toBe(400);

  // Backup codes are taken in lower case too. The next line repeats this one in capitals and is
  // refused, so both spellings count as the same code.
  expect((await verify(await begin(), 'abcde-fghjk')).at('data.auth.user.backup_codes_remaining')).toBe(2);
  expect((await verify(await begin(), 'ABCDE-FGHJK')).status).toBe(400);

  // A new sign-in brings no new tries.
  const statuses: number[] = [];
  // Each round signs in anew and gets its own challenge, yet the last answer is 429, because wrong
  // codes are counted for the player and not for the challenge.
  for (let tries = 0; tries < 5; tries += 1) statuses.push((await verify(await begin(), '000000')).status);
  expect(statuses).toEqual([400, 400, 400, 400, 429]);
});

test('a biometric credential outlives sign-out and repeated use, a made-up one is named invalid', async () => {
  const { authorization, refresh: token } = await service.session();
  const biometric = (refresh_token: string) =>
    service.api('POST', '/v1/auth/refresh_token', { refresh_token, used_biometric_auth: 'Yes' });
  // The first biometric call carries the token of a live session and so enrols the device; the
  // credential comes back in the refresh token's header.
  const credential = (await biometric(token)).headers.get('refresh_token') ?? '';
  await service.api('POST', '/v1/auth/logout', {}, { authorization });
  // Once its session has ended, the credential no longer passes as an ordinary refresh token.
  expect((await refresh(credential)).status).toBe(401);

  // Two rounds with the same credential show that signing in with it does not spend it.
  for (let use = 0; use < 2; use += 1) {
    const signedIn = await biometric(credential);
    expect(signedIn.at('data.auth.user.email')).toBe('ada@brevanto.test');
    // The credential handed out here belongs to the session just opened, so while that lives it
    // also works as an ordinary refresh token.
    expect((await refresh(signedIn.headers.get('refresh_token') ?? '')).status).toBe(200);
  }
  expect((await biometric('made up')).text('message')).toMatch(/invalid refresh token/i);
});

test('social sign-in takes a consent once and with its own state, and no unsigned token', async () => {
  // The blank in `state` checks that the value survives the encoding in both directions.
  const query = new URLSearchParams({
    client_id: 'google',
    redirect_uri: 'brevanto://',
    state: 's 1',
    login_provider: 'google',
    email: 'ngozi@brevanto.test',
    name: 'Ngozi Ade',
  });
  const consent = async (): Promise<string> => {
    // With `manual`, fetch does not follow the redirect to the app's own scheme, so its location
    // can be read.
    const answer = await fetch(`${service.address}/v1/auth/social-login/authorize?${query}`, { redirect: 'manual' });
    const back = new URL(answer.headers.get('location') ?? '');
    expect([back.protocol, back.searchParams.get('state'), back.searchParams.get('login_provider')]).toEqual([
      'brevanto:',
      's 1',
      'google',
    ]);
    return back.searchParams.get('code') ?? '';
  };
  const redeem = (code: string, state: string) =>
    service.api('POST', '/v1/auth/login/google', { code, state, loginProvider: 'google' });

  expect((await redeem(await consent(), 'another')).status).toBe(400);
  const code = await consent();
  expect((await redeem(code, 's 1')).at('data.auth')).toMatchObject({
    new_account: true,
    user: { first_name: 'Ngozi' },
  });
  expect((await redeem(code, 's 1')).status).toBe(400);

  // Whoever typed this address before its owner came keeps no way in.
  query.set('email', NEWCOMER.email);
  // This sign-up sets a password but never confirms the address.
  await service.api('POST', '/v1/auth/signup', NEWCOMER);
  // The name comes from the consent and not from the unconfirmed sign-up, and the password typed
  // there stops working, as the next line shows.
  expect((await redeem(await consent(), 's 1')).at('data.auth.user.first_name')).toBe('Ngozi');
  expect((await login(NEWCOMER.email, NEWCOMER.password)).status).toBe(401);

  const token = (await service.control('GET', '/social?provider=facebook&email=ada@brevanto.test')).text('token');
  expect(
    (await service.api('POST', '/v1/auth/login/facebook', { access_token: token, referral_code: 'ABC' })).at(
      'data.auth',
    ),
  ).toMatchObject({ referral_ignored: 'existing_account', user: { email: 'ada@brevanto.test' } });
  // The token was made for Facebook, so the Google route must refuse it.
  expect((await service.api('POST', '/v1/auth/login/google', { identity_token: token })).status).toBe(400);
  // Has the three parts of a signed token, but the service never signed it.
  expect((await service.api('POST', '/v1/auth/login/facebook', { access_token: 'e30.e30.e30' })).status).toBe(400);
  // A return address outside the app must be refused outright, not redirected to.
  query.set('redirect_uri', 'https://elsewhere.test/');
  expect(
    (await fetch(`${service.address}/v1/auth/social-login/authorize?${query}`, { redirect: 'manual' })).status,
  ).toBe(400);
});

test('signing out with an expired access token still ends the session', async () => {
  // With -1 seconds the access token is expired from the start, so the clock need not move;
  // `undefined` keeps the default account.
  const { authorization, refresh } = await service.session(undefined, { access_seconds: -1 });
  expect((await service.api('POST', '/v1/auth/logout', {}, { authorization })).status).toBe(200);
  expect((await service.api('POST', '/v1/auth/refresh_token', { refresh_token: refresh })).status).toBe(401);
});
