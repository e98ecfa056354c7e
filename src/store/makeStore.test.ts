/*
 * Drives a store through the sign-ins and sign-outs of two made-up players. The first three tests
 * hold something of Ada's back until she has signed out and Ben has signed in, then check that
 * none of it reaches him. The others cover malformed wallets, the biometric choice and what a
 * sign-out keeps.
 */
import { httpClient } from '@/core/api/httpClient';
import { showAlert } from '@/core/app/appModalsSlice';
import { restoreBiometricEnrolment, setAuth, setEnableBiometricAuth, setLogout, setUser } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { cacheGetSync, cacheSet } from '@/core/device/appCache';
import { fetchWallets, setWallets } from '@/core/money/walletSlice';
import { setThemeMode } from '@/core/settings/displaySlice';
import { fakeService } from '@/core/testing/fakeService';

import { makeStore } from './makeStore';

const ada = session('ada');
const ben = session('ben');

function session(id: string) {
  const user = { id, email: `${id}@example.com` };
  return { isLoggedIn: true, token: `secret-${id}`, refreshToken: `secret-refresh-${id}`, user };
}

/**
 * Looks again every 5 ms and has no limit of its own, so a condition that never comes true ends in
 * Jest's timeout.
 */
async function until(isDone: () => boolean): Promise<void> {
  while (!isDone()) await new Promise((resolve) => setTimeout(resolve, 5));
}

test("an answer of the last player's session never reaches the next one's store", async () => {
  const answers: ((data: unknown) => void)[] = [];
  httpClient.defaults.adapter = (config) =>
    new Promise((resolve) => {
      // Each request stays open and leaves its resolver here, in order of arrival, so the test
      // decides when it is answered.
      answers.push((data) => resolve({ data, status: 200, statusText: 'OK', headers: {}, config }));
    });
  const walletOf = (balance: number) => ({
    success: true,
    data: { wallets: [{ currency: 'NGN', wallet_type: 'LOCAL', balance }] },
  });
  const store = makeStore();
  const { getState, dispatch } = store;

  dispatch(setAuth(ada));
  const adasWallets = dispatch(fetchWallets());
  // The request must be out before the sign-out. Otherwise `answers[0]` would be undefined, and
  // `?.` would skip the answer without a word.
  await until(() => answers.length === 1);
  dispatch(setLogout());
  dispatch(setAuth(ben));
  answers[0]?.(walletOf(111));
  await adasWallets;
  expect(getState().wallet).toMatchObject({ wallets: [], hasLoaded: false, isLoading: false });

  // Shows that the store still accepts answers of the current session: the balance is Ben's 222,
  // not the late 111.
  const bensWallets = dispatch(fetchWallets());
  await until(() => answers.length === 2);
  answers[1]?.(walletOf(222));
  await bensWallets;
  expect(getState().wallet.activeWallet?.balance).toBe(222);
});

test("auth actions from a thunk of the previous player don't affect the next player's session", async () => {
  const { getState, dispatch } = makeStore();
  dispatch(setAuth(ada));
  let answer = () => {};
  // Lifts the resolver out of the promise, so the thunk waits until `answer()` is called, after
  // Ben's sign-in.
  const answered = new Promise<void>((resolve) => (answer = resolve));
  // `late` is the dispatch that the thunk received during Ada's session. The outer `dispatch`
  // belongs to no session, so using it inside would not test the dropping.
  const saving = dispatch(async (late: typeof dispatch) => {
    await answered;
    late(setUser({ ...ada.user, first_name: 'Ada' }));
    late(setLogout());
    // A late thunk is not run, so `setWallets` is never dispatched, but awaiting it must still
    // resolve or `saving` would not finish.
    await late(async (inner: typeof dispatch) =>
      inner(setWallets([{ currency: 'NGN', wallet_type: 'LOCAL', balance: 1 }])),
    );
  });
  dispatch(setLogout());
  dispatch(setAuth(ben));
  answer();
  await saving;
  expect(getState().auth).toMatchObject({ isLoggedIn: true, user: ben.user });
  expect(getState().wallet.wallets).toEqual([]);
});

test("a late setUser or cacheSet of the last player doesn't land in the next one's session", async () => {
  const { getState, dispatch } = makeStore();
  dispatch(setAuth(ada));
  // Taken while Ada is signed in, and handed to the second `cacheSet` below to mark that write as
  // begun in her session.
  const began = sessionEpoch();
  const waitingForTheDisk = cacheSet('home', 'of Ada');
  dispatch(setLogout());
  // A plain action passes through `dropLateResults` unchanged, so the refusal has to come from
  // elsewhere. It is tried while signed out and again under Ben.
  dispatch(setUser(ada.user));
  expect(getState().auth.user?.id).toBeUndefined();

  dispatch(setAuth(ben));
  dispatch(setUser(ada.user));
  // Both writes have to settle before the cache is read, or the null could just mean that they
  // were still on their way.
  await Promise.all([waitingForTheDisk, cacheSet('home', 'of Ada', began)]);
  expect([getState().auth.user, cacheGetSync('home')]).toEqual([ben.user, null]);
});

test('malformed entries of the wallet list are left out', async () => {
  const wallet = { currency: 'NGN', wallet_type: 'LOCAL', balance: 5 };
  // One entry is null and one has a text as its balance, and neither may cost the player the valid
  // third one.
  fakeService({ 'GET /v1/user/wallets': { wallets: [null, { currency: 'GHS', balance: 'x' }, wallet] } });
  const { getState, dispatch } = makeStore();
  dispatch(setAuth(ada));
  await dispatch(fetchWallets());
  expect(getState().wallet.wallets).toEqual([wallet]);
});

test('turning biometric sign-in on without new tokens keeps the session', () => {
  const { getState, dispatch } = makeStore();
  dispatch(setAuth(ada));
  // The payload carries the choice alone. Tokens missing from it must not overwrite those of the
  // session.
  dispatch(setEnableBiometricAuth({ enabledBiometricAuth: 'Yes' }));
  expect(getState().auth).toMatchObject(ada);
});

test("signing out clears the player's slices and keeps the device's", () => {
  const { getState, dispatch } = makeStore();
  dispatch(setAuth(ada));
  dispatch(setThemeMode('light'));
  dispatch(restoreBiometricEnrolment('credential'));
  dispatch(showAlert({ message: 'Hello' }));
  const { deviceId } = getState().auth;

  dispatch(setLogout());
  const once = getState();
  // A second sign-out must change nothing. The remembered email and the enrolment would be lost if
  // it started from scratch.
  dispatch(setLogout());
  expect(getState()).toEqual(once);
  expect(once.appModals.alert.show).toBe(false);
  expect(once.display.themeMode).toBe('light');
  // The token goes, while the device id, the email and the biometric enrolment stay for the next
  // sign-in.
  expect(once.auth).toMatchObject({
    isLoggedIn: false,
    token: null,
    signedOut: true,
    deviceId,
    enabledBiometricAuth: 'Yes',
    biometricAuthToken: 'credential',
    user: { email: 'ada@example.com' },
  });
});
