import { AxiosError } from 'axios';

import { httpClient } from '@/core/api/httpClient';
import { isTimeSure, noteForeground, now, phoneLag, rememberPhoneLag, setTimeByAnswer } from '@/core/device/now';
import { createListeners } from '@/core/listeners';
import type { BoardState } from '@/games/seeded/gameRules';
import type { RandomPlayer } from '@/games/seeded/randomRun';
import { AttemptApi } from '@/play/attempt/AttemptApi';
import { createGameAttempt } from '@/play/attempt/gameAttempt';
import { createGameRoom } from '@/play/attempt/gameRoom';
import { createGameSync } from '@/play/attempt/gameSync';
import { createScoreSync } from '@/play/attempt/scoreSync';
import type { Timing } from '@/play/attempt/timing';
import { lobbyAttemptCta } from '@/tournaments/launch/lobbyAttemptCta';
import { lobbyAction } from '@/tournaments/lobby/lobbyRules';
import { fetchGroupSnapshot, fetchMyGroups } from '@/tournaments/tournamentsApi';

import type { Host } from './device';

const TOKEN = 'token';
/** A slow phone's frame: at most this much time of a ticking game passes in one. */
const FRAME_MS = 66;
/** How long "GO!" covers the board. */
const REVEAL_MS = 1020;

type Launch = { readonly groupId: string; readonly competitionEndsAt: number; readonly attemptNumber: number };

export type App = ReturnType<typeof startApp>;
export type Lobby = Awaited<ReturnType<App['lobby']>>;

/** The app's own modules on a device. Each start of the app loads them anew, so that its memory is empty. */
export function startApp(host: Host) {
  const listeners = createListeners<[isForeground: boolean]>();
  const { after, isOnline } = host;
  const timing: Timing = { now, after, frame: (run) => after(FRAME_MS, () => run(performance.now())) };
  rememberPhoneLag(host.lag());

  httpClient.defaults.adapter = async (config) => {
    const askedAt = performance.now();
    const { pathname } = new URL(config.url ?? '', config.baseURL);
    const reply = await host.request(String(config.method).toUpperCase(), pathname, JSON.parse(config.data ?? '{}'));
    if (!reply) throw new AxiosError('Network Error', 'ERR_NETWORK', config);
    setTimeByAnswer(reply.date, askedAt);
    host.keepLag(phoneLag());
    const response = { status: reply.status, statusText: '', headers: {}, config, data: JSON.stringify(reply.body) };
    if (reply.status >= 400) throw new AxiosError('Refused', 'ERR_BAD_REQUEST', config, null, response);
    return response;
  };

  const store = createGameSync(host.disk);
  const ports = { ...timing, api: AttemptApi, store, isOnline, integrityProblem: async () => null };
  const sync = createScoreSync({
    ...ports,
    isTimeSure,
    subscribeNetwork: host.subscribeNetwork,
    subscribeForeground: (run) => listeners.add((isForeground) => isForeground && run()),
  });
  void store.setGameSyncOwner('ada').then(() => {
    sync.startScoreSync(() => ({ token: TOKEN, userId: 'ada' }));
    sync.kickScoreSync();
  });

  return {
    now,
    store,
    setForeground(isForeground: boolean): void {
      noteForeground(isForeground);
      listeners.tell(isForeground);
      // Whichever screen is open, the app's frame then loads what is new, and the answer tells the time.
      if (isForeground) after(10, () => void fetchMyGroups(TOKEN).catch(() => undefined));
    },
    /** The lobby of a group, by an answer that may have aged. */
    async lobby(groupId: string) {
      const { data: shown } = await fetchGroupSnapshot(groupId, TOKEN);
      return {
        offer: () => lobbyAction(shown, lobbyAttemptCta(shown.your_membership?.status, shown.your_attempt, now())),
      };
    },
    /** Opens the group's game, as its screen does. */
    enter<State extends BoardState>({ rules }: RandomPlayer<State>, launch: Launch) {
      const replayGame = { game: rules.slug, engine: rules.engine, ticked: rules.advance !== undefined };
      const attempt = createGameAttempt(
        { ...launch, replayGame },
        { ...ports, sync, token: () => TOKEN, epoch: () => 0, blockedUntil: () => 0 },
      );
      const room = createGameRoom(rules, attempt, {
        ...timing,
        cue: () => undefined,
        haptic: () => undefined,
        reportFrame: () => undefined,
      });
      let isCovered = true;
      const reveal = () => {
        const { count, endReason, attempt: shown } = room.phase();
        if (count > 0) isCovered = true;
        if (count > 0 || !isCovered || shown.status !== 'ready' || endReason !== null) return;
        isCovered = false;
        after(REVEAL_MS, room.reveal);
      };
      room.subscribe(reveal);
      const unsubscribe = listeners.add(room.setForeground);
      room.open();
      room.setFocus(true);
      return {
        attempt,
        room,
        leave() {
          unsubscribe();
          room.setFocus(false);
          room.close();
        },
      };
    },
  };
}
