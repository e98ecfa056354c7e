/*
 * Checks that a failed message load shows its error instead of the empty-chat text, and that the
 * empty text does appear once a retry succeeds with no messages.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { GroupChatScreen } from './GroupChatScreen';

test('a chat that failed to load is not called empty', async () => {
  const COMMENTS = 'GET /v1/groups/g/comments';
  const app = await renderScreen(<GroupChatScreen groupId="g" />, {
    routes: {
      [COMMENTS]: () => Promise.reject(refusal('Down', {}, 503)),
      'GET /v1/groups/g': { group: { _id: 'g' }, members: [] },
    },
  });
  expect(screen.getByText('Down')).toBeOnTheScreen();
  expect(screen.queryByText(/^No messages yet/)).toBeNull();

  // The route is replaced before the press, so Retry gets an empty but successful answer.
  app.service.routes[COMMENTS] = { comments: [] };
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Retry' })));
  expect(screen.getByText(/^No messages yet/)).toBeOnTheScreen();
});
