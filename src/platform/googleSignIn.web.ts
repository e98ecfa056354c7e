import type { NativeSignInResult } from './nativeSignInResult';

/** A browser has no Google kit: the provider's own page takes its place. */
export async function signInWithNativeGoogle(): Promise<NativeSignInResult> {
  return { available: false, ok: false };
}

export async function signOutNativeGoogle(): Promise<void> {}
