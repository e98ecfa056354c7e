import * as LocalAuthentication from 'expo-local-authentication';
import * as SecureStore from 'expo-secure-store';

/** For tests that mock these two packages: a phone with an enrolled finger that matches, and an empty secure store. */
export function scriptBiometrics() {
  const secrets = new Map<string, string>();
  jest.mocked(SecureStore.getItemAsync).mockImplementation(async (key) => secrets.get(key) ?? null);
  jest.mocked(SecureStore.setItemAsync).mockImplementation(async (key, text) => void secrets.set(key, text));
  jest.mocked(SecureStore.deleteItemAsync).mockImplementation(async (key) => void secrets.delete(key));

  const phone = jest.mocked(LocalAuthentication);
  phone.hasHardwareAsync.mockResolvedValue(true);
  phone.isEnrolledAsync.mockResolvedValue(true);
  phone.supportedAuthenticationTypesAsync.mockResolvedValue([LocalAuthentication.AuthenticationType.FINGERPRINT]);
  phone.authenticateAsync.mockReset().mockResolvedValue({ success: true });
  return { phone, secrets };
}
