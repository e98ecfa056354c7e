import * as LocalAuthentication from 'expo-local-authentication';

/** A phone that can't say counts as one without. */
export function hasBiometricHardware(): Promise<boolean> {
  return LocalAuthentication.hasHardwareAsync().catch(() => false);
}

export function isBiometricEnrolled(): Promise<boolean> {
  return LocalAuthentication.isEnrolledAsync().catch(() => false);
}
