import type { ItemYesNoEnum } from '@/core/enums';
import { isObject, isString } from '@/core/text/textUtils';
import { crashReporter } from '@/platform/crashReporter';
import { deleteItem, getItem, setItem } from '@/platform/secureStore';

/** The session record in secure storage, the only place on the device that holds tokens. */
export type SecureAuthTokens = {
  /** Whose tokens they are; empty when nobody is signed in. */
  readonly userId: string;
  readonly token: string | null;
  readonly refreshToken: string | null;
  readonly biometricAuthToken: string | null;
  readonly isLoggedIn: boolean;
  /** The player or the service ended the session on this device. */
  readonly signedOut: boolean;
  readonly enabledBiometricAuth: ItemYesNoEnum | '';
  readonly deviceId: string | null;
};

/** A credential that survives sign-out, so it says whose it is. */
export type OwnedCredential = { readonly userId: string; readonly credential: string };

const SESSION_KEY = 'qlr_auth_tokens_v1';
const BIOMETRIC_KEY = 'qlr_biometric_cred_v1';
const TRANSACTION_BIOMETRIC_KEY = 'qlr_txn_biometric_cred_v1';

export async function writeSecureAuthTokens(record: SecureAuthTokens): Promise<void> {
  await guarded('writeSecureAuthTokens', () => setItem(SESSION_KEY, JSON.stringify(record)));
}

export function readSecureAuthTokens(): Promise<SecureAuthTokens | null> {
  return guarded('readSecureAuthTokens', async () => {
    const text = await getItem(SESSION_KEY);
    return text ? toRecord(JSON.parse(text)) : null;
  });
}

/** Whether a session record is stored. Also true when the storage can't be read. */
export async function hasSecureAuthTokens(): Promise<boolean> {
  try {
    return Boolean(await getItem(SESSION_KEY));
  } catch {
    return true;
  }
}

/** @public */
export async function clearSecureAuthTokens(): Promise<void> {
  await guarded('clearSecureAuthTokens', () => deleteItem(SESSION_KEY));
}

/** Stores the biometric sign-in credential. A blank value leaves the stored one unchanged. */
export async function writeBiometricCredential(value: string | null | undefined, userId: string): Promise<void> {
  await guarded('writeBiometricCredential', () => writeOwned(BIOMETRIC_KEY, value, userId));
}

export function readBiometricCredential(): Promise<OwnedCredential | null> {
  return guarded('readBiometricCredential', async () => toOwned(await getItem(BIOMETRIC_KEY)));
}

export async function clearBiometricCredential(): Promise<void> {
  await guarded('clearBiometricCredential', () => deleteItem(BIOMETRIC_KEY));
}

/** Stores the transaction credential. A blank value is ignored. */
export async function writeTransactionBiometricCredential(
  value: string | null | undefined,
  userId: string,
): Promise<void> {
  await guarded('writeTransactionBiometricCredential', () => writeOwned(TRANSACTION_BIOMETRIC_KEY, value, userId));
}

/** The player's transaction credential; null when there is none or it belongs to another player. */
export function readTransactionBiometricCredential(userId: string): Promise<string | null> {
  return guarded('readTransactionBiometricCredential', async () => {
    const stored = toOwned(await getItem(TRANSACTION_BIOMETRIC_KEY));
    return stored?.userId === userId ? stored.credential : null;
  });
}

export async function clearTransactionBiometricCredential(): Promise<void> {
  await guarded('clearTransactionBiometricCredential', () => deleteItem(TRANSACTION_BIOMETRIC_KEY));
}

function toRecord(stored: unknown): SecureAuthTokens | null {
  if (!isObject(stored)) return null;
  return {
    userId: textOrNull(stored.userId) ?? '',
    token: textOrNull(stored.token),
    refreshToken: textOrNull(stored.refreshToken),
    biometricAuthToken: textOrNull(stored.biometricAuthToken),
    isLoggedIn: stored.isLoggedIn === true,
    signedOut: stored.signedOut === true,
    enabledBiometricAuth: yesNoOrEmpty(stored.enabledBiometricAuth),
    deviceId: textOrNull(stored.deviceId),
  };
}

function textOrNull(value: unknown): string | null {
  return isString(value) ? value : null;
}

export function yesNoOrEmpty(value: unknown): ItemYesNoEnum | '' {
  return value === 'Yes' || value === 'No' ? value : '';
}

async function writeOwned(key: string, value: string | null | undefined, userId: string): Promise<void> {
  const credential = value?.trim();
  if (credential) await setItem(key, JSON.stringify({ userId, credential }));
}

function toOwned(text: string | null): OwnedCredential | null {
  const stored: unknown = text ? JSON.parse(text) : null;
  if (!isObject(stored) || !isString(stored.credential) || stored.credential === '') return null;
  return { userId: textOrNull(stored.userId) ?? '', credential: stored.credential };
}

/** Runs a secure-storage operation. A failure is reported and gives null, as if nothing were stored. */
async function guarded<Result>(operation: string, work: () => Promise<Result>): Promise<Result | null> {
  try {
    return await work();
  } catch {
    reportSecureStoreError(operation);
    return null;
  }
}

function reportSecureStoreError(operation: string): void {
  try {
    crashReporter.recordCustomEvent('SecureStoreError', operation, { operation });
  } catch {
    // A failed crash report must not fail the storage call.
  }
}
