import { act, render } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import { createContext, use, useEffect, useState } from 'react';
import { Provider } from 'react-redux';
import type { Socket } from 'socket.io-client';

import { initDBAuthData, setAuth, setLogout } from '@/core/auth/authSlice';
import { clearAppCache, setAppCacheOwner } from '@/core/device/appCache';
import type * as CreateSocket from '@/core/socket/createSocket';
import { SocketProvider } from '@/core/socket/SocketProvider';
import { MINUTE_MS } from '@/core/time/durations';
import type { ChatRow, Conversation } from '@/messaging/chatTypes';
import { DMChatScreen } from '@/messaging/screen/DMChatScreen';
import { GroupChatScreen } from '@/messaging/screen/GroupChatScreen';
import { selectConversations, selectMessagesUnread } from '@/messaging/selectConversations';
import type { ThreadController } from '@/messaging/thread/useThread';
import { useConversations } from '@/messaging/useConversations';
import { useNotifications } from '@/notifications/centre/useNotifications';
import { UnreadBadgesSync } from '@/notifications/live/UnreadBadgesSync';
import { useLiveNotifications } from '@/notifications/live/useLiveNotifications';
import type { AppNotification } from '@/notifications/notificationTypes';
import { makeStore } from '@/store/makeStore';

import { createLine, type Line } from './chatsLine';
import { type ChatsService, createChatsService } from './chatsService';
import { CHATS, ME, playChats } from './chatsSteps';
import { simulate } from './simulate';

const mockPhone = {
  isInFront: true,
  isOnline: true,
  onForeground: new Set<(isInFront: boolean) => void>(),
  onNetwork: new Set<() => void>(),
  attach: (socket: Socket) => socket,
  /** What each open chat last gave its screen. */
  threads: new Map<string, ThreadController>(),
};
const mockScreenId = createContext('');
const mockReact = { use, useEffect };

jest.mock('@/platform/appState', () => ({
  isForeground: () => mockPhone.isInFront,
  subscribeForeground(listener: (isInFront: boolean) => void) {
    mockPhone.onForeground.add(listener);
    return () => mockPhone.onForeground.delete(listener);
  },
}));
jest.mock('@/platform/network', () => ({
  isOnline: () => mockPhone.isOnline,
  subscribeNetwork(listener: () => void) {
    mockPhone.onNetwork.add(listener);
    return () => mockPhone.onNetwork.delete(listener);
  },
}));
jest.mock('@/core/socket/createSocket', () => {
  const actual = jest.requireActual<typeof CreateSocket>('@/core/socket/createSocket');
  return {
    ...actual,
    createSocket: (options: CreateSocket.SocketOptions) => mockPhone.attach(actual.createSocket(options)),
  };
});
// A chat's own screen runs, down to the part that draws.
jest.mock('@/messaging/screen/ThreadScreen', () => ({
  ThreadScreen({ thread }: { readonly thread: ThreadController }) {
    mockPhone.threads.set(mockReact.use(mockScreenId), thread);
    const { setReadBack } = thread;
    mockReact.useEffect(() => () => setReadBack(false), [setReadBack]);
    return null;
  },
}));

simulate('chats, counts and lists', 20, async (order) => {
  const { dice, note } = order;
  const service = createChatsService();
  for (const chat of CHATS) service.open(chat, dice.between('past', 0, 70), dice.between('unread', 0, 40));
  service.start();
  const line = createLine(order, service, ME);
  const phone = startPhone(service, line);
  const play = playChats(order, service, line, phone, pass);
  try {
    for (let step = dice.between('steps', 10, 60); step > 0; step -= 1) {
      await play.step();
      await pass(dice.chance('pause', 0.1) ? dice.between('long', 5000, 60_000) : dice.between('short', 0, 2000));
    }
    note('calm');
    const places = phone.places();
    Object.assign(line, { isRough: false, isUp: true });
    await after(() => phone.tellNetwork(true), 0);
    await after(() => phone.move(true), 2 * MINUTE_MS);
    await compare(service, line, phone, play, places);
  } finally {
    phone.stop();
  }
});

/** Time passes, and the app draws after each event, as it does on a phone. One `act` for all would draw only at the end. */
async function pass(ms: number): Promise<void> {
  const end = performance.now() + ms;
  setTimeout(() => undefined, ms);
  while (performance.now() < end) await act(() => jest.advanceTimersToNextTimerAsync());
}

async function after(work: () => unknown, ms: number): Promise<void> {
  await act(async () => void work());
  await pass(ms);
}

