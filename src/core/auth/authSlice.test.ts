/*
 * Tests the auth reducer and the token selector without a store, a database or secure storage.
 * Actions go straight into `authReducer`, and `start` stands in for the finished read of the
 * stored session. The cases cover what a start restores, what wins when a sign-in or sign-out
 * overlaps with that read, and which token the selector hands out.
 */
import {
  authReducer,
  initDBAuthData,
  selectAuthToken,
  setAuth,
  setLogout,
  setRefreshedTokens,
  setSupportView,
} from './authSlice';

// A fixed id tells the fallback 'device' apart from the ids in the two stored records.
jest.mock('./deviceIdentity', () => ({ getDeviceId: () => 'device' }));

const ada = { isLoggedIn: true, token: 'a1', refreshToken: 'ar', user: { id: 'ada' } };
const ben = { isLoggedIn: true, token: 'b1', refreshToken: 'br', user: { id: 'ben' } };
/**
 * An undefined state and an action that no case handles make the reducer return its initial state.
 */
const initial = authReducer(undefined, { type: 'start' });

/**
 * What secure storage holds. Its `userId` equals the id in `local`, and only with that match is
 * the stored user restored.
 */
const record = {
  userId: 'ada',
  token: 'stored',
  refreshToken: 'stored-refresh',
  biometricAuthToken: null,
  isLoggedIn: true,
  signedOut: false,
  enabledBiometricAuth: '',
  deviceId: 'stored-device',
} as const;
const local = { user: { id: 'ada' }, deviceId: 'local-device', signedOut: false, postLoginRedirect: '/x' };

type Stored = { local?: object; secure?: object; credential?: string };

/**
 * Reduces a hand-built payload in the shape that `initDBAuthData` resolves with; parts left out
 * count as not stored. Pass `state` to include actions that ran before the read ended.
 */
function start({ local: value, secure, credential = '' }: Stored, state = initial) {
  const authEntity = value && { value };
  const payload = {
    authEntity,
    secureTokens: secure ?? null,
    biometricCredential: credential ? { userId: 'ada', credential } : null,
  };
  return authReducer(state, { type: initDBAuthData.fulfilled.type, payload });
}

test.each<[string, Stored, object]>([
  ['nothing', {}, { isLoggedIn: false, signedOut: false, enabledBiometricAuth: '', deviceId: 'device' }],
  [
    'a session',
    { local, secure: record },
    { isLoggedIn: true, token: 'stored', user: { id: 'ada' }, deviceId: 'stored-device', postLoginRedirect: '/x' },
  ],
  [
    "a session beside an earlier player's record, which its own has not replaced",
    { local, secure: { ...record, userId: 'ben' } },
    { isLoggedIn: true, token: 'stored', user: null },
  ],
  [
    'a session that was signed out',
    { local: { ...local, signedOut: true }, secure: record },
    { isLoggedIn: false, token: null, refreshToken: null, signedOut: true },
  ],
  [
    'a credential beside a NO',
    { secure: { ...record, enabledBiometricAuth: 'No' }, credential: 'key' },
    { enabledBiometricAuth: 'Yes', biometricAuthToken: 'key' },
  ],
])('a start with %s', (_, stored, expected) => {
  // Only the listed fields are compared, so each case names just what it is about. The status must
  // be completed in all of them, even with nothing stored.
  expect(start(stored)).toMatchObject({ ...expected, storeInitStatus: 'completed' });
});

test("the stored device id is used even when the stored session can't be read", () => {
  // The 'provisional' id makes sure that the rejected case asks for the device id again instead of
  // keeping the one in the state.
  const state = authReducer({ ...initial, deviceId: 'provisional' }, { type: initDBAuthData.rejected.type });
  expect(state).toMatchObject({ deviceId: 'device', storeInitStatus: 'completed' });
});

test('a sign-in or sign-out during the read of the stored session wins over it', () => {
  // An open session makes the merge skip the stored tokens and user, but the device id is still
  // taken from secure storage.
  expect(start({ local, secure: record }, authReducer(initial, setAuth(ben)))).toMatchObject({
    token: 'b1',
    user: { id: 'ben' },
    deviceId: 'stored-device',
  });
  // Here no session is open, so the merge does run; the `signedOut` flag in the state is what
  // keeps the stored tokens out.
  expect(start({ local, secure: record }, authReducer(initial, setLogout()))).toMatchObject({
    isLoggedIn: false,
    token: null,
  });
});

test('signing out ends a support view', () => {
  const view = authReducer(initial, setSupportView({ token: 't', ticketRef: 'T-1', expiresAt: '' }));
  expect(view).toMatchObject({ isLoggedIn: true, refreshToken: null, supportView: { readOnly: true } });
  expect(authReducer(view, setLogout()).supportView).toBeNull();
});

test('selectAuthToken stays the same until somebody else signs in', () => {
  let auth = authReducer(initial, setAuth(ada));
  expect(selectAuthToken({ auth })).toBe('a1');
  // The state now holds 'a2', yet the selector keeps 'a1' because the user is still ada. It
  // remembers this between calls, so the order of the steps matters.
  auth = authReducer(auth, setRefreshedTokens({ token: 'a2', refreshToken: 'ar2' }));
  expect(selectAuthToken({ auth })).toBe('a1');
  auth = authReducer(auth, setAuth(ben));
  expect(selectAuthToken({ auth })).toBe('b1');
  auth = authReducer(auth, setLogout());
  expect(selectAuthToken({ auth })).toBeNull();
});
