import type { NativeSignInResult } from './nativeSignInResult';

type Kit = Pick<typeof import('react-native-fbsdk-next'), 'AccessToken' | 'LoginManager' | 'Settings'>;

/** Undefined until it was looked for, null when the build has none. */
let kit: Kit | null | undefined;

export function nativeFacebookAvailable(): boolean {
  return findKit() !== null;
}

/** Gives the player's access token, which the service checks. */
export async function signInWithNativeFacebook(options: {
  /** Asks for an account instead of taking that of the Facebook app. */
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

/** Starts the kit only when `wasUsed` says that this session came from it, in an earlier run of the app. */
export async function signOutNativeFacebook({ wasUsed = false } = {}): Promise<void> {
  try {
    (wasUsed ? findKit() : kit)?.LoginManager.logOut();
  } catch {
    // Nobody was signed in there.
  }
}

function findKit(): Kit | null {
  if (kit !== undefined) return kit;
  try {
    // Loading it throws where the native side is missing.
    const facebook = require('react-native-fbsdk-next') as Kit;
    // It starts with the first sign-in and not with the app, so that it learns nothing of other players.
    facebook.Settings.initializeSDK();
    kit = facebook;
  } catch {
    kit = null;
  }
  return kit;
}
