import 'fake-indexeddb/auto';
import { configureStore } from '@reduxjs/toolkit';

import { DBInstance } from '@/core/device/database';

import {
  authReducer,
  initDBAuthData,
  setAuth,
  setEnableBiometricAuth,
  setLogout,
  setRefreshedTokens,
  setSupportView,
  setUser,
} from './authSlice';
import { authPersistMiddleware } from './sessionPersistence';

const SESSION_KEY = 'qlr_auth_tokens_v1';
const mockSecure = new Map<string, string>();
const mockWriteDelays: number[] = [];
const mockWritten: string[] = [];
let mockReadsFail = false;

jest.mock('@/platform/secureStore', () => ({
  getItem: async (key: string) => {
    if (mockReadsFail) throw new Error('keystore locked');
    return mockSecure.get(key) ?? null;
  },
  setItem: async (key: string, text: string) => {
    await new Promise((resolve) => setTimeout(resolve, mockWriteDelays.shift()));
    mockSecure.set(key, text);
    mockWritten.push(key);
  },
  deleteItem: async (key: string) => mockSecure.delete(key),
}));

const ada = {
  isLoggedIn: true,
  token: 'secret',
  refreshToken: 'secret-refresh',
  user: { id: 'ada', email: 'ada@example.com' },
};

function makeStore(openSignIn = () => {}) {
  return configureStore({
    reducer: { auth: authReducer },
    middleware: (defaults) => defaults().concat(authPersistMiddleware(openSignIn)),
  });
}

function sessionRecord() {
  return JSON.parse(mockSecure.get(SESSION_KEY) ?? '{}');
}

const sessionWrites = () => mockWritten.filter((key) => key === SESSION_KEY).length;

async function until(isDone: () => boolean): Promise<void> {
  while (!isDone()) await new Promise((resolve) => setTimeout(resolve, 5));
}

test('storage ends up with the last change, and no token ever enters the local table', async () => {
  const db = DBInstance.platformDBInstance;
  const localWrites = jest.spyOn(db, 'createUpdateAppStoreEntity');
  const openSignIn = jest.fn();
  const { dispatch } = makeStore(openSignIn);
  mockWriteDelays.push(50, 20);

  dispatch(setAuth(ada));
  dispatch(setRefreshedTokens({ token: 'secret-2', refreshToken: 'secret-refresh-2' }));
  dispatch(setLogout());
  await until(() => sessionWrites() === 3);

  expect(sessionRecord()).toMatchObject({ isLoggedIn: false, signedOut: true, token: null, refreshToken: null });
  expect(openSignIn).toHaveBeenCalledTimes(1);
  expect(localWrites).toHaveBeenCalledTimes(3);
  expect(JSON.stringify(localWrites.mock.calls)).not.toContain('secret');
  expect(JSON.stringify(await db.getAllAppStoreEntities())).toContain('ada@example.com');
});

test('neither opening nor ending a support view changes the stored session', async () => {
  const { dispatch } = makeStore();
  dispatch(setAuth(ada));
  await until(() => sessionRecord().token === 'secret');
  const writes = sessionWrites();

  dispatch(setSupportView({ token: 'support', ticketRef: 'T-1', expiresAt: '' }));
  dispatch(setUser({ id: 'somebody' }));
  dispatch(setLogout());
  dispatch(setAuth({ ...ada, token: 'secret-2' }));
  await until(() => sessionRecord().token === 'secret-2');
  expect(sessionWrites()).toBe(writes + 1);
});

test.each([
  ['its owner', ada, 'Yes', 'credential'],
  ['another player', { ...ada, user: { id: 'ben' } }, '', ''],
])(
  "after a sign-in of %s, the fingerprint doesn't open another player's account",
  async (_, next, choice, credential) => {
    mockSecure.clear();
    const { dispatch, getState } = makeStore();
    dispatch(setAuth(ada));
    dispatch(setEnableBiometricAuth({ ...ada, enabledBiometricAuth: 'Yes', biometricAuthToken: 'credential' }));
    dispatch(setLogout());
    expect(getState().auth.enabledBiometricAuth).toBe('Yes');
    dispatch(setAuth({ ...next, token: 'secret-3' }));
    // An answer may rotate the tokens before the sign-in itself has been stored.
    dispatch(setRefreshedTokens({ token: 'secret-4', refreshToken: 'secret-refresh-4' }));
    await until(() => sessionRecord().token === 'secret-4');

    const restarted = makeStore();
    await restarted.dispatch(initDBAuthData());
    for (const { auth } of [getState(), restarted.getState()]) {
      expect([auth.enabledBiometricAuth, auth.biometricAuthToken]).toEqual([choice, credential]);
    }
  },
);

test("with a broken local table, tokens are still stored, and a sign-out removes them even if they can't be read", async () => {
  jest.spyOn(DBInstance.platformDBInstance, 'connect').mockRejectedValue(new Error('disk full'));
  const { dispatch } = makeStore();
  dispatch(setEnableBiometricAuth({ ...ada, enabledBiometricAuth: 'Yes', biometricAuthToken: 'credential' }));
  dispatch(setRefreshedTokens({ token: 'secret-2', refreshToken: 'secret-refresh-2' }));
  await until(() => sessionRecord().refreshToken === 'secret-refresh-2');
  expect(sessionRecord().biometricAuthToken).toBe('credential');

  mockReadsFail = true;
  dispatch(setLogout());
  await until(() => sessionRecord().signedOut);
  expect(sessionRecord()).toMatchObject({ token: null, biometricAuthToken: 'credential', enabledBiometricAuth: 'Yes' });
});
