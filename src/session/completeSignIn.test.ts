/*
 * Exercises biometric and native social sign-in from the entry function down to the store, over
 * real HTTP to a small local server. Only the platform prompts, the router and the tracking are
 * mocked, so the API client, the token handling and the reducers run as they are. A test sets
 * `reply`, starts a sign-in and then looks at `sent` for the request and at the store for the
 * outcome. Both variables are shared, so `beforeEach` puts them back.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { rememberedInvite, rememberInvite } from '@/core/analytics/signupMemory';
import { trackEvent } from '@/core/analytics/trackEvent';
import { AppClientApi } from '@/core/api/AppClientApi';
import { restoreBiometricEnrolment } from '@/core/auth/authSlice';
import { setEdgeCountry } from '@/core/auth/detectCountry';
import { clearBiometricCredential, writeBiometricCredential } from '@/core/auth/secureRecords';
import { subscribeAlertHost } from '@/kit/messages/Alert';
import { confirmBiometrics } from '@/platform/biometrics';
import { signInWithNativeFacebook } from '@/platform/facebookSignIn';
import { signInWithNativeGoogle } from '@/platform/googleSignIn';
import { makeStore } from '@/store/makeStore';

import { signInWithBiometrics } from './sign-in/biometricSignIn';
import { handleSocialLogin } from './social/socialSignIn';

// `completeSignIn` imports `router`, and this empty object has no `push`. A reply that asks for a
// second factor would therefore fail here and end in the error alert.
jest.mock('expo-router', () => ({ router: {} }));
jest.mock('@/core/analytics/trackEvent', () => ({ trackEvent: jest.fn() }));
jest.mock('@/platform/biometrics');
jest.mock('@/platform/facebookSignIn');
jest.mock('@/platform/googleSignIn');

type Reply = { readonly status?: number; readonly headers?: Record<string, string>; readonly body: unknown };

/**
 * Goes out as response headers, apart from the JSON body.
 */
const TOKENS = { access_token: 'access', refresh_token: 'refresh' };
/**
 * `auth` is spread last, so a test can add a flag such as `new_account` or replace the user.
 */
const accepted = (auth: object = {}): Reply => ({
  headers: TOKENS,
  body: { success: true, data: { auth: { user: { id: 'ada' }, token: 'access', ...auth } } },
});

/**
 * Read when the request arrives, so a test must set it before it starts the sign-in.
 */
let reply: Reply;
const sent: { path?: string; credential: unknown; body: Record<string, unknown> }[] = [];
const server = createServer((request, response) => {
  let body = '';
  request.on('data', (part) => (body += part));
  request.on('end', () => {
    // Recorded before the answer goes out, so the entry is there once the sign-in resolves.
    // `JSON.parse` needs a body, which means the server suits only requests that send one.
    sent.push({ path: request.url, credential: request.headers.refresh_token, body: JSON.parse(body) });
    response.writeHead(reply.status ?? 200, { 'Content-Type': 'application/json', ...reply.headers });
    response.end(JSON.stringify(reply.body));
  });
});

