import { fireEvent, screen } from '@testing-library/react-native';

import { cacheSet } from '@/core/device/appCache';
import { deferred } from '@/core/testing/deferred';
import { noAnswer, rawReply } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';
import { conversationsActions } from '@/messaging/conversationsSlice';
import { storedRow } from '@/messaging/thread/testRows';

import { DMChatScreen } from './DMChatScreen';

jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

const RECORD = 'GET /v1/conversations/c';
const MESSAGES = 'GET /v1/conversations/c/messages';
const READ = 'POST /v1/conversations/c/read';

const mine = { user_id: 'ada' };
const conversation = {
  id: 'c',
  type: 'direct',
  participants: [mine, { user_id: 'kofi', username: 'kofi', last_read_message_id: storedRow(2).id }],
};

test('on a dead line one banner stands above the saved messages, and its Retry loads all that failed', async () => {
  const isDead = () => Promise.reject(noAnswer());
  const app = await renderScreen(<DMChatScreen conversationId="c" />, {
    routes: { [RECORD]: isDead, [MESSAGES]: isDead },
  });
  await cacheSet('chat:dm:c', [storedRow(1)]);
  const retry = () => app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Retry' })));
  await retry();
  expect(screen.getByText(/saved messages/)).toBeOnTheScreen();

  Object.assign(app.service.routes, { [RECORD]: { conversation }, [MESSAGES]: { messages: [storedRow(1)] } });
  await retry();
  expect(screen.getAllByText('kofi')[0]).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test('a deleted message takes no ticks away, and a refused one stops no read mark', async () => {
  const app = await renderScreen(<DMChatScreen conversationId="c" />, {
    routes: {
      [RECORD]: { conversation },
      [MESSAGES]: { messages: [storedRow(1, mine), storedRow(2, mine)] },
      [READ]: {},
    },
  });
  await app.receive('conversation:message-deleted', { conversation_id: 'c', message_id: storedRow(2).id });
  expect(screen.getByRole('img', { name: 'Read' })).toBeOnTheScreen();

  const refused = { _local_id: 'local_1', _status: 'failed', _refused: true } as const;
  const message = storedRow(9, { id: 'local_1', unique_hash: 'local_1', ...mine, ...refused });
  await app.after(() => app.store.dispatch(conversationsActions.addOptimistic({ threadId: 'c', message })));
  await app.receive('conversation:message-added', { ...storedRow(3), conversation_id: 'c' });
  expect(app.service.sent(READ).at(-1)?.body).toEqual({ up_to_message_id: storedRow(3).id });
});

test('a live message is marked read only when none before it may be missing', async () => {
  const app = await renderScreen(<DMChatScreen conversationId="c" />, {
    routes: { [RECORD]: { conversation }, [MESSAGES]: { messages: [storedRow(1)] }, [READ]: {} },
  });
  const marked = () =>
    app.service.sent(READ).map(({ body }) => (body as { up_to_message_id: string }).up_to_message_id);
  const answer = deferred<unknown>();
  app.service.routes[MESSAGES] = () => answer.promise;
  for (const event of ['disconnect', 'connect']) await app.receive(event);
  await app.receive('conversation:message-added', { ...storedRow(3), conversation_id: 'c' });
  await app.pass(10_000);
  expect(marked()).toEqual([storedRow(1).id]);
  await app.after(() => answer.reject(rawReply(503, '')));
  await app.pass(10_000);
  expect(marked()).toEqual([storedRow(1).id]);
  app.service.routes[MESSAGES] = { messages: [1, 2, 3].map((n) => storedRow(n)) };
  await app.pass(60_000);
  expect(marked()).toEqual([1, 3].map((n) => storedRow(n).id));
});