/**
 * All that the player can see equals what the service has: at once, after a return to the app, and in each chat. `places`
 * tells where readers of older messages stood before the calm.
 */
async function compare(
  service: ChatsService,
  line: Line,
  phone: Phone,
  play: ReturnType<typeof playChats>,
  places: ReadonlyMap<string, string>,
) {
  async function compareRows(id: string, where: string, place?: string): Promise<void> {
    const rows = phone.rows(id);
    const [oldest = ''] = [...rows.slice(0, 1), ...(place ? [place] : [])].sort();
    const stored = (await storedRows(service, id)).filter((row) => idOf(row) >= idOf(oldest));
    expect({ open: id, where, rows }).toEqual({ open: id, where, rows: stored });
  }
  async function compareCounts(when: string, knowsBell = true): Promise<void> {
    const stored = await storedCounts(service);
    const shown = phone.counts();
    expect({ when, ...shown }).toEqual({ when, ...stored, bell: knowsBell ? stored.bell : shown.bell });
  }
  // No event tells what another device has read in a chat that is closed here. And the bell's count doesn't tell whether
  // it holds a notification that comes later.
  if (!play.hasOtherDevice) await compareCounts('when calm', !line.isSocketLate);
  for (let screens = phone.screens(); screens.length > 0; screens = screens.slice(0, -1)) {
    const id = screens.at(-1) ?? '';
    if (screens !== phone.screens()) await after(() => phone.show(screens), 5000);
    if (!phone.thread(id)) continue;
    await compareRows(id, 'where the reader stands', places.get(id));
    await after(() => phone.thread(id)?.setReadBack(false), 1000);
    await compareRows(id, 'at the end');
  }
  await after(() => phone.move(false), MINUTE_MS);
  await after(() => phone.move(true), MINUTE_MS);
  await compareCounts('after a return to the app');

  for (const { id } of CHATS) {
    await after(() => phone.show([id]), 5000);
    for (let pages = 0; phone.thread(id)?.hasMore && pages < 30; pages += 1)
      await after(() => phone.thread(id)?.loadOlder(() => true), 1000);
    expect({ opened: id, rows: phone.rows(id) }).toEqual({ opened: id, rows: await storedRows(service, id) });
  }
  await after(() => phone.show(['list']), 5000);
  await compareCounts('after all chats were read');
  const unedited = [...service.sentBy(ME)].map(([id, texts]) => [id, texts.map((text) => text.replaceAll('!', ''))]);
  expect(Object.fromEntries(unedited)).toEqual(Object.fromEntries(play.sent));

  await after(() => phone.show(['inbox']), 5000);
  for (let pages = 0; phone.inbox()?.hasMore && pages < 30; pages += 1)
    await after(() => phone.inbox()?.loadMore(), 1000);
  const lineOf = ({ id, body, is_read }: AppNotification) => [id, body, is_read ? 'read' : 'unread'].join(' ');
  const { loading, items = [] } = phone.inbox() ?? {};
  expect({ loading, items: items.map(lineOf) }).toEqual({ loading: false, items: service.inboxOf(ME).map(lineOf) });
}

type Phone = ReturnType<typeof startPhone>;

