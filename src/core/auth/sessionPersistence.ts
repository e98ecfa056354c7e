import type { Middleware } from '@reduxjs/toolkit';

import { DBInstance } from '@/core/device/database';
import { newEntity } from '@/core/device/newEntity';
import { ItemYesNoEnum, StoreEntitiesEnum } from '@/core/enums';
import { crashReporter } from '@/platform/crashReporter';

import {
  authReducer,
  type AuthState,
  clearPostLoginRedirect,
  endStoredSession,
  initDBAuthData,
  setAuth,
  setDisableBiometricAuth,
  setEnableBiometricAuth,
  setLogout,
  setPostLoginRedirect,
  setRefreshedTokens,
  setUser,
  type StoredAuth,
  toStoredAuth,
} from './authSlice';
import {
  clearBiometricCredential,
  hasSecureAuthTokens,
  readBiometricCredential,
  readSecureAuthTokens,
  writeBiometricCredential,
  writeSecureAuthTokens,
} from './secureRecords';
import { userIdOf } from './userId';

/** What the device keeps for biometric sign-in. */
type Biometrics = { readonly token: string; readonly choice: ItemYesNoEnum | '' };

type Write = { readonly name: string; readonly run: () => Promise<void> };

let queue: Promise<void> = Promise.resolve();

/**
 * Mirrors the session to the device after every action that changes it: the tokens to secure storage, the rest
 * to the local table. `openSignIn` runs once a session has ended.
 */
export function authPersistMiddleware(openSignIn: () => void): Middleware<object, { readonly auth: AuthState }> {
  return ({ getState }) =>
    (next) =>
    (action) => {
      const wasSupportView = Boolean(getState().auth.supportView);
      const result = next(action);
      const { auth } = getState();
      const isSignOut = setLogout.match(action);
      // A support view shows somebody else's account: this device's own session stays as it is stored.
      const isForeign = Boolean(auth.supportView) || (wasSupportView && isSignOut);
      const write = isForeign ? null : writeFor(action, auth);
      if (write) enqueue(write);
      if (isSignOut) setTimeout(() => quietly(openSignIn), 0);
      return result;
    };
}

/** Runs the writes one at a time, reads included, so that a slow write can't undo a later sign-out. */
function enqueue({ name, run }: Write): void {
  queue = queue.then(run).catch((error: unknown) => reportError(`${name} persist failed`, error));
}

function writeFor(action: unknown, auth: AuthState): Write | null {
  if (setAuth.match(action)) {
    const isBiometricSignIn = Boolean(action.payload.biometricAuthToken?.trim());
    return { name: 'setAuth', run: () => persistSetAuth(auth, isBiometricSignIn) };
  }
  if (setLogout.match(action)) return { name: 'setLogout', run: () => persistLogout(auth) };
  if (setEnableBiometricAuth.match(action)) {
    const credential = action.payload.biometricAuthToken;
    return { name: 'setEnableBiometric', run: () => persistEnableBiometric(auth, credential) };
  }
  if (setDisableBiometricAuth.match(action)) {
    return { name: 'setDisableBiometric', run: () => persistDisableBiometric(auth) };
  }
  if (setRefreshedTokens.match(action)) {
    return { name: 'setRefreshedTokens', run: () => persistRefreshedTokens(auth) };
  }
  if (endStoredSession.match(action)) return { name: 'endStoredSession', run: () => persistFields(auth) };
  if (setUser.match(action)) return { name: 'setUser', run: () => persistFields(auth) };
  if (setPostLoginRedirect.match(action) || clearPostLoginRedirect.match(action)) {
    return { name: 'postLoginRedirect', run: () => persistFields(auth) };
  }
  if (initDBAuthData.fulfilled.match(action)) {
    const isStored = Boolean(toStoredAuth(action.payload.authEntity?.value)?.deviceId);
    return isStored ? null : { name: 'initDBAuthData', run: () => persistFields(auth) };
  }
  return null;
}

