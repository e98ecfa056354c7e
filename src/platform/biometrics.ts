import * as LocalAuthentication from 'expo-local-authentication';
import { Platform } from 'react-native';

/** Android 9 and 10 end an app that asks for a strong biometric or else the phone's PIN. */
const refusesStrongOrPin = Platform.Version === 28 || Platform.Version === 29;

/** A phone that can't say counts as one without. */
export function hasBiometricHardware(): Promise<boolean> {
  return LocalAuthentication.hasHardwareAsync().catch(() => false);
}

export function isBiometricEnrolled(): Promise<boolean> {
  return LocalAuthentication.isEnrolledAsync().catch(() => false);
}

/** The kinds that this phone has, in the words that a player reads. */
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
  user_cancel: 'cancelled',
  system_cancel: 'cancelled',
  lockout: 'lockedOut',
};

/** Asks for finger, face or the phone's own PIN. */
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
