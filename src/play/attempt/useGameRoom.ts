/**
 * Every game screen stands on this hook. The screen gives a constant `RoomGame` (what its engine is called and
 * how it is asked) and the three values of the play route:
 *
 *   const room = useGameRoom(GAME, props);
 *   const level = useBoard(room, (board) => board.level);
 *   const boosters = useBoosters({ …, level });
 *   const guide = useGameGuide({ …, ready: room.isPlaying });
 *   useRoomParts(room, { boosters, isHelpOpen: guide.tour !== null });
 *
 * Drawing: a screen is drawn when its round begins, opens or ends, not when the board changes. What shows something of
 * the board takes just that with `useBoard`, in a component as small as it can be: it alone is drawn again with a
 * move. Pick plain values or records that the board itself holds, never a new object. What moves between two boards
 * moves through shared values; `seatPieces` keeps the views of a board's pieces.
 * `room.hud`, `room.preRoll` and `room.sheet` go whole into `ArcadeHUD`, `GameCountdownBase` and `GameOverModal`;
 * `room.attempt` has the status, the error and the pause note; `room.retryStart` belongs to the start-error panel.
 * `room.round` grows with "play again". For a board game `GameTable` draws all of that; `useRoundState` keeps what a
 * screen holds for one round.
 *
 * Playing: a handler returns unless `room.canPlay()`, asks the engine about `room.live()` (never about the drawn
 * board) and hands an accepted state to `room.play(next, op, ...args)`, which logs, shows and saves it, and ends
 * the round when `overReason` says so. What the replay does not need to be told goes to `room.commit(next)`.
 * Take these functions out of `room` first (`const { canPlay, live, play } = room`): they never change, so neither do
 * the handlers made of them.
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
import { onPhoneClock } from '@/core/api/serviceTime';
import { selectAuthToken } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { subscribeForeground } from '@/platform/appState';
import { haptic } from '@/platform/haptics';
import { integrityProblem } from '@/platform/integrity';
import { isOnline } from '@/platform/network';
import type { LiveNumber } from '@/play/kit/liveNumber';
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

type DrawnBoard<S> = {
  subscribe(listener: () => void): () => void;
  view(): { readonly state: S };
};

export function useGameRoom<S extends BoardState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  { groupId, competitionEndsAt, attemptsTotal = null, isRoomReady = true }: RoomProps,
) {
  const store = useAppStore();
  const isFocused = useIsFocused();
  const probe = useFrameProbe(game.slug);
  const [{ attempt, room, score, bestScore }] = useState(() => furnish(game, store, probe, groupId, competitionEndsAt));
  const phase = useSyncExternalStore(room.subscribe, room.phase);

  useEffect(() => {
    const stop = subscribeForeground(room.setForeground);
    room.open();
    return () => {
      stop();
      room.close();
    };
  }, [room]);

  useEffect(() => room.setFocus(isFocused && isRoomReady), [room, isFocused, isRoomReady]);

  const { endReason, count, isPlaying, isInBackground, round } = phase;
  return {
    attempt: phase.attempt,
    endReason,
    isPlaying,
    isInBackground,
    round,
    /** For `useBoard`. */
    board: room,
    canPlay: room.isPlaying,
    live: room.live,
    play: room.play,
    commit: room.commit,
    restart: room.restart,
    retryStart: attempt.retryStart,
    connect: room.connect,
    hud: {
      ...hudOf(phase, attemptsTotal),
      score,
      bestScore,
      onAttemptElapsed: room.timeUp,
      onAttemptCriticalTick: room.criticalTick,
    },
    preRoll: {
      count,
      active: phase.attempt.status === 'ready' && isFocused && isRoomReady,
      onRevealed: attempt.armClock,
    },
    sheet: {
      ...sheetOf(phase, attemptsTotal),
      gameSlug: game.slug,
      onSubmit: room.submit,
      onRetry: room.submit,
      onPlayAgain: room.restart,
    },
  };
}

/** What a component shows of the board: it is drawn again when that changes, and only then. */
export function useBoard<S, T>({ board }: { readonly board: DrawnBoard<S> }, pick: (state: S) => T): T {
  return useSyncExternalStore(board.subscribe, () => pick(board.view().state));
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
    {
      groupId,
      competitionEndsAt: competitionEndsAt && onPhoneClock(competitionEndsAt),
      practiceKey,
      replayGame: { game: slug, engine, ticked: ticks !== undefined },
    },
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
  const live = (read: (view: RoomView<S>) => number): LiveNumber => ({
    subscribe: room.subscribe,
    read: () => read(room.view()),
  });
  return { attempt, room, score: live(({ state }) => state.score), bestScore: live(bestOf) };
}

function bestOf({ state, attempt }: RoomView<BoardState>): number {
  return Math.max(state.best, attempt.bestScore ?? 0);
}

function hudOf({ attempt }: RoomView<BoardState>, attemptsTotal: number | null) {
  const { attemptDeadline, clockFrozenMs, competitionEndsAt, attemptNumber, isPractice } = attempt;
  return {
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
