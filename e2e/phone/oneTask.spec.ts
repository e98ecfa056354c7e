import { test } from './journey';

// What a player does while the script is busy is handed over in one task, without a render between the events.

test('a password manager fills both fields of the sign-in', async ({ phone, service }) => {
  const { email, password } = await service.demoAccount();
  await phone.press('Skip');
  await phone.press('Sign in with Email');
  await phone.type(['Email', email], ['Password', password]);
  await phone.press('Continue');
  await phone.see('Go to wallet');
});
