import type { NativeSignInResult } from './nativeSignInResult';

type Kit = Pick<typeof import('react-native-fbsdk-next'), 'AccessToken' | 'LoginManager' | 'Settings'>;

/** The native SDK: undefined before the first lookup, null when the build does not include it. */
let kit: Kit | null | undefined;

export function nativeFacebookAvailable(): boolean {
  return findKit() !== null;
}

/** Gives the player's access token, which the service checks. */
export async function signInWithNativeFacebook(options: {
  /** Shows the account chooser instead of using the Facebook app's account. */
  readonly forceAccountChooser?: boolean;
}): Promise<NativeSignInResult> {
  const facebook = findKit();
  if (!facebook) return { available: false, ok: false };
  const { AccessToken, LoginManager } = facebook;
  try {
    await signOutNativeFacebook();
    LoginManager.setLoginBehavior(options.forceAccountChooser ? 'web_only' : 'native_with_fallback');
    const answer = await LoginManager.logInWithPermissions(['public_profile', 'email']);
    if (answer.isCancelled) return { available: true, ok: false, cancelled: true };
    const token = (await AccessToken.getCurrentAccessToken())?.accessToken;
    if (token) return { available: true, ok: true, token };
    return { available: true, ok: false, message: 'Facebook did not return a session.' };
  } catch (error) {
    const message = (error instanceof Error && error.message) || 'Facebook sign-in failed.';
    return { available: true, ok: false, message };
  }
}

/** Signs out of the SDK. Initialises it only when `wasUsed` says that an earlier run signed in through it. */
export async function signOutNativeFacebook({ wasUsed = false } = {}): Promise<void> {
  try {
    (wasUsed ? findKit() : kit)?.LoginManager.logOut();
  } catch {
    // There was no Facebook session to end.
  }
}

function findKit(): Kit | null {
  if (kit !== undefined) return kit;
  try {
    // Importing the SDK throws when its native module is missing.
    const facebook = require('react-native-fbsdk-next') as Kit;
    // Initialise on first use and not at launch, so that the SDK collects nothing about players who never use it.
    facebook.Settings.initializeSDK();
    kit = facebook;
  } catch {
    kit = null;
  }
  return kit;
}
