import type { NativeSignInResult } from './nativeSignInResult';

/** There is no native Google SDK in a browser: sign-in uses the provider's web page. */
export async function signInWithNativeGoogle(): Promise<NativeSignInResult> {
  return { available: false, ok: false };
}

export async function signOutNativeGoogle(): Promise<void> {}