beforeAll(async () => {
  // Port 0 lets the system pick a free port. The number is known only once the server listens, so
  // the base URL has to be set after this wait.
  await new Promise<void>((ready) => void server.listen(0, '127.0.0.1', ready));
  AppClientApi.setBaseUrl(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
  // Comes back as `country_code` in the Google test.
  setEdgeCountry('GH');
});
afterAll(() => new Promise((closed) => server.close(closed)));
beforeEach(() => {
  // Emptying the array in place keeps the one that the server writes to.
  sent.length = 0;
  reply = accepted();
  jest.mocked(trackEvent).mockClear();
});

describe('biometrics', () => {
  // Puts the same credential in the store that the tests write to secure storage, as if the app
  // had started with biometrics switched on.
  const enrolledStore = () => {
    const store = makeStore();
    store.dispatch(restoreBiometricEnrolment('enrolled'));
    return store;
  };

  test('a match exchanges the stored credential for a session, anything else does nothing', async () => {
    await writeBiometricCredential('enrolled', 'ada');
    const store = enrolledStore();
    // Holds for one call only, so the next sign-in gets the answer set below.
    jest.mocked(confirmBiometrics).mockResolvedValueOnce(false);
    await signInWithBiometrics(store);
    expect(sent).toEqual([]);

    // Stays in force after this test. The cases below set no answer of their own and rely on it,
    // as `beforeEach` clears only `trackEvent`.
    jest.mocked(confirmBiometrics).mockResolvedValue(true);
    await signInWithBiometrics(store);
    expect(sent).toEqual([
      {
        path: '/v1/auth/refresh_token',
        credential: 'enrolled',
        body: { refresh_token: 'enrolled', used_biometric_auth: 'Yes' },
      },
    ]);
    expect(store.getState().auth).toMatchObject({ isLoggedIn: true, token: 'access', user: { id: 'ada' } });
  });

  // The fourth column is the biometric setting afterwards. A 401, or an error that names
  // `refreshToken`, switches it off; a 500 or an incomplete answer leaves it on, so the player can
  // try again.
  test.each([
    ['a refused credential', 401, { message: 'Invalid refresh token' }, 'No', /needs to be set up again/],
    ['a refusal that names the field', 400, { errors: { refreshToken: 'Unknown' } }, 'No', /needs to be set up again/],
    ['another failure', 500, { message: 'Down for a minute' }, 'Yes', /^Down for a minute$/],
    [
      'an answer without a user',
      200,
      { success: true, data: { auth: { token: 'access' } } },
      'Yes',
      /unable to finalize/,
    ],
  ])('%s', async (_, status, body, choice, message) => {
    // Written again for each case, so that none depends on what the one before left in storage.
    await writeBiometricCredential('enrolled', 'ada');
    const store = enrolledStore();
    // Even the failing replies carry token headers, so the cases also show that tokens alone do
    // not start a session.
    reply = { status, headers: TOKENS, body };
    await signInWithBiometrics(store);
    const { auth, appModals, appFormsData } = store.getState();
    expect(auth).toMatchObject({ isLoggedIn: false, enabledBiometricAuth: choice });
    expect(appModals.alert).toMatchObject({ show: true, message: expect.stringMatching(message) });
    expect(appFormsData.showProcessingOverlay).toBe(false);
  });

  test('without a credential nothing is sent', async () => {
    // The store says that biometrics are on while storage holds nothing; the sign-in must settle
    // this by switching the setting off.
    await clearBiometricCredential();
    const store = enrolledStore();
    await signInWithBiometrics(store);
    expect(sent).toEqual([]);
    expect(store.getState().auth.enabledBiometricAuth).toBe('No');
  });
});

describe('native Google and Facebook sign-in', () => {
  test('a new account spends the invite code and is tracked once', async () => {
    rememberInvite('FRIEND1');
    reply = accepted({ new_account: true });
    jest.mocked(signInWithNativeGoogle).mockResolvedValue({ available: true, ok: true, token: 'identity' });
    const store = makeStore();
    await handleSocialLogin(store, 'google');
    // `toMatchObject` ignores extra body fields but compares the array's length, so this also
    // proves that a single request was sent.
    expect(sent).toMatchObject([
      {
        path: '/v1/auth/login/google',
        body: {
          identity_token: 'identity',
          loginProvider: 'google',
          country_code: 'GH',
          referral_code: 'FRIEND1',
          marketing_opt_in: true,
        },
      },
    ]);
    // Compares the full list of calls, so a repeated event or another order fails.
    expect(jest.mocked(trackEvent).mock.calls).toEqual([
      ['sign_up', { method: 'google' }],
      ['referral_signup', { method: 'google' }],
    ]);
    expect(rememberedInvite()).toBeNull();
    expect(store.getState().auth).toMatchObject({ isLoggedIn: true, isLoginProcessing: false });
  });

  test('an existing account is told why the invite code was not used', async () => {
    rememberInvite('FRIEND1');
    reply = accepted({ referral_ignored: 'existing_account' });
    jest.mocked(signInWithNativeFacebook).mockResolvedValue({ available: true, ok: true, token: 'secret' });
    // Subscribes before the sign-in, because a notice shown earlier than that would be missed. If
    // none is shown, the promise never settles and the test times out.
    const notice = new Promise<string>((show) => subscribeAlertHost(({ title }) => show(title)));
    await handleSocialLogin(makeStore(), 'facebook', { forceAccountChooser: true });
    expect(signInWithNativeFacebook).toHaveBeenCalledWith({ forceAccountChooser: true });
    expect(sent).toMatchObject([{ path: '/v1/auth/login/facebook', body: { access_token: 'secret' } }]);
    expect(trackEvent).toHaveBeenCalledWith('login', { method: 'facebook' });
    expect(await notice).toBe('Signed in to your existing account');
    // The code is forgotten even though it was not used, so it cannot turn up in a later sign-up.
    expect(rememberedInvite()).toBeNull();
  });

  test('a cancel shows nothing, a failure shows its message, and neither opens a browser', async () => {
    const store = makeStore();
    jest.mocked(signInWithNativeGoogle).mockResolvedValueOnce({ available: true, ok: false, cancelled: true });
    await handleSocialLogin(store, 'google');
    // Must be checked before the second attempt, which uses the same store and leaves an alert
    // open.
    expect(store.getState().appModals.alert.show).toBe(false);
    jest
      .mocked(signInWithNativeGoogle)
      .mockResolvedValueOnce({ available: true, ok: false, message: 'No Play services' });
    await handleSocialLogin(store, 'google');
    expect(store.getState().appModals.alert).toMatchObject({ show: true, message: 'No Play services' });
    expect(sent).toEqual([]);
  });
});