async function persistSetAuth(auth: AuthState, isBiometricSignIn: boolean): Promise<void> {
  const stored = await readStored();
  if (!isBiometricSignIn && (await readBiometricCredential())?.userId !== userIdOf(auth.user)) {
    await clearBiometricCredential();
    await writeToDb(auth, { token: '', choice: stored?.choice === ItemYesNoEnum.NO ? stored.choice : '' });
    return;
  }
  const own = isBiometricSignIn ? auth.refreshToken : auth.biometricAuthToken;
  const token = (isEnabled(auth) && own) || stored?.token || '';
  await writeToDb(auth, { token, choice: token ? ItemYesNoEnum.YES : (stored?.choice ?? '') });
}

/** The stored session loses its tokens and keeps what the next biometric sign-in needs. */
async function persistLogout(auth: AuthState): Promise<void> {
  const stored = await readStored();
  if (!stored && !(await hasSecureAuthTokens())) return;
  const inMemory = (isEnabled(auth) && auth.biometricAuthToken) || '';
  await writeToDb(
    { ...auth, postLoginRedirect: null },
    { token: stored?.token || inMemory, choice: stored?.choice || auth.enabledBiometricAuth },
  );
}

async function persistEnableBiometric(auth: AuthState, credential: string | null | undefined): Promise<void> {
  const token = (isEnabled(auth) && (credential || auth.refreshToken)) || '';
  await writeBiometricCredential(token, userIdOf(auth.user));
  await writeToDb(auth, { token, choice: auth.enabledBiometricAuth });
}

async function persistDisableBiometric(auth: AuthState): Promise<void> {
  await clearBiometricCredential();
  await writeToDb(auth, { token: '', choice: auth.enabledBiometricAuth });
}

/** A rotated refresh token never takes the place of the biometric credential. */
async function persistRefreshedTokens(auth: AuthState): Promise<void> {
  const stored = await readStored();
  const biometrics = stored?.token
    ? { token: stored.token, choice: auth.enabledBiometricAuth || stored.choice }
    : { token: (isEnabled(auth) && auth.refreshToken) || '', choice: auth.enabledBiometricAuth };
  await writeToDb(auth, biometrics);
}

async function persistFields(auth: AuthState): Promise<void> {
  const token = (await readStored())?.token || auth.biometricAuthToken || '';
  await writeToDb(auth, { token, choice: auth.enabledBiometricAuth });
}

/** Null when the device holds no session, or none that can be read. */
async function readStored(): Promise<Biometrics | null> {
  const secure = await readSecureAuthTokens();
  if (secure) return { token: secure.biometricAuthToken ?? '', choice: secure.enabledBiometricAuth };
  const local = await readLocal().catch(() => null);
  return local && { token: '', choice: local.enabledBiometricAuth };
}

async function readLocal(): Promise<StoredAuth | null> {
  const db = await DBInstance.platformDBInstance.connect();
  return toStoredAuth((await db.getAppStoreEntity(StoreEntitiesEnum.AUTH))?.value);
}

async function writeToDb(session: AuthState, { token: biometricAuthToken, choice }: Biometrics): Promise<void> {
  // While the player signs out, the app still needs the session that the device has already forgotten.
  const auth = session.signedOut ? authReducer(session, setLogout()) : session;
  const { token, refreshToken, biometricAuthToken: _, ...fields } = auth;
  // Write the tokens first, whether or not the local table works: they must survive if the app is killed now.
  await writeSecureAuthTokens({
    userId: userIdOf(auth.user),
    token,
    refreshToken,
    biometricAuthToken,
    isLoggedIn: auth.isLoggedIn,
    signedOut: auth.signedOut ?? false,
    enabledBiometricAuth: choice,
    deviceId: auth.deviceId,
  });
  const db = await DBInstance.platformDBInstance.connect();
  const value = { ...fields, enabledBiometricAuth: choice };
  await db.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.AUTH, value));
}

function isEnabled(auth: AuthState): boolean {
  return auth.enabledBiometricAuth === ItemYesNoEnum.YES;
}

function quietly(work: () => void): void {
  try {
    work();
  } catch {
    // A failed crash report or navigation must not break session handling.
  }
}

function reportError(message: string, error: unknown): void {
  const isError = error instanceof Error;
  quietly(() =>
    crashReporter.recordCustomEvent('AuthPersistError', message, {
      errorMessage: isError ? error.message : 'Unknown error',
      stack: (isError && error.stack) || 'No stack trace',
    }),
  );
}
