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

/** Asks for finger, face or the phone's own PIN. Whatever else happens than a match is a no. */
export async function confirmBiometrics(prompt: LocalAuthentication.LocalAuthenticationOptions): Promise<boolean> {
  const isStrongAlone = prompt.biometricsSecurityLevel === 'strong' && refusesStrongOrPin;
  const asked = isStrongAlone ? { ...prompt, disableDeviceFallback: true } : prompt;
  const result = await LocalAuthentication.authenticateAsync(asked).catch(() => null);
  return result?.success === true;
}
