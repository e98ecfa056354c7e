import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { createContext, createElement } from 'react';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import type * as InstalledClient from '@/core/api/httpClient';
import type * as ServiceTime from '@/core/api/serviceTime';
import type * as SessionEpoch from '@/core/auth/sessionEpoch';
import type { DetailRoute } from '@/tournaments/detail/detailRoute';
import type * as EnterOnce from '@/tournaments/join/enterOnce';
import type * as UseJoinFlow from '@/tournaments/join/useJoinFlow';
import type * as TournamentsApi from '@/tournaments/tournamentsApi';

/** What the app has asked of the phone since the last look. */
type Shown = { lobby: string | null; alert: string | null };

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true, IS_REACT_NATIVE_TEST_ENVIRONMENT: true });

const NavigationContext = createContext<unknown>(undefined);

/** The run whose modules are being loaded. */
let starting: Run;

type Send = (config: InternalAxiosRequestConfig) => Promise<AxiosResponse>;

type Run = {
  readonly shown: Shown;
  readonly disk: Disk;
  playerId: string;
  tellForeground: (isForeground: boolean) => void;
};

type Disk = { readonly texts: Map<string, string>; isGone: boolean };

/** Anew each time: one promise for all would keep every killed run in memory. */
const never = () => new Promise<never>(() => {});

// These keep nothing of the player, and loading them takes longer than all of ours.
for (const name of ['react', 'axios', 'valibot']) {
  const loaded: unknown = jest.requireActual(name);
  jest.doMock(name, () => loaded);
}
jest.doMock('expo-router/react-navigation', () => ({ NavigationContext }));
jest.doMock('expo-router', () => {
  const { shown } = starting;
  return { router: { push: (path: string) => (shown.lobby = String(path).split('/').at(-1) ?? null) } };
});
jest.doMock('@/kit/messages/Alert', () => {
  const { shown } = starting;
  return { Alert: { alert: (title: string) => (shown.alert = title) } };
});
jest.doMock('@/platform/secureStore', () => {
  // What a killed run still wants to read or write happens no more.
  const { disk } = starting;
  return {
    getItem: async (key: string) => (disk.isGone ? never() : (disk.texts.get(key) ?? null)),
    setItem: async (key: string, text: string) => (disk.isGone ? never() : void disk.texts.set(key, text)),
    deleteItem: async (key: string) => (disk.isGone ? never() : void disk.texts.delete(key)),
  };
});
jest.doMock('@/platform/appState', () => {
  const run = starting;
  return { subscribeForeground: (listener: (isForeground: boolean) => void) => (run.tellForeground = listener) };
});
jest.doMock('@/store/hooks', () => {
  const run = starting;
  return { useAppSelector: () => run.playerId };
});
jest.doMock('@/core/auth/authSlice', () => ({ selectAuthToken: null }));
jest.doMock('@/core/analytics/trackEvent', () => ({ trackEvent: () => {} }));
jest.doMock('@/games/phoneProblem', () => ({ phoneProblem: async () => null }));

/**
 * Starts the app: all its modules are loaded anew, and only what is on the disk is known from before. What draws,
 * navigates or belongs to the phone is simulated.
 */
export function startApp(texts: Map<string, string>, playerId: string, send: Send) {
  const shown: Shown = { lobby: null, alert: null };
  const disk: Disk = { texts, isGone: false };
  const run: Run = { shown, disk, playerId, tellForeground: () => {} };
  starting = run;
  jest.resetModules();
  const { httpClient } = jest.requireActual<typeof InstalledClient>('@/core/api/httpClient');
  const { followServiceTime, noteServiceTime } = jest.requireActual<typeof ServiceTime>('@/core/api/serviceTime');
  const { followSession } = jest.requireActual<typeof SessionEpoch>('@/core/auth/sessionEpoch');
  const { useJoinFlow } = jest.requireActual<typeof UseJoinFlow>('@/tournaments/join/useJoinFlow');
  const { noteGroupSeen } = jest.requireActual<typeof EnterOnce>('@/tournaments/join/enterOnce');
  const { fetchGroupSnapshot } = jest.requireActual<typeof TournamentsApi>('@/tournaments/tournamentsApi');

  httpClient.defaults.adapter = async (config) => {
    const askedAt = performance.now();
    try {
      const answer = await send(config);
      if (disk.isGone) return await never();
      noteServiceTime(answer.headers, askedAt);
      return answer;
    } catch (failure) {
      if (disk.isGone) return await never();
      if (failure instanceof AxiosError && failure.response) noteServiceTime(failure.response.headers, askedAt);
      throw failure;
    }
  };
  void followServiceTime();
  followSession({ isLoggedIn: true, user: { id: playerId } });

  return {
    shown,
    /** Another player signs in. */
    signIn(next: string): void {
      run.playerId = next;
      followSession({ isLoggedIn: false });
      followSession({ isLoggedIn: true, user: { id: next } });
    },
    kill: () => (disk.isGone = true),
    /** The player puts the phone away while `sleep` runs. */
    away(sleep: () => void): void {
      run.tellForeground(false);
      sleep();
      run.tellForeground(true);
    },
    /** Opens the lobby of a group and resolves with whether the player has seen it. */
    async openLobby(groupId: string, isOpen: () => boolean): Promise<boolean> {
      const answer = await fetchGroupSnapshot(groupId, run.playerId).catch(() => null);
      if (!answer || !isOpen()) return false;
      noteGroupSeen(answer.data);
      return true;
    },
    /** The screen of a tournament, with the join sheet's state. What it shows came with an answer from `loadedAt`. */
    openDetail(route: DetailRoute, entry: UseJoinFlow.Entry, loadedAt: number) {
      noteServiceTime({ date: new Date(loadedAt).toUTCString() }, performance.now());
      const screen = createScreen();
      let flow: UseJoinFlow.JoinFlow | undefined;
      function Detail({ entry }: { readonly entry: UseJoinFlow.Entry }) {
        flow = useJoinFlow(route, entry);
        return null;
      }
      const draw = (entry: UseJoinFlow.Entry) =>
        createElement(NavigationContext, { value: screen.navigation }, createElement(Detail, { entry }));
      let root: ReactTestRenderer | undefined;
      act(() => {
        root = create(draw(entry));
      });
      return {
        flow: () => flow as UseJoinFlow.JoinFlow,
        /** The player chooses another game. */
        choose: (next: UseJoinFlow.Entry) => act(() => root?.update(draw(next))),
        setFocus: (isFocused: boolean) => act(() => screen.setFocus(isFocused)),
        leave: () => act(() => root?.unmount()),
      };
    },
  };
}

/** A screen that can lose the focus and get it back. */
function createScreen() {
  let isFocused = true;
  const listeners = { focus: new Set<() => void>(), blur: new Set<() => void>() };
  return {
    navigation: {
      isFocused: () => isFocused,
      addListener(kind: 'focus' | 'blur', listener: () => void) {
        listeners[kind].add(listener);
        return () => listeners[kind].delete(listener);
      },
    },
    setFocus(next: boolean): void {
      if (next === isFocused) return;
      isFocused = next;
      for (const listener of listeners[next ? 'focus' : 'blur']) listener();
    },
  };
}
