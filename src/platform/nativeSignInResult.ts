/** How a sign-in with the phone's own Google or Facebook kit ended. */
export type NativeSignInResult =
  /** This build has no such kit. */
  | { readonly available: false; readonly ok: false }
  | { readonly available: true; readonly ok: true; readonly token: string }
  /** The player turned back: nothing to say. */
  | { readonly available: true; readonly ok: false; readonly cancelled: true }
  | { readonly available: true; readonly ok: false; readonly cancelled?: undefined; readonly message: string };
