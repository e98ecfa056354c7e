/*
 * Assembles what one open game needs: an attempt, the room that plays on it, and the device
 * services behind both. A launch with a group gets a tournament attempt wired to the API, the
 * score queue and the session; otherwise a practice round is made. Nothing runs until the caller
 * uses `enter`, whose returned function must be called to leave. Scores are exposed as live
 * numbers that read the room's current view.
 */
import { broadBlockedUntil, gameplayBlockedUntil } from '@/core/api/rateLimits';
import { type AuthState, selectAuthToken } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import type { BoardState } from '@/games/seeded/gameRules';
import { isForeground, subscribeForeground } from '@/platform/appState';
import { haptic } from '@/platform/haptics';
import { integrityProblem } from '@/platform/integrity';
import { isOnline } from '@/platform/network';
import { reportFrame } from '@/play/art/graphicsTier';
import type { LiveNumber } from '@/play/kit/liveNumber';
import type { FrameProbe } from '@/play/loop/frameProbe';
import { SoundService } from '@/play/sound/SoundService';

import { AttemptApi } from './AttemptApi';
import { type AttemptOptions, createGameAttempt } from './gameAttempt';
import { createGameRoom } from './gameRoom';
import { gameSync } from './gameSync';
import { createPracticeAttempt } from './practiceAttempt';
import { installReplayDeviceSource } from './replayDevice';
import type { RoomGame, RoomView } from './roomTypes';
import { flushScoreSync, kickScoreSync } from './scoreSync';
import { deviceTiming } from './timing';

export type Launch = {
  /** The tournament group; absent in practice. */
  readonly groupId?: string | null;
  readonly competitionEndsAt?: string | null;
  /** The attempt that the player has asked for. */
  readonly attemptNumber?: number | null;
};

type SessionStore = { getState(): { readonly auth: AuthState } };

/** One game's room on this device, and the attempt or practice round that it plays. */
export function furnishRoom<S extends BoardState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  store: SessionStore,
  probe: FrameProbe | null,
  { groupId, competitionEndsAt, attemptNumber }: Launch,
) {
  const { slug, engine, practiceKey, advance } = game;
  const replayGame = { game: slug, engine, ticked: advance !== undefined };
  // An empty group id counts as absent too, so it opens a practice round.
  const attempt = groupId
    ? prizeAttempt({ groupId, competitionEndsAt, attemptNumber, replayGame }, store)
    : createPracticeAttempt({ slug, practiceKey }, { ...deviceTiming, owner: ownerOf(store) });
  const room = createGameRoom(game, attempt, {
    ...deviceTiming,
    cue: (name) => SoundService.play(name),
    haptic,
    reportFrame,
    probe,
  });
  // Nothing is cached: each read takes the room's view of that moment, and listeners hear every
  // change of the room, not just of this number.
  const live = (read: (view: RoomView<S>) => number): LiveNumber => ({
    subscribe: room.subscribe,
    read: () => read(room.view()),
  });
  /** Opens the room, and returns the function that leaves it. */
  function enter(): () => void {
    // Subscribed before the room opens, so a switch to the background during opening is not
    // missed. Leaving goes in the same order: the subscription ends first, so no foreground change
    // reaches a closed room.
    const stop = subscribeForeground(room.setForeground);
    room.open();
    // A slow phone may open the game only after the player has left the app.
    if (!isForeground()) room.setForeground(false);
    return () => {
      stop();
      room.close();
    };
  }
  return { attempt, room, enter, score: live(({ state }) => state.score), bestScore: live(bestOf) };
}

function prizeAttempt(options: AttemptOptions, store: SessionStore) {
  // Needed only here, as a practice round keeps no log.
  installReplayDeviceSource();
  return createGameAttempt(options, {
    ...deviceTiming,
    api: AttemptApi,
    store: gameSync,
    sync: { flushScoreSync, kickScoreSync },
    // Read from the store on each call, so a token that was refreshed during the run is picked up.
    token: () => selectAuthToken(store.getState()),
    epoch: sessionEpoch,
    isOnline,
    integrityProblem,
    // Both limits must have passed, so the later one counts: blocks until 5000 and 8000 give 8000.
    blockedUntil: () => Math.max(gameplayBlockedUntil(), broadBlockedUntil()),
  });
}

/**
 * `||` rather than `??`, so an empty id falls through to the email, and an empty email to 'anon'.
 * The owner is read once, when the practice round is created.
 */
function ownerOf(store: SessionStore): string {
  const { user } = store.getState().auth;
  return user?.id || user?.email || 'anon';
}

/**
 * The board's own best may be ahead of the attempt's or behind it: 120 and 90 give 120, and an
 * attempt without a best score counts as 0.
 */
export function bestOf({ state, attempt }: RoomView<BoardState>): number {
  return Math.max(state.best, attempt.bestScore ?? 0);
}
