import type { AxiosAdapter } from 'axios';

import { httpClient } from '@/core/api/httpClient';
import { installAuthInterceptor } from '@/core/api/installInterceptors';
import { setAuth } from '@/core/auth/authSlice';
import { now } from '@/core/device/now';
import type { BoardState } from '@/games/seeded/gameRules';
import type { RandomPlayer } from '@/games/seeded/randomRun';
import { furnishRoom, type Launch } from '@/play/attempt/furnishRoom';
import { deviceTiming } from '@/play/attempt/timing';
import { followSession } from '@/play/attempt/useScoreSync';
import { makeStore } from '@/store/makeStore';
import { lobbyAttemptCta } from '@/tournaments/launch/lobbyAttemptCta';
import { lobbyAction } from '@/tournaments/lobby/lobbyRules';
import { fetchGroupSnapshot, fetchMyGroups } from '@/tournaments/tournamentsApi';

const TOKEN = 'token';
/** How long "GO!" covers the board. */
const REVEAL_MS = 1020;

export type App = ReturnType<typeof startApp>;
export type Lobby = Awaited<ReturnType<App['lobby']>>;

/** The app without its screens. Each start loads its modules anew, so that its memory is empty. */
export function startApp(network: AxiosAdapter) {
  httpClient.defaults.adapter = network;
  const store = makeStore();
  installAuthInterceptor(store);
  store.dispatch(setAuth({ isLoggedIn: true, token: TOKEN, refreshToken: TOKEN, user: { id: 'ada' } }));
  followSession(store);

  return {
    /** Whichever screen is open, the app's frame loads what is new when the player returns. */
    loadNews: () => void fetchMyGroups(TOKEN).catch(() => undefined),
    /** The lobby of a group, by an answer that may have aged. */
    async lobby(groupId: string) {
      const { data: shown } = await fetchGroupSnapshot(groupId, TOKEN);
      const prompt = () => lobbyAttemptCta(shown.your_membership?.status, shown.your_attempt, now());
      return { offer: () => lobbyAction(shown, prompt()) };
    },
    /** Opens the group's game, as its screen does. */
    enter<State extends BoardState>({ rules }: RandomPlayer<State>, launch: Launch) {
      const { attempt, room, enter } = furnishRoom(rules, store, null, launch);
      let isCovered = true;
      const reveal = () => {
        const { count, endReason, attempt: shown } = room.phase();
        if (count > 0) isCovered = true;
        if (count > 0 || !isCovered || shown.status !== 'ready' || endReason !== null) return;
        isCovered = false;
        deviceTiming.after(REVEAL_MS, room.reveal);
      };
      room.subscribe(reveal);
      const leave = enter();
      room.setFocus(true);
      return {
        attempt,
        room,
        leave() {
          room.setFocus(false);
          leave();
        },
      };
    },
  };
}
