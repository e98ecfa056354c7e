import { expect, test } from './journey';

test("an update's download goes on after the network has cut it and the app was killed", async ({ phone, service }) => {
  await phone.signIn();
  await service.call('POST', '/releases/offer', {
    version: '1.1.0',
    route: 'direct_apk',
    title: 'Two new games',
    version_code: 2000,
    size_bytes: 300_000,
    cut_after_bytes: 100_000,
  });
  await phone.start();
  await phone.press('Download update');
  await phone.see('The connection dropped.');
  await phone.start();
  await phone.press('Download update');
  await phone.press('Install update');
  const loads = (await service.requests('/app-releases/*')).map(({ headers }) => headers.range);
  expect(loads).toEqual([undefined, 'bytes=100000-']);
  expect(phone.asked).toContainEqual({
    what: 'activity',
    details: expect.objectContaining({ type: 'application/vnd.android.package-archive' }),
  });
});

test('an update that arrives during the sign-up waits until the player has signed in', async ({ phone }) => {
  phone.owner.update = 'newer';
  phone.owner.updateTakesMs = 20_000;
  await phone.start();
  await phone.open('/auth/sign-up');
  await phone.press('Sign up with email');
  await phone.type(['First Name', 'Ngozi']);
  await phone.wait(20_000);
  expect(await phone.valueOf('First Name')).toBe('Ngozi');

  await phone.open('/auth/login');
  await phone.signIn('App update ready');
});
