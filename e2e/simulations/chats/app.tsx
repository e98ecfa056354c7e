/*
 * Mounts the app's chat, inbox and live notification code with a network and a socket that the
 * caller supplies. Two modules are mocked: one lets the caller attach to each new socket, the
 * other keeps what a chat passes to its screen instead of drawing it. The handle that startApp
 * returns changes the open screens and reads from those kept values and the store. The mocks'
 * state belongs to the module, so one app has to stop before the next starts.
 */
import { render } from '@testing-library/react-native';
import type { AxiosAdapter } from 'axios';
import { NavigationContext } from 'expo-router/react-navigation';
import { type ComponentProps, createContext, use, useState } from 'react';
import { Provider } from 'react-redux';
import type { Socket } from 'socket.io-client';

import { httpClient } from '@/core/api/httpClient';
import { initDBAuthData, setAuth, setLogout } from '@/core/auth/authSlice';
import { clearAppCache, setAppCacheOwner } from '@/core/device/appCache';
import type * as CreateSocket from '@/core/socket/createSocket';
import { SocketProvider } from '@/core/socket/SocketProvider';
import { DMChatScreen } from '@/messaging/screen/DMChatScreen';
import { GroupChatScreen } from '@/messaging/screen/GroupChatScreen';
import type { ThreadScreen } from '@/messaging/screen/ThreadScreen';
import { selectConversations, selectMessagesUnread } from '@/messaging/selectConversations';
import { useConversations } from '@/messaging/useConversations';
import { useNotifications } from '@/notifications/centre/useNotifications';
import { UnreadBadgesSync } from '@/notifications/live/UnreadBadgesSync';
import { useLiveNotifications } from '@/notifications/live/useLiveNotifications';
import { makeStore } from '@/store/makeStore';

import { createScreenFocus } from '../screenFocus';

type Chat = Pick<ComponentProps<typeof ThreadScreen>, 'thread' | 'about'>;

/**
 * Jest moves the jest.mock calls above the rest of the module and lets their factories use outer
 * variables only if the names begin with "mock".
 */
const mockApp = {
  attach: (socket: Socket) => socket,
  /** What each open chat last gave its screen. */
  chats: new Map<string, Chat>(),
};
/**
 * Tells the mocked ThreadScreen which open screen it is in, as its props are kept under that id.
 */
const mockScreenId = createContext('');
/**
 * Wraps the import in an allowed name, since the factory may not refer to `use` itself.
 */
const mockReact = { use };

jest.mock('@/core/socket/createSocket', () => {
  const actual = jest.requireActual<typeof CreateSocket>('@/core/socket/createSocket');
  return {
    ...actual,
    // Looks attach up at each call, so the one that startApp sets later also gets sockets made
    // after a reconnect.
    createSocket: (options: CreateSocket.SocketOptions) => mockApp.attach(actual.createSocket(options)),
  };
});
// A chat's own screen runs, down to the part that draws.
jest.mock('@/messaging/screen/ThreadScreen', () => ({
  ThreadScreen({ thread, about }: Chat) {
    mockApp.chats.set(mockReact.use(mockScreenId), { thread, about });
    return null;
  },
}));

export type App = ReturnType<typeof startApp>;

/** The signed-in app, without what it draws. The last screen covers the others, which stay mounted. */
export function startApp(network: AxiosAdapter, attach: typeof mockApp.attach, playerId: string) {
  httpClient.defaults.adapter = network;
  mockApp.attach = attach;
  mockApp.chats.clear();
  // The chats that the order before has saved.
  void clearAppCache();
  void setAppCacheOwner(playerId);
  const store = makeStore();
  store.dispatch(setAuth({ isLoggedIn: true, token: 'token', refreshToken: 'refresh', user: { id: playerId } }));
  // The rejected action is dispatched by hand, so the store sees that loading has ended without
  // the thunk running.
  store.dispatch(initDBAuthData.rejected(null, ''));

  let screens: readonly string[] = [];
  // Does nothing until App has rendered and put its own setter here.
  let setScreens: (next: readonly string[]) => void = () => undefined;
  let inbox: ReturnType<typeof useNotifications> | undefined;
  const focus = new Map<string, ReturnType<typeof createScreenFocus>>();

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
    // 'cup' is the one id that opens as a group; other ids open as direct chats.
    return id === 'cup' ? <GroupChatScreen groupId={id} /> : <DMChatScreen conversationId={id} />;
  };
  function App() {
    const [shown, setShown] = useState(screens);
    setScreens = setShown;
    useLiveNotifications();
    // Keyed by id, so a screen that stays open keeps its state while others come and go.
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

  // The map still holds what a closed chat gave last, so the open screens are asked first.
  const chat = (id: string) => (screens.includes(id) ? mockApp.chats.get(id) : undefined);

  return {
    screens: () => screens,
    /** Opens and closes screens until these are there, each once. */
    show(next: readonly string[]) {
      // The order matters: rendering reads each screen's navigation, so the focus entries exist
      // before setScreens, and focus moves after it. With ['list', 'cup'], list loses focus and
      // cup gets it. A closed screen's entry is dropped, so that opening it again starts afresh.
      screens = next;
      for (const id of next) if (!focus.has(id)) focus.set(id, createScreenFocus());
      for (const id of focus.keys()) if (!next.includes(id)) focus.delete(id);
      setScreens(next);
      focus.forEach(({ set }, id) => set(id === next.at(-1)));
    },
    thread: (id: string) => chat(id)?.thread,
    /** Presses each Retry that a chat shows: in its banner and at the messages that weren't sent. */
    retry(id: string) {
      // A chat that isn't open yields an empty object, and nothing is pressed.
      const { thread, about } = chat(id) ?? {};
      if (about?.error) void about.retry();
      if (thread?.error || thread?.stale) void thread.refresh();
      // None of the retries is awaited; the caller has to let time pass before it looks at the
      // outcome.
      for (const row of thread?.messages ?? []) if (row._status === 'failed') void thread?.retryFailed(row.id);
    },
    inbox: () => (screens.includes('inbox') ? inbox : undefined),
    /** In their order, with their badges. */
    conversations: () => selectConversations(store.getState()),
    /** The badges of all chats together, and the bell's. */
    unread: () => ({ sum: selectMessagesUnread(store.getState()), bell: store.getState().notifications.unreadCount }),
    stop() {
      // Unmounted before the logout, so that no screen is left to react to it.
      view.unmount();
      store.dispatch(setLogout());
    },
  };
}
