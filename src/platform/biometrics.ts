import * as LocalAuthentication from 'expo-local-authentication';
import { Platform } from 'react-native';

/** Android 9 and 10 crash an app that asks for a strong biometric with the device PIN as fallback. */
const refusesStrongOrPin = Platform.Version === 28 || Platform.Version === 29;

/** Whether the phone has biometric hardware; false when the query fails. */
export function hasBiometricHardware(): Promise<boolean> {
  return LocalAuthentication.hasHardwareAsync().catch(() => false);
}

export function isBiometricEnrolled(): Promise<boolean> {
  return LocalAuthentication.isEnrolledAsync().catch(() => false);
}

/** The display names of the biometric types that this phone supports. */
export async function supportedBiometrics(): Promise<string[]> {
  const { AuthenticationType, supportedAuthenticationTypesAsync } = LocalAuthentication;
  const types: readonly number[] = await supportedAuthenticationTypesAsync().catch(() => []);
  return [
    ...(types.includes(AuthenticationType.FINGERPRINT) ? ['fingerprint'] : []),
    ...(types.includes(AuthenticationType.FACIAL_RECOGNITION) ? ['face recognition'] : []),
  ];
}

/** 'error' means that the prompt itself broke. */
export type PromptOutcome = 'matched' | 'notEnrolled' | 'cancelled' | 'lockedOut' | 'failed' | 'error';

const FAILURES: Partial<Record<string, PromptOutcome>> = {
  not_enrolled: 'notEnrolled',
  // Also where the phone knows only a face, and a stronger biometric was asked for.
  not_available: 'notEnrolled',
  user_cancel: 'cancelled',
  system_cancel: 'cancelled',
  lockout: 'lockedOut',
};

/** Shows the system prompt for a fingerprint, a face or the device PIN. */
export async function promptBiometrics(prompt: LocalAuthentication.LocalAuthenticationOptions): Promise<PromptOutcome> {
  const isStrongAlone = prompt.biometricsSecurityLevel === 'strong' && refusesStrongOrPin;
  const asked = isStrongAlone ? { ...prompt, disableDeviceFallback: true } : prompt;
  const result = await LocalAuthentication.authenticateAsync(asked).catch(() => null);
  if (!result) return 'error';
  return result.success ? 'matched' : (FAILURES[result.error] ?? 'failed');
}

/** The same prompt for a caller that only needs a yes or a no. */
export async function confirmBiometrics(prompt: LocalAuthentication.LocalAuthenticationOptions): Promise<boolean> {
  return (await promptBiometrics(prompt)) === 'matched';
}
