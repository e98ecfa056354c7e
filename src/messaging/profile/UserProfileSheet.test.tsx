import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { type SheetUser, UserProfileSheet } from './UserProfileSheet';

function Host({ id }: { readonly id: string }) {
  const [user, setUser] = useState<SheetUser | null>({ id, name: 'Tunde', username: 'tunde_a' });
  return <UserProfileSheet user={user} onClose={() => setUser(null)} />;
}

async function open(routes: FakeRoutes, id = 'tunde') {
  const app = await renderScreen(<Host id={id} />, {
    routes: { 'GET /v1/chat/safety': { blocked_user_ids: [] }, ...routes },
  });
  const press = (name: string, role = 'button') => app.after(() => fireEvent.press(screen.getByRole(role, { name })));
  return { ...app, press };
}

test('a blocked player can be messaged again only once the unblock went through', async () => {
  const app = await open({
    'GET /v1/chat/safety': { blocked_user_ids: ['tunde'] },
    'DELETE /v1/chat/blocks/tunde': () => Promise.reject(refusal('Not now.')),
    'POST /v1/conversations': { conversation: { id: 'chat-1' } },
  });
  await app.press('Unblock this player');
  expect(screen.getByText('Not now.')).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Message' })).toBeNull();

  app.service.routes['DELETE /v1/chat/blocks/tunde'] = {};
  await app.press('Unblock this player');
  await app.press('Message');
  expect(app.location()).toBe('/user/messages/chat-1');
});

test('closing the sheet cancels the chat that it was opening, and a block outlives an older answer', async () => {
  const [chat, safety] = [deferred<unknown>(), deferred<unknown>()];
  const app = await open(
    {
      'GET /v1/chat/safety': () => safety.promise,
      'POST /v1/chat/blocks': {},
      'POST /v1/conversations': () => chat.promise,
    },
    'bola',
  );
  await app.press('Message');
  await app.press('Block this player');
  app.service.routes['GET /v1/chat/safety'] = { blocked_user_ids: ['bola'] };
  await app.after(() => safety.resolve({ blocked_user_ids: [] }));
  expect(screen.getByRole('button', { name: 'Unblock this player' })).toBeTruthy();

  fireEvent.press(screen.getAllByRole('button', { name: 'Close' }).at(-1) as never);
  await app.after(() => chat.resolve({ conversation: { id: 'chat-1' } }));
  expect(app.location()).toBe('/');
});

test('a report needs a reason, leaves out a blank note, and then offers the block', async () => {
  const app = await open({ 'POST /v1/chat/reports': {}, 'POST /v1/chat/blocks': {} });
  await app.press('Report this player');
  await app.pass(350);
  await app.press('Send report');
  await app.press('Spam', 'radio');
  fireEvent.changeText(screen.getByLabelText('More details for our team'), '  ');
  await app.press('Send report');
  expect(app.service.sent('POST /v1/chat/reports').map(({ body }) => body)).toEqual([
    { target_type: 'user', target_id: 'tunde', reason: 'spam' },
  ]);
  await app.press('Block @tunde_a');
  expect(screen.getByText(/^You have blocked @tunde_a/)).toBeTruthy();
});

test('a failed load of the blocks is tried again by the next sheet that opens', async () => {
  const app = await open({ 'GET /v1/chat/safety': () => Promise.reject(refusal('Down.', {}, 503)) });
  await app.signIn({ id: 'sade' });
  app.service.routes['GET /v1/chat/safety'] = { report_reasons: [{ key: 'rude', label: 'Rudeness' }] };
  await app.press('Report this player');
  await app.pass(350);
  await app.pass();
  expect(screen.getByRole('radio', { name: 'Rudeness' })).toBeTruthy();
});

test("the next player to sign in has none of the last one's blocks, and can't block themselves", async () => {
  const app = await open({ 'GET /v1/chat/safety': { blocked_user_ids: ['tunde'] } });
  app.service.routes['GET /v1/chat/safety'] = () => Promise.reject(refusal('Down.', {}, 503));
  await app.signIn({ id: 'kofi' });
  expect(screen.getByRole('button', { name: 'Block this player' })).toBeTruthy();
  await app.signIn({ id: 'tunde' });
  expect(screen.getByText('This is you')).toBeTruthy();
  expect(screen.queryByRole('button', { name: /this player/ })).toBeNull();
});
