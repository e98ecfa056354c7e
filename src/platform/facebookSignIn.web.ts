import type { NativeSignInResult } from './nativeSignInResult';

/** There is no native Facebook SDK in a browser: sign-in uses the provider's web page. */
export function nativeFacebookAvailable(): boolean {
  return false;
}

export async function signInWithNativeFacebook(_options: {
  readonly forceAccountChooser?: boolean;
}): Promise<NativeSignInResult> {
  return { available: false, ok: false };
}

export async function signOutNativeFacebook(): Promise<void> {}
