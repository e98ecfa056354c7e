import type { AxiosAdapter } from 'axios';
import { NavigationContext } from 'expo-router/react-navigation';
import { Provider } from 'react-redux';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import { noteServiceTime } from '@/core/api/serviceTime';
import type { DetailRoute } from '@/tournaments/detail/detailRoute';
import { noteGroupSeen } from '@/tournaments/join/enterOnce';
import { type Entry, type JoinFlow, useJoinFlow } from '@/tournaments/join/useJoinFlow';
import { fetchGroupSnapshot } from '@/tournaments/tournamentsApi';

import { createScreenFocus } from '../screenFocus';
import { startSignedIn } from '../signedInApp';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true, IS_REACT_NATIVE_TEST_ENVIRONMENT: true });

/** What the app has asked of the phone since the last look. */
const mockShown = { lobby: null as string | null, alert: null as string | null };

jest.mock('expo-router', () => ({
  router: { replace: (path: string) => (mockShown.lobby = path.split('/').at(-1) ?? null), push: () => {} },
}));
jest.mock('expo-router/react-navigation', () => {
  const { createContext } = jest.requireActual<typeof import('react')>('react');
  return { NavigationContext: createContext<unknown>(undefined) };
});
jest.mock('@/kit/messages/Alert', () => ({ Alert: { alert: (title: string) => (mockShown.alert = title) } }));
jest.mock('@/core/analytics/trackEvent', () => ({ trackEvent: () => {} }));
jest.mock('@/games/phoneProblem', () => ({ phoneProblem: async () => null }));

export type App = ReturnType<typeof startApp>;

/** The app as far as it enters games, without what it draws. */
export function startApp(network: AxiosAdapter, playerId: string) {
  const { store, signIn } = startSignedIn(network, playerId);
  return {
    shown: mockShown,
    signIn,
    /** Opens the lobby of a group and resolves with whether the player has seen it. */
    async openLobby(groupId: string, isOpen: () => boolean): Promise<boolean> {
      const answer = await fetchGroupSnapshot(groupId, store.getState().auth.token ?? '').catch(() => null);
      if (!answer || !isOpen()) return false;
      noteGroupSeen(answer.data);
      return true;
    },
    /** The screen of a tournament, with the join sheet's state. What it shows came with an answer from `loadedAt`. */
    openDetail(route: DetailRoute, entry: Entry, loadedAt: number) {
      noteServiceTime({ date: new Date(loadedAt).toUTCString() }, performance.now());
      const focus = createScreenFocus();
      let flow: JoinFlow | undefined;
      function Detail() {
        flow = useJoinFlow(route, entry);
        return null;
      }
      let root: ReactTestRenderer | undefined;
      act(() => {
        root = create(
          <Provider store={store}>
            <NavigationContext value={focus.navigation as never}>
              <Detail />
            </NavigationContext>
          </Provider>,
        );
      });
      return {
        flow: () => flow as JoinFlow,
        setFocus: (isFocused: boolean) => act(() => focus.set(isFocused)),
        leave: () => act(() => root?.unmount()),
      };
    },
  };
}
