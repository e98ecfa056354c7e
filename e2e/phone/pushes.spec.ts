import { test } from './journey';

test('a push opens its chat: it starts the app, or finds it in the background', async ({ phone }) => {
  const push = { title: 'Tunde', body: 'Good game!', data: { deep_link: '/user/messages/direct-ada-tunde' } };
  await phone.signIn();
  await phone.start(push);
  await phone.see('Message');
  await phone.back();
  await phone.see('New conversation');
  await phone.send('background');
  await phone.tap(push);
  await phone.see('Message');
});
