import * as LocalAuthentication from 'expo-local-authentication';

/** A phone that can't say counts as one without. */
export function hasBiometricHardware(): Promise<boolean> {
  return LocalAuthentication.hasHardwareAsync().catch(() => false);
}

export function isBiometricEnrolled(): Promise<boolean> {
  return LocalAuthentication.isEnrolledAsync().catch(() => false);
}

/** Asks for finger, face or the phone's own PIN. Whatever else happens than a match is a no. */
export async function confirmBiometrics(prompt: LocalAuthentication.LocalAuthenticationOptions): Promise<boolean> {
  const result = await LocalAuthentication.authenticateAsync(prompt).catch(() => null);
  return result?.success === true;
}
