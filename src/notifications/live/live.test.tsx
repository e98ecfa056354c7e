import { fireEvent, screen } from '@testing-library/react-native';

import { followChannel } from '@/core/api/news';
import { initDBAuthData } from '@/core/auth/authSlice';
import { rawReply } from '@/core/testing/fakeService';
import { comeBack } from '@/kit/testing/fakeAppState';
import { renderScreen } from '@/kit/testing/renderScreen';
import { selectMessagesUnread } from '@/messaging/selectConversations';
import { testNotification as item } from '@/notifications/testNotification';
import { SoundService } from '@/play/sound/SoundService';

import { setSoundPref } from './chime';
import { isAlreadyInView } from './isAlreadyInView';
import { NotificationBanner } from './NotificationBanner';
import { UnreadBadgesSync } from './UnreadBadgesSync';

const mockPlay = jest.fn();
let mockIsOpen = true;
jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));
jest.mock('@/platform/appState', () => ({
  ...jest.requireActual('@/kit/testing/fakeAppState'),
  isForeground: () => mockIsOpen,
}));
jest.mock('@/platform/audio', () => ({
  setAudioMode: async () => {},
  createPlayer: () => ({ rewind() {}, play: mockPlay }),
}));

test.each([
  ['social', 'conversation', '/user/messages/7', true],
  ['social', 'conversation', '/user/messages/7/info', true],
  ['social', 'conversation', '/user/messages/77', false],
  ['social', 'tournament_group', '/user/tournaments/group/7/chat', true],
  ['social', 'tournament_group', '/user/tournaments/group/7', false],
  ['', 'tournament_group', '/user/tournaments/group/7/chat', true],
  ['engagement', 'tournament_group', '/user/tournaments/group/7/chat', false],
  ['transactional', 'wallet', '/user/notifications/detail', true],
  ['transactional', 'wallet', '/play', false],
])('a %s notification of %s 7 is already in view at %s: %s', (category, source_kind, path, isInView) => {
  expect(isAlreadyInView({ category, source_kind, source_id: '7' }, path)).toBe(isInView);
});

test('messages chime once a burst, never in a game or in the background; other kinds only when asked for', async () => {
  const { receive, pass, after } = await renderScreen(<NotificationBanner />);
  const chimesFor = async (kind: string) => {
    mockPlay.mockClear();
    await receive('user:notification', item(kind, 0, { kind }));
    return mockPlay.mock.calls.length === 1;
  };
  SoundService.resume();
  expect(await chimesFor('dm_message')).toBe(false);
  SoundService.suspend();
  mockIsOpen = false;
  expect(await chimesFor('dm_message')).toBe(false);
  mockIsOpen = true;
  expect(await chimesFor('wallet_credit')).toBe(false);
  expect([await chimesFor('dm_message'), await chimesFor('mention')]).toEqual([true, false]);
  await pass(3000);
  await after(() => setSoundPref('other', true));
  expect(await chimesFor('wallet_credit')).toBe(true);
});

test('the banner leaves by itself, unless it has the focus or a newer notification replaces it', async () => {
  const { receive, pass } = await renderScreen(<NotificationBanner />);
  await receive('user:notification', item('First'));
  await pass(4500);
  await receive('user:notification', item('Second'));
  await pass(4000);
  const card = screen.getByRole('button', { name: 'Second. Hi' });
  fireEvent(card, 'focus');
  await pass(10_000);
  fireEvent(card, 'blur');
  await pass(4500);
  expect(screen.getByText('Second')).toBeTruthy();
  await pass(220);
  expect(screen.queryByText('Second')).toBeNull();
});

test('the badges catch up after a reconnect, a large list of chats only when it is due', async () => {
  const count = 'GET /v1/notifications/unread-count';
  const chats = 'GET /v1/conversations';
  const { service, store, receive, pass } = await renderScreen(<UnreadBadgesSync />, {
    routes: { [count]: { unread_count: 2 } },
    actions: [initDBAuthData.rejected(null, '')],
  });
  expect(store.getState().notifications.unreadCount).toBe(2);
  await receive('disconnect');
  service.routes[count] = { unread_count: 5 };
  await receive('connect');
  expect(store.getState().notifications.unreadCount).toBe(5);
  expect(service.sent(chats)).toHaveLength(2);

  const participants = Array.from({ length: 100 }, (_, index) => ({ user_id: `player-${index}` }));
  service.routes[chats] = { conversations: [{ id: 'community', participants }] };
  for (const event of ['disconnect', 'connect', 'disconnect', 'connect']) await receive(event);
  expect(service.sent(chats)).toHaveLength(3);
  await pass(6000);
  expect(service.sent(chats)).toHaveLength(4);
  await pass(60_000);
  expect(service.sent(chats)).toHaveLength(4);
});

test.each([
  ['GET /v1/notifications/unread-count', { unread_count: 5 }],
  ['GET /v1/conversations', { conversations: [{ id: 'c', my_unread_count: 5, last_message_at: '2026-03-05' }] }],
])('a badge whose %s is turned away by the network asks again by itself', async (request, answer) => {
  const { service, store, pass } = await renderScreen(<UnreadBadgesSync />, {
    routes: { [request]: () => Promise.reject(rawReply(403, '<html>')) },
    actions: [initDBAuthData.rejected(null, '')],
  });
  service.routes[request] = answer;
  await pass(30_000);
  expect(store.getState().notifications.unreadCount + selectMessagesUnread(store.getState())).toBe(5);
});

test('a player who comes back again and again costs one list of chats, also when that was not due at once', async () => {
  const chats = 'GET /v1/conversations';
  const participants = Array.from({ length: 20 }, (_, index) => ({ user_id: `player-${index}` }));
  const { service, pass, after } = await renderScreen(<UnreadBadgesSync />, {
    routes: { [chats]: { conversations: [{ id: 'squad', participants }] } },
    actions: [initDBAuthData.rejected(null, '')],
  });
  followChannel(true);
  await pass(20_000);
  const asked = service.sent(chats).length;
  for (let turn = 0; turn < 8; turn += 1) {
    await after(comeBack);
    await pass(700);
  }
  followChannel(false);
  expect(service.sent(chats)).toHaveLength(asked + 1);
});
