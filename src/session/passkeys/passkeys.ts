import { WEB_ORIGIN } from '@/core/settings/settings';

/** How a passkey ceremony ended. Without passkeys it is always `ok` false with a message. */
export type PasskeyResult = {
  readonly ok: boolean;
  /** The player dismissed the system prompt, so no error is shown. */
  readonly cancelled?: true;
  readonly message?: string;
  readonly errorName?: string;
  /** How many passkeys the account holds. */
  readonly registeredCredentials?: number;
  readonly data?: Readonly<Record<string, unknown>>;
  readonly reason?: 'unregistered_credential';
};

const UNSUPPORTED: PasskeyResult = { ok: false, message: 'This browser does not support biometric sign-in.' };

// The app uses the phone's biometrics instead of passkeys, so every function below reports "unsupported".

/** @public */
export const webauthnSupported = (): boolean => false;
/** @public */
export const platformAuthenticatorAvailable = async (): Promise<boolean> => false;
/** @public */
export const describeThisDevice = (): string => 'This device';
/** @public */
export const enrolWebauthn = async (_options?: { readonly anyAuthenticator?: boolean }): Promise<PasskeyResult> =>
  UNSUPPORTED;
/** @public */
export const signInWithWebauthn = async (_options?: { readonly email?: string }): Promise<PasskeyResult> => UNSUPPORTED;
/** @public */
export const assertWebauthnForStepUp = async (): Promise<PasskeyResult> => ({
  ok: false,
  message: 'Not available on this platform.',
});
/** @public */
export const listWebauthnCredentials = async (): Promise<readonly Readonly<Record<string, unknown>>[]> => [];
/** @public */
export const removeWebauthnCredential = async (_credentialId: string): Promise<boolean> => false;

/**
 * What to tell a player whose passkey could not be made.
 *
 * @public
 */
export function explainWebauthnError(name: string, fallbackMessage?: string, registeredCount?: number): string {
  const hasNone = registeredCount === 0;
  switch (name) {
    case 'NotSupportedError':
      return 'This device does not have a screen lock or fingerprint/face unlock that we can use. Set one up in your device settings, then try again.';
    case 'SecurityError':
      return `Biometric sign-in could not be set up on this page. Make sure you are on ${new URL(WEB_ORIGIN).host} and not inside another app’s in-app browser.`;
    case 'InvalidStateError':
      return hasNone
        ? 'Your device says it already has a Brevanto passkey, but your account has none — so that key cannot sign you in and is only getting in the way. Open your password manager (Passwords, passkeys & accounts), remove the old Brevanto entry, then try again. You can also use another device or app below.'
        : 'This device is already set up for biometric sign-in.';
    case 'ConstraintError':
      return 'Your device could not create a passkey with the security we require. Check that a screen lock is set, then try again.';
    case 'UnknownError':
    case 'NotReadableError':
      return hasNone
        ? 'This device would not create a new passkey, and your account does not have one yet — so nothing you rely on is at risk. Try these in order: update Google Play services and Android System WebView from the Play Store; use another device or app below; or remove any old Brevanto passkey saved in your password manager, which cannot sign you in but can block a new one.'
        : 'This device would not create a new passkey. Nothing is wrong with your account, and any passkey you already have still works. Try another way below, or check which app handles passkeys in your device settings (Passwords, passkeys & accounts).';
    default:
      return fallbackMessage || 'Biometric setup could not be completed.';
  }
}
