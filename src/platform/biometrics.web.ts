import type { PromptOutcome } from './biometrics';

/** A browser has no biometric hardware that an app may ask. */
export async function hasBiometricHardware(): Promise<boolean> {
  return false;
}

export async function isBiometricEnrolled(): Promise<boolean> {
  return false;
}

export async function confirmBiometrics(_prompt: object): Promise<boolean> {
  return false;
}

export async function supportedBiometrics(): Promise<string[]> {
  return [];
}

export async function promptBiometrics(_prompt: object): Promise<PromptOutcome> {
  return 'notEnrolled';
}
