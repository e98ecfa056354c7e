import type { AxiosAdapter } from 'axios';

import { now } from '@/core/device/now';
import type { BoardState } from '@/games/seeded/gameRules';
import type { RandomPlayer } from '@/games/seeded/randomRun';
import { subscribeForeground } from '@/platform/appState';
import { furnishRoom, type Launch } from '@/play/attempt/furnishRoom';
import { deviceTiming } from '@/play/attempt/timing';
import { followSession } from '@/play/attempt/useScoreSync';
import { lobbyAttemptCta } from '@/tournaments/launch/lobbyAttemptCta';
import { lobbyAction } from '@/tournaments/lobby/lobbyRules';
import { fetchGroupSnapshot, fetchMyGroups } from '@/tournaments/tournamentsApi';

import { startSignedIn } from '../signedInApp';

jest.mock('@/platform/haptics', () => ({ haptic: () => undefined }));
jest.mock('@/platform/windowSize', () => ({ shorterWindowSide: () => 360 }));
jest.mock('@/play/sound/SoundService', () => ({ SoundService: { play: () => undefined } }));

/** How long "GO!" covers the board. */
const REVEAL_MS = 1020;

export type App = ReturnType<typeof startApp>;
export type Lobby = Awaited<ReturnType<App['lobby']>>;

/** The app without its screens. Each start loads its modules anew, so that its memory is empty. */
export function startApp(network: AxiosAdapter, playerId: string) {
  const { store } = startSignedIn(network, playerId);
  followSession(store);
  // Whichever screen is open, the app's frame loads what is new when the player returns.
  const loadNews = () => fetchMyGroups(playerId).catch(() => null);
  subscribeForeground((isForeground) => isForeground && void setTimeout(loadNews, 10));
  let visits = 0;

  return {
    /** The lobby of a group, by an answer that may have aged. */
    async lobby(groupId: string) {
      const visitsBefore = visits;
      const { data: shown } = await fetchGroupSnapshot(groupId, playerId);
      return { offer: () => lobbyAction(shown, lobbyAttemptCta(groupId, shown, visits > visitsBefore, now())) };
    },
    /** Opens the group's game, as its screen does. */
    enter<State extends BoardState>({ rules }: RandomPlayer<State>, launch: Launch) {
      visits += 1;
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