/** The signed-in app, without what it draws. The last screen covers the others, which stay mounted. */
function startPhone(service: ChatsService, line: Line) {
  Object.assign(mockPhone, { isInFront: true, isOnline: true, attach: line.attach });
  mockPhone.threads.clear();
  // The chats that the game before has saved.
  void clearAppCache();
  void setAppCacheOwner(service.idOf(ME));
  const store = makeStore();
  const user = { id: service.idOf(ME), username: ME, email: `${ME}@brevanto.test`, country_code: 'NG' };
  store.dispatch(setAuth({ isLoggedIn: true, token: 'token', refreshToken: 'refresh', user }));
  store.dispatch(initDBAuthData.rejected(null, ''));

  let screens: readonly string[] = [];
  let setScreens: (next: readonly string[]) => void = () => undefined;
  let inbox: ReturnType<typeof useNotifications> | undefined;
  const focus = new Map<string, ReturnType<typeof createFocus>>();

  function ListScreen() {
    useConversations();
    return null;
  }
  function InboxScreen() {
    inbox = useNotifications();
    return null;
  }
  const screenOf = (id: string) => {
    if (id === 'list') return <ListScreen />;
    if (id === 'inbox') return <InboxScreen />;
    return id === 'cup' ? <GroupChatScreen groupId={id} /> : <DMChatScreen conversationId={id} />;
  };
  function App() {
    const [shown, setShown] = useState(screens);
    setScreens = setShown;
    useLiveNotifications();
    return (
      <>
        <UnreadBadgesSync />
        {shown.map((id) => (
          <NavigationContext key={id} value={focus.get(id)?.navigation as never}>
            <mockScreenId.Provider value={id}>{screenOf(id)}</mockScreenId.Provider>
          </NavigationContext>
        ))}
      </>
    );
  }
  const view = render(
    <Provider store={store}>
      <SocketProvider>
        <App />
      </SocketProvider>
    </Provider>,
  );

  const rowsOf = (id: string) =>
    (mockPhone.threads.get(id)?.messages ?? []).filter((row) => !row._local_id).map(shownIn);

  return {
    screens: () => screens,
    /** Opens and closes screens until these are there, each once. */
    show(next: readonly string[]) {
      screens = next;
      for (const id of next) if (!focus.has(id)) focus.set(id, createFocus());
      for (const id of focus.keys()) if (!next.includes(id)) focus.delete(id);
      setScreens(next);
      focus.forEach(({ set }, id) => set(id === next.at(-1)));
    },
    thread: (id: string) => (screens.includes(id) ? mockPhone.threads.get(id) : undefined),
    inbox: () => (screens.includes('inbox') ? inbox : undefined),
    /** What the player reads in a chat, apart from what is still being sent. */
    rows: rowsOf,
    /** By chat, the oldest row of each whose reader isn't at its end. */
    places: () =>
      new Map(
        [...mockPhone.threads].flatMap(([id, { isReadBack }]) => (isReadBack ? [[id, rowsOf(id)[0] ?? '']] : [])),
      ),
    isInFront: () => mockPhone.isInFront,
    /** The app leaves the foreground, or returns. */
    move(isInFront: boolean) {
      if (mockPhone.isInFront === isInFront) return;
      mockPhone.isInFront = isInFront;
      // A listener may subscribe anew while it is told.
      [...mockPhone.onForeground].forEach((listener) => listener(isInFront));
    },
    tellNetwork(isOnline: boolean) {
      mockPhone.isOnline = isOnline;
      [...mockPhone.onNetwork].forEach((listener) => listener());
    },
    /** The chats in their order with their badges, the sum of these, and the bell. */
    counts() {
      const state = store.getState();
      const chats = selectConversations(state).map(badgeOf);
      return { chats, sum: selectMessagesUnread(state), bell: state.notifications.unreadCount };
    },
    stop() {
      view.unmount();
      store.dispatch(setLogout());
    },
  };
}

/** A screen's focus, as its navigator tells it. */
function createFocus() {
  const listeners = { focus: new Set<() => void>(), blur: new Set<() => void>() };
  let isFocused = true;
  return {
    navigation: {
      isFocused: () => isFocused,
      addListener(event: keyof typeof listeners, listener: () => void) {
        listeners[event].add(listener);
        return () => listeners[event].delete(listener);
      },
    },
    set(next: boolean) {
      if (next === isFocused) return;
      isFocused = next;
      [...listeners[next ? 'focus' : 'blur']].forEach((listener) => listener());
    },
  };
}

/** A row as one line, which begins with its id. */
function shownIn({ id, message, is_edited, reaction_summary, your_reactions }: ChatRow) {
  const reactions = Object.entries(reaction_summary ?? {}).flat();
  return [id.slice(-4), message, is_edited ? 'edited' : '', ...reactions, 'mine:', ...(your_reactions ?? [])].join(' ');
}

const idOf = (shown: string) => shown.split(' ', 1).join();

async function storedRows(service: ChatsService, id: string) {
  const rows: ChatRow[] = [];
  for (let hasMore = true; hasMore;) {
    const page = await service.page(ME, id, rows[0]?.created);
    rows.unshift(...page.rows);
    hasMore = page.hasMore;
  }
  return rows.map(shownIn);
}

async function storedCounts(service: ChatsService) {
  const { conversations } = await service.read<{ conversations: Conversation[] }>(ME, '/v1/conversations');
  const { unread_count } = await service.read<{ unread_count: number }>(ME, '/v1/notifications/unread-count');
  const timeOfLast = ({ last_message_at }: Conversation) => Date.parse(last_message_at ?? '') || 0;
  return {
    chats: conversations.sort((a, b) => timeOfLast(b) - timeOfLast(a)).map(badgeOf),
    sum: conversations.reduce((sum, { my_unread_count = 0 }) => sum + my_unread_count, 0),
    bell: unread_count,
  };
}

const badgeOf = ({ id, last_message, my_unread_count }: Conversation) =>
  `${id}: ${my_unread_count} unread, "${last_message?.message}"`;
