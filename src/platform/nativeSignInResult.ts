/** The outcome of a sign-in with the native Google or Facebook SDK. */
export type NativeSignInResult =
  /** The build does not include the SDK. */
  | { readonly available: false; readonly ok: false }
  | { readonly available: true; readonly ok: true; readonly token: string }
  /** The player cancelled, so no error is shown. */
  | { readonly available: true; readonly ok: false; readonly cancelled: true }
  | { readonly available: true; readonly ok: false; readonly cancelled?: undefined; readonly message: string };
