import { expect, test } from './journey';

test('biometrics are offered on the way to a link, and then sign the player in', async ({ phone }) => {
  phone.owner.biometrics = 'user_cancel';
  await phone.start('/user/games/history');
  await phone.signIn('Enable Biometrics');
  await phone.press('Enable Biometrics');
  await phone.see('Biometric authentication was cancelled.');
  phone.owner.biometrics = 'match';
  await phone.press('Enable Biometrics');
  await phone.see('Game history');

  await phone.start();
  await phone.open('/user/account');
  await phone.press('Sign Out');
  await phone.press('Sign in with biometrics');
  await phone.see('Go to wallet');
  expect(phone.asked.filter(({ what }) => what === 'biometrics')).toHaveLength(3);
});
