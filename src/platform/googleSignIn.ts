import type { NativeSignInResult } from './nativeSignInResult';
import { runtimeSettings } from './runtimeSettings';

type Kit = (typeof import('@react-native-google-signin/google-signin'))['GoogleSignin'];

const CANCELLED: NativeSignInResult = { available: true, ok: false, cancelled: true };
const CANCEL_CODES = ['12501', 'SIGN_IN_CANCELLED', '-5'];

/** The native SDK: undefined before the first lookup, null when the build does not include it. */
let kit: Kit | null | undefined;

/** Gives the player's ID token, which the service checks. */
export async function signInWithNativeGoogle(): Promise<NativeSignInResult> {
  const google = findKit();
  if (!google) return { available: false, ok: false };
  try {
    await google.hasPlayServices({ showPlayServicesUpdateDialog: true });
    // Sign out first, or the last account would be reused without showing the chooser.
    await google.signOut().catch(() => null);
    const answer = await google.signIn();
    if (answer.type === 'cancelled') return CANCELLED;
    const token = answer.data.idToken;
    if (token) return { available: true, ok: true, token };
    return { available: true, ok: false, message: 'Google did not return a sign-in token.' };
  } catch (error) {
    if (CANCEL_CODES.includes(String(Object(error).code))) return CANCELLED;
    const message = (error instanceof Error && error.message) || 'Google sign-in failed.';
    return { available: true, ok: false, message };
  }
}

export async function signOutNativeGoogle(): Promise<void> {
  await findKit()
    ?.signOut()
    .catch(() => null);
}

function findKit(): Kit | null {
  if (kit !== undefined) return kit;
  try {
    // Importing the SDK throws when its native module is missing.
    const { GoogleSignin } = require('@react-native-google-signin/google-signin') as { GoogleSignin: Kit };
    GoogleSignin.configure({
      webClientId: String(runtimeSettings().GOOGLE_CLIENT_ID),
      scopes: ['profile', 'email'],
      offlineAccess: false,
    });
    kit = GoogleSignin;
  } catch {
    kit = null;
  }
  return kit;
}
