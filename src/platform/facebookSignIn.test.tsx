/*
 * Runs the sign-out against a mocked SDK, first without and then with a record of earlier use.
 */
import { LoginManager, Settings } from 'react-native-fbsdk-next';

import { signOutNativeFacebook } from './facebookSignIn';

jest.mock('react-native-fbsdk-next', () => ({
  Settings: { initializeSDK: jest.fn() },
  LoginManager: { logOut: jest.fn() },
}));

test('a sign-out initialises the SDK only for a player who signed in with it', async () => {
  await signOutNativeFacebook();
  expect(Settings.initializeSDK).not.toHaveBeenCalled();
  // Must come second: it caches the SDK, which a plain sign-out would then use.
  await signOutNativeFacebook({ wasUsed: true });
  expect(LoginManager.logOut).toHaveBeenCalledTimes(1);
});
