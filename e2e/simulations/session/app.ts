/*
 * Joins a store, the shared HTTP client and the app's session functions into one object that a
 * simulation can drive. Requests leave through the adapter that the caller passes in, and the
 * store holds the session that the functions read when they are called. `start` does the device
 * and stored-session work first, then leaves slower checks running in the background.
 */
import type { AxiosAdapter } from 'axios';

import { loadUserRecord } from '@/account/loadUserRecord';
import { callApi } from '@/core/api/callApi';
import { httpClient } from '@/core/api/httpClient';
import { installAuthInterceptor } from '@/core/api/installInterceptors';
import { renewToken } from '@/core/api/sessionTokens';
import { type AuthUser, initDBAuthData, selectAuthToken } from '@/core/auth/authSlice';
import { ensureDeviceId } from '@/core/auth/deviceIdentity';
import { selectUserId } from '@/core/auth/userId';
import { isTimeSure, now } from '@/core/device/now';
import { sleep } from '@/core/time/sleep';
import { enrolBiometricSignIn } from '@/security/biometrics/enrolBiometricSignIn';
import { completeSignIn } from '@/session/completeSignIn';
import { validateAuthSession } from '@/session/restore/validateAuthSession';
import { completeEmailLogin } from '@/session/sessionApi';
import { signInWithBiometrics } from '@/session/sign-in/biometricSignIn';
import { signOut } from '@/session/signOut';
import { makeStore } from '@/store/makeStore';

/** The app without its screens. Each time this module is imported anew, it is another process. */
export function createApp(network: AxiosAdapter) {
  // This changes the module's one client, so a second app from the same import would take over the
  // first one's network.
  httpClient.defaults.adapter = network;
  const store = makeStore();
  installAuthInterceptor(store);
  // A function, so that each request carries the token that the store holds at that moment.
  const token = () => selectAuthToken(store.getState());

  return {
    auth: () => store.getState().auth,
    userId: () => selectUserId(store.getState()),
    now,
    isTimeSure,

    async start(): Promise<void> {
      await ensureDeviceId();
      // Awaited, because the login check below reads the store once.
      await store.dispatch(initDBAuthData());
      // The splash comes first.
      void sleep(2000).then(() => validateAuthSession(store));
      // A login without a user id gets its record in the background; `start` resolves without it.
      if (store.getState().auth.isLoggedIn && selectUserId(store.getState()) === '') void loadUserRecord(store);
    },
    signIn: (email: string, password: string) =>
      completeSignIn(store, {
        request: () =>
          completeEmailLogin('email', store.getState().auth.deviceId, { email, password, loginProvider: 'email' }),
        fallback: '',
      }),
    signInWithBiometrics: () => signInWithBiometrics(store),
    // A failed enrolment counts as false, while a failed biometric sign-in above still rejects.
    enrol: () => enrolBiometricSignIn(store).catch(() => false),
    signOut: () => signOut(store),

    /** What a screen loads. Resolves with the record, or null. */
    me: () =>
      callApi<AuthUser>('GET', '/v1/me', { token: token(), fallback: '' }).then(
        ({ data }) => data,
        () => null,
      ),
    flags: () => callApi('GET', '/v1/feature-flags', { token: token(), fallback: '' }).catch(() => null),
    change: () =>
      callApi('POST', '/v1/events', { token: token(), body: { events: [1] }, fallback: '' }).catch(() => null),
    // The service answers 401 even to a valid token, so renewing can't help, and this ends in
    // null.
    enterWrongPin: () => callApi('POST', '/v1/pin', { token: token(), fallback: '' }).catch(() => null),
    /** What the app does when its socket is refused. */
    renewForSocket: () => renewToken(store.getState().auth.token),
  };
}
