/**
 * Every game screen stands on this hook. The screen gives a constant `RoomGame` (what its engine is called and
 * how it is asked) and the three values of the play route:
 *
 *   const room = useGameRoom(GAME, props);
 *   const boosters = useBoosters({ …, level: room.state.level });
 *   const guide = useGameGuide({ …, ready: room.isPlaying });
 *   useRoomParts(room, { boosters, isHelpOpen: guide.tour !== null });
 *
 * Drawing: `room.state` is the board; `room.hud`, `room.preRoll` and `room.sheet` go whole into `ArcadeHUD`,
 * `GameCountdownBase` and `GameOverModal`; `room.attempt` has the status, the error and the pause note;
 * `room.retryStart` belongs to the start-error panel. `room.round` grows with "play again".
 * For a board game `GameTable` draws all of that; `useRoundState` keeps what a screen holds for one round.
 *
 * Playing: a handler returns unless `room.canPlay()`, asks the engine about `room.live()` (never about the drawn
 * board) and hands an accepted state to `room.play(next, op, ...args)`, which logs, shows and saves it, and ends
 * the round when `overReason` says so. What the replay does not need to be told goes to `room.commit(next)`.
 * Take these functions out of `room` first (`const { canPlay, live, play } = room`): they never change, so neither do
 * the handlers made of them, and what only holds a handler is not drawn again with each move.
 *
 * Ticks: a game with `ticks` is advanced by the room, 120 a second, while it is played. Feedback hangs on
 * `onTicks` of `useRoomParts`; that function always sees the newest render.
 *
 * Leaving needs nothing: the room saves when it goes away. It belongs to one group: give the screen the group's
 * id as its `key`.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';

import { broadBlockedUntil, gameplayBlockedUntil } from '@/core/api/rateLimits';
import { selectAuthToken } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { subscribeForeground } from '@/platform/appState';
import { haptic } from '@/platform/haptics';
import { integrityProblem } from '@/platform/integrity';
import { isOnline } from '@/platform/network';
import { type FrameProbe, useFrameProbe } from '@/play/loop/frameProbe';
import { SoundService } from '@/play/sound/SoundService';
import { useAppStore } from '@/store/hooks';

import { AttemptApi } from './AttemptApi';
import { createGameAttempt } from './gameAttempt';
import { type BoardState, createGameRoom, type RoomGame, type RoomParts, type RoomView } from './gameRoom';
import { gameSync } from './gameSync';
import { installReplayDeviceSource } from './replayDevice';
import { flushScoreSync, kickScoreSync } from './scoreSync';
import { deviceTiming } from './timing';

export type RoomProps = {
  /** None: practice. */
  readonly groupId?: string | null;
  readonly competitionEndsAt?: string | null;
  readonly attemptsTotal?: number | null;
  /** False holds the pre-roll back: a landscape game waits until the phone is turned. */
  readonly isRoomReady?: boolean;
};

export function useGameRoom<S extends BoardState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  { groupId, competitionEndsAt, attemptsTotal = null, isRoomReady = true }: RoomProps,
) {
  const store = useAppStore();
  const isFocused = useIsFocused();
  const probe = useFrameProbe(game.slug);
  const [{ attempt, room }] = useState(() => furnish(game, store, probe, groupId, competitionEndsAt));
  const view = useSyncExternalStore(room.subscribe, room.view);

  useEffect(() => {
    const stop = subscribeForeground(room.setForeground);
    room.open();
    return () => {
      stop();
      room.close();
    };
  }, [room]);

  useEffect(() => room.setFocus(isFocused && isRoomReady), [room, isFocused, isRoomReady]);

  return {
    ...view,
    canPlay: room.isPlaying,
    live: room.live,
    play: room.play,
    commit: room.commit,
    restart: room.restart,
    retryStart: attempt.retryStart,
    connect: room.connect,
    hud: { ...hudOf(view, attemptsTotal), onAttemptElapsed: room.timeUp, onAttemptCriticalTick: room.criticalTick },
    preRoll: {
      count: view.count,
      active: view.attempt.status === 'ready' && isFocused && isRoomReady,
      onRevealed: attempt.armClock,
    },
    sheet: {
      ...sheetOf(view, attemptsTotal),
      gameSlug: game.slug,
      onSubmit: room.submit,
      onRetry: room.submit,
      onPlayAgain: room.restart,
    },
  };
}

/** What the screen hands to its room after it has drawn: boosters, an open help card, what each tick brings. */
export function useRoomParts<R>(room: { connect(parts: RoomParts<R>): void }, parts: RoomParts<R>): void {
  useLayoutEffect(() => room.connect(parts));
}

function furnish<S extends BoardState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  store: ReturnType<typeof useAppStore>,
  probe: FrameProbe | null,
  groupId: RoomProps['groupId'],
  competitionEndsAt: RoomProps['competitionEndsAt'],
) {
  const { slug, engine, practiceKey, ticks } = game;
  if (groupId) installReplayDeviceSource();
  const { user } = store.getState().auth;
  const owner = user?.id || user?.email || 'anon';
  const attempt = createGameAttempt(
    { groupId, competitionEndsAt, practiceKey, replayGame: { game: slug, engine, ticked: ticks !== undefined } },
    {
      ...deviceTiming,
      api: AttemptApi,
      store: gameSync,
      sync: { flushScoreSync, kickScoreSync },
      token: () => selectAuthToken(store.getState()),
      epoch: sessionEpoch,
      isOnline,
      integrityProblem,
      blockedUntil: () => Math.max(gameplayBlockedUntil(), broadBlockedUntil()),
      owner,
    },
  );
  const room = createGameRoom(game, attempt, {
    ...deviceTiming,
    cue: (name) => SoundService.play(name),
    haptic,
    probe,
    owner,
  });
  return { attempt, room };
}

function bestOf({ state, attempt }: RoomView<BoardState>): number {
  return Math.max(state.best, attempt.bestScore ?? 0);
}

function hudOf(view: RoomView<BoardState>, attemptsTotal: number | null) {
  const { attemptDeadline, clockFrozenMs, competitionEndsAt, attemptNumber, isPractice } = view.attempt;
  return {
    score: view.state.score,
    bestScore: bestOf(view),
    attemptDeadline,
    attemptFrozenMs: clockFrozenMs,
    competitionEndsAt,
    attemptNumber,
    attemptsTotal,
    isPractice,
  };
}

function sheetOf(view: RoomView<BoardState>, attemptsTotal: number | null) {
  const { status, attemptNumber, isPractice, finalScore, bestScore, error, pendingSync, refusal } = view.attempt;
  const isSending = status === 'submitting' || status === 'submitted' || status === 'error';
  return {
    visible: view.endReason !== null,
    score: view.state.score,
    bestScore: bestOf(view),
    reason: view.endReason ?? 'completed',
    isPractice,
    serverScore: finalScore,
    serverBest: bestScore,
    status: isSending ? status : ('idle' as const),
    errorMessage: error,
    pendingSync,
    refusal,
    hasMoreAttempts: attemptsTotal !== null && attemptNumber !== null && attemptNumber < attemptsTotal,
  };
}
