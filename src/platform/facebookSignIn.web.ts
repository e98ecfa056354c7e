import type { NativeSignInResult } from './nativeSignInResult';

/** A browser has no Facebook kit: the provider's own page takes its place. */
export function nativeFacebookAvailable(): boolean {
  return false;
}

export async function signInWithNativeFacebook(_options: {
  readonly forceAccountChooser?: boolean;
}): Promise<NativeSignInResult> {
  return { available: false, ok: false };
}

export async function signOutNativeFacebook(): Promise<void> {}
