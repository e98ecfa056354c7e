import { useIsFocused } from 'expo-router';
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';

import { useClock } from '@/core/device/clock';
import { isTimeSettling } from '@/core/device/now';
import type { BoardState } from '@/games/seeded/gameRules';
import { useFrameProbe } from '@/play/loop/frameProbe';
import { useGameRoomReady, useLiftVeil } from '@/play/room/roomContext';
import { useAppStore } from '@/store/hooks';

import { bestOf, furnishRoom, type Launch } from './furnishRoom';
import type { RoomGame, RoomParts, RoomView } from './roomTypes';
import { REENTRY_MS } from './startRun';

export type RoomProps = Launch & { readonly attemptsTotal?: number | null };

type DrawnBoard<S> = {
  subscribe(listener: () => void): () => void;
  view(): { readonly state: S };
};

/** The result of `useGameRoom`, for a screen's own hooks and components. */
export type Room<S extends BoardState, R extends { readonly state: S } = { readonly state: S }> = ReturnType<
  typeof useGameRoom<S, R>
>;

/**
 * The hook that runs every game screen, inside its `GameShell`; docs/games.md shows how to use it. The screen renders
 * when its round starts, opens or ends, not when the board changes: use `useBoard` for that. The returned functions are
 * stable. It serves one group, so give the screen the group's id as its `key`.
 */
export function useGameRoom<S extends BoardState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  props: RoomProps,
) {
  const { attemptsTotal = null } = props;
  const store = useAppStore();
  const isFocused = useIsFocused();
  const isRoomReady = useGameRoomReady();
  const liftVeil = useLiftVeil();
  const probe = useFrameProbe(game.slug);
  const [{ attempt, room, enter, score, bestScore }] = useState(() => furnishRoom(game, store, probe, props));
  const phase = useSyncExternalStore(room.subscribe, room.phase);

  useEffect(enter, [enter]);

  useEffect(() => room.setFocus(isFocused && isRoomReady), [room, isFocused, isRoomReady]);

  // The countdown doesn't wait for slow art, so lift the veil at its last number: play must never start behind it.
  const isAboutToPlay = phase.count <= 1;
  useEffect(() => {
    if (isAboutToPlay) liftVeil();
  }, [isAboutToPlay, liftVeil]);

  const closesMs = phase.attempt.competitionEndsAt?.getTime() ?? Infinity;
  // This early, so that a press on "Play next attempt" still finds the game open.
  const isClosing = useClock((ms) => closesMs <= ms + REENTRY_MS);

  const { endReason, count, isAttended, isPlaying, isInBackground, round, fault } = phase;
  if (fault) throw fault;
  return {
    attempt: phase.attempt,
    endReason,
    isPlaying,
    isInBackground,
    round,
    /** For `useBoard` and `useBoosters`. */
    board: room,
    canPlay: room.canPlay,
    canAim: room.canAim,
    live: room.live,
    play: room.play,
    playLate: room.playLate,
    hold: room.hold,
    release: room.release,
    restart: room.restart,
    retryStart: attempt.retryStart,
    connect: room.connect,
    hud: {
      ...hudOf(phase, attemptsTotal),
      score,
      bestScore,
      // While the time is settling, the attempt's own clock ends the run.
      onAttemptElapsed: () => isTimeSettling() || room.timeUp(),
      onAttemptCriticalTick: room.criticalTick,
    },
    preRoll: {
      count,
      // At 0, "GO!" plays even under a help card that opens with play, because its end starts the clock.
      active: phase.attempt.status === 'ready' && endReason === null && (isAttended || count === 0),
      onRevealed: room.reveal,
    },
    sheet: {
      ...sheetOf(phase, isClosing ? null : attemptsTotal),
      gameSlug: game.slug,
      onSubmit: room.submit,
      onRetry: room.submit,
      onPlayAgain: room.restart,
    },
  };
}

/**
 * Selects a value from the board; the component renders only when that value changes. A `pick` that builds a new list
 * or record needs an `isEqual`, such as `shallowEqual` of react-redux.
 */
export function useBoard<S, T>(
  { board }: { readonly board: DrawnBoard<S> },
  pick: (state: S) => T,
  isEqual: (a: T, b: T) => boolean = Object.is,
): T {
  const [remember] = useState(createPickMemory<S, T>);
  return useSyncExternalStore(board.subscribe, () => remember(board.view().state, pick, isEqual));
}

/** Memoises a selector: returns the previous value while the newly picked one equals it. */
function createPickMemory<S, T>() {
  let last: { readonly state: S; readonly pick: unknown; readonly value: T } | null = null;
  return (state: S, pick: (state: S) => T, isEqual: (a: T, b: T) => boolean): T => {
    if (last?.state === state && last.pick === pick) return last.value;
    const picked = pick(state);
    last = { state, pick, value: last && isEqual(last.value, picked) ? last.value : picked };
    return last.value;
  };
}

/** Passes the screen's help state and its board and tick callbacks to the room after each render. */
export function useRoomParts<S, R>(room: { connect(parts: RoomParts<S, R>): void }, parts: RoomParts<S, R>): void {
  useLayoutEffect(() => room.connect(parts));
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
    visible: view.isSheetDue,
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
