import * as LocalAuthentication from 'expo-local-authentication';

import { secrets } from './memorySecureStore';

/** For tests that mock the biometrics package: a phone with an enrolled finger that matches, and an empty secure store. */
export function scriptBiometrics() {
  secrets.clear();
  const phone = jest.mocked(LocalAuthentication);
  phone.hasHardwareAsync.mockResolvedValue(true);
  phone.isEnrolledAsync.mockResolvedValue(true);
  phone.supportedAuthenticationTypesAsync.mockResolvedValue([LocalAuthentication.AuthenticationType.FINGERPRINT]);
  phone.authenticateAsync.mockReset().mockResolvedValue({ success: true });
  return { phone };
}
