import { createListeners } from '@/core/listeners';
import { hash32 } from '@/games/seeded/hash32';
import { clampFrameDelta } from '@/play/loop/clampFrameDelta';
import { FIXED_DT } from '@/play/loop/fixedDt';
import type { FrameProbe } from '@/play/loop/frameProbe';

import type { AttemptView, GameAttempt } from './gameAttempt';
import type { GameSnapshot } from './gameSnapshot';
import type { Cancel, Timing } from './timing';

export type BoardState = GameSnapshot & { readonly score: number; readonly best: number };

/** What differs from game to game: one constant beside the game's screen. */
export type RoomGame<S extends BoardState, R extends { readonly state: S } = { readonly state: S }> = {
  readonly slug: string;
  /** The engine's version, sent with the start and in the replay log. */
  readonly engine: number;
  /** Practice lasts 300 s under a key and its clock is remembered; without one it lasts 240 s and is not. */
  readonly practiceKey?: string;
  createInitialState(best: number, seed?: number): S;
  canResume(snapshot: unknown): snapshot is S;
  /** Settles a board that was taken back, before it is shown. */
  repair?(state: S): S;
  /** Why the round is over by the game's own rules, as the game-over sheet names it; null while it goes on. */
  overReason(state: S): string | null;
  /** Last changes when time runs out. */
  timeUp?(state: S): S;
  /** The level that is sent with the score, from 1. */
  level(state: S): number;
  /** The service's name for an end reason; without one the attempt sends its own. */
  wireReason?(reason: string): string | undefined;
  /** The score that counts if the run ends here; the board's own unless the game banks it. */
  savedScore?(state: S): number;
  /** False while a state must not be saved, such as balls in motion. */
  canSave?(state: S): boolean;
  /** Games on fixed ticks. */
  readonly ticks?: {
    advance(state: S, ticks: number): R;
    /** Nothing moves: no time passes and nothing is logged. */
    isResting?(state: S): boolean;
    /** The least time between two drawings of the board, unless its `drawKey` changes; 0 draws every step. */
    readonly drawEveryMs?: number;
    drawKey?(state: S): string;
  };
};

/** What the screen adds once it is mounted: it may use anything the screen knows. */
export type RoomParts<R> = {
  /** They travel in the saved board, and begin anew with it. */
  readonly boosters?: { getSnapshot(): unknown; hydrate(snapshot: unknown): void; reset(): void };
  /** A how-to-play card covers the board: the clock is held and nothing moves. */
  readonly isHelpOpen?: boolean;
  /** Milliseconds of one tick, for slow motion. */
  tickMs?(): number;
  /** Every frame of a running game, with the time since the one before. */
  onFrame?(frameMs: number): void;
  /** Before the ticks are logged: inputs gathered since the last frame. */
  beforeTicks?(ticks: number): void;
  /** After the ticks: sounds, effects and what moves through shared values. */
  onTicks?(result: R, at: number): void;
};

export type RoomView<S> = {
  /** The board to draw. Handlers take the newest one from `live()`. */
  readonly state: S;
  readonly attempt: AttemptView;
  readonly endReason: string | null;
  /** The pre-roll's number; play is open at 0. */
  readonly count: number;
  readonly isPlaying: boolean;
  readonly isInBackground: boolean;
  /** Grows with "play again": what the screen keeps for one round starts anew. */
  readonly round: number;
};

type Ports = Timing & {
  cue(name: 'countdownTick' | 'countdownGo' | 'gameOver' | 'win' | 'criticalTick' | 'personalBest'): void;
  haptic(strength: 'light' | 'heavy'): void;
  /** Frame diagnostics, when they are switched on. */
  readonly probe?: FrameProbe | null;
  /** Whose practice boards these are. */
  readonly owner: string;
};

const PRE_ROLL_SECONDS = 3;
const MAX_TICKS_A_FRAME = 8;
const SAVE_EVERY_TICKS = 90;

/** Boards of practice rounds that were left, by player and game; they last as long as the app runs. */
const practiceBoards = new Map<string, GameSnapshot>();

/** One game on screen: the board, its pre-roll, its ticks, its saves and its end, over one attempt. */
export function createGameRoom<S extends BoardState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  attempt: GameAttempt,
  ports: Ports,
) {
  const { ticks } = game;
  const { probe } = ports;
  const { replay } = attempt;
  const practiceKey = `${ports.owner}:${game.slug}`;
  const listeners = createListeners();
  let parts: RoomParts<R> = {};

  /** The newest board: every input and every save starts from it, never from the drawn one. */
  let live = game.createInitialState(0);
  let endReason: string | null = null;
  let round = 0;
  let count = PRE_ROLL_SECONDS;
  let isFocused = false;
  let isForeground = true;

  /** The start answer whose board lies on the table. */
  let dealt = 0;
  let wasExpired = false;
  let wasSubmitted = false;

  let countStep: Cancel | null = null;
  let frame: Cancel | null = null;
  let backlogMs = 0;
  let ticksUnsaved = 0;
  let drawnAt = -Infinity;
  let drawnKey = '';
  let stopListening: Cancel | null = null;

  let view: RoomView<S> = look();
  let phase = view;

  function isReady(): boolean {
    const { status, deal } = attempt.view();
    return status === 'ready' && deal === dealt;
  }

  function isPlaying(): boolean {
    return isReady() && isFocused && count === 0 && endReason === null;
  }

  function look(): RoomView<S> {
    return {
      state: live,
      attempt: attempt.view(),
      endReason,
      count,
      isPlaying: isPlaying(),
      isInBackground: !isForeground,
      round,
    };
  }

  /** After every change: what waits for it goes on, what no longer may stops, and the screen sees it. */
  function settle(): void {
    runCount();
    runFrames();
    view = look();
    if (!isSamePhase(view, phase)) phase = view;
    listeners.tell();
  }

  function onAttempt(): void {
    const now = attempt.view();
    if (now.status === 'ready' && now.deal !== dealt) deal(now);
    if (now.expired && !wasExpired) timeUp();
    wasExpired = now.expired;
    const isSubmitted = now.status === 'submitted';
    const final = now.finalScore ?? 0;
    if (isSubmitted && !wasSubmitted && !now.refusal && final > 0 && final >= (now.bestScore ?? 0))
      ports.cue('personalBest');
    wasSubmitted = isSubmitted;
    settle();
  }

  /** The board of a new start answer: taken back, or dealt from the seed with an empty log. */
  function deal({ deal: answer, isPractice, resumed, resumedState, boardSeed, attemptId }: AttemptView): void {
    dealt = answer;
    endReason = null;
    const stored = isPractice ? practiceBoards.get(practiceKey) : resumed ? resumedState : null;
    if (stored && game.canResume(stored)) {
      parts.boosters?.hydrate(stored.__boosters);
      live = game.repair?.(stored) ?? stored;
    } else if (!isPractice) {
      const seed = boardSeed ?? hash32(attemptId ?? '');
      if (replay?.toJSON()) replay.reset();
      replay?.start(seed);
      live = game.createInitialState(0, seed);
    }
    ticksUnsaved = 0;
    if (parts.isHelpOpen) attempt.setHelpOpen(true);
    afterChange();
  }

  /** The new board may be the last one; otherwise it is saved. */
  function afterChange(): void {
    const over = endReason === null ? game.overReason(live) : null;
    if (over) end(over);
    else save();
  }

  function save(atOnce = false): void {
    if (!isReady() || endReason !== null || game.canSave?.(live) === false) return;
    if (ticks && !atOnce && ticksUnsaved < SAVE_EVERY_TICKS) return;
    ticksUnsaved = 0;
    const { boosters } = parts;
    const snapshot = boosters ? { ...live, __boosters: boosters.getSnapshot() } : live;
    if (attempt.view().isPractice) practiceBoards.set(practiceKey, snapshot);
    else attempt.saveState(snapshot, game.savedScore?.(live) ?? live.score);
  }

  function commit(next: S): void {
    live = next;
    afterChange();
    settle();
  }

  /** The first reason stays; a later one is only heard. */
  function end(reason: string): void {
    if (endReason === null) {
      endReason = reason;
      forgetPractice();
    }
    ports.haptic('heavy');
    ports.cue(reason === 'completed' ? 'win' : 'gameOver');
  }

  function forgetPractice(): void {
    if (!attempt.view().isPractice) return;
    practiceBoards.delete(practiceKey);
    attempt.endRound();
  }

  function timeUp(): void {
    if (endReason === null) live = game.timeUp?.(live) ?? live;
    end('time-up');
    settle();
  }

  function runCount(): void {
    if (!isReady() || !isFocused || count === 0) {
      countStep?.();
      countStep = null;
      return;
    }
    if (countStep) return;
    ports.cue(count === 1 ? 'countdownGo' : 'countdownTick');
    countStep = ports.after(1000, () => {
      countStep = null;
      count -= 1;
      settle();
    });
  }

  function runFrames(): void {
    if (!ticks || !isPlaying() || !isForeground || parts.isHelpOpen) {
      frame?.();
      frame = null;
      return;
    }
    if (frame) return;
    let isRunning = true;
    let request: Cancel;
    let previous: number | null = null;
    const next = (at: number) => {
      const frameMs = at - (previous ?? at);
      previous = at;
      step(ticks, frameMs, at);
      if (isRunning) request = ports.frame(next);
    };
    request = ports.frame(next);
    frame = () => {
      isRunning = false;
      request();
    };
  }

  function step(
    { advance, isResting, drawKey, drawEveryMs = 0 }: NonNullable<typeof ticks>,
    frameMs: number,
    at: number,
  ): void {
    if (isResting?.(live)) {
      probe?.idle();
      backlogMs = 0;
      return;
    }
    probe?.frame(frameMs);
    parts.onFrame?.(frameMs);
    backlogMs += clampFrameDelta(frameMs);
    const tickMs = parts.tickMs?.() ?? FIXED_DT * 1000;
    const owed = Math.floor(backlogMs / tickMs);
    if (owed === 0) return;
    const due = Math.min(owed, MAX_TICKS_A_FRAME);
    // A debt beyond that is dropped: a stall costs game time, it never comes as a burst.
    backlogMs = owed > MAX_TICKS_A_FRAME ? 0 : backlogMs - due * tickMs;
    parts.beforeTicks?.(due);
    replay?.advanced(due);
    const startedAt = probe?.now() ?? 0;
    const result = advance(live, due);
    probe?.sim(startedAt);
    live = result.state;
    ticksUnsaved += due;
    parts.onTicks?.(result, at);
    afterChange();
    const key = drawKey?.(live) ?? '';
    if (endReason === null && key === drawnKey && at - drawnAt < drawEveryMs) return;
    drawnKey = key;
    drawnAt = at;
    settle();
  }

  return {
    view: () => view,
    /** The view as it was when anything but the board last changed: the same record all through a game's moves. */
    phase: () => phase,
    subscribe: listeners.add,
    open(): void {
      stopListening = attempt.subscribe(onAttempt);
      attempt.open();
    },
    close(): void {
      save(true);
      stopListening?.();
      attempt.close();
      isFocused = false;
      runCount();
      runFrames();
    },
    connect(next: RoomParts<R>): void {
      const hadHelp = parts.isHelpOpen ?? false;
      parts = next;
      if ((next.isHelpOpen ?? false) === hadHelp) return;
      attempt.setHelpOpen(!hadHelp);
      runFrames();
    },
    setFocus(focused: boolean): void {
      isFocused = focused;
      settle();
    },
    setForeground(foreground: boolean): void {
      isForeground = foreground;
      if (!foreground) {
        save(true);
        attempt.flushSave();
      }
      settle();
    },

    live: () => live,
    isPlaying,
    /** An action that the engine accepted: logged under its name, then shown. */
    play(next: S, op: string, ...args: (number | string | boolean)[]): void {
      replay?.op(op, ...args);
      commit(next);
    },
    /** A change that the replay makes by itself. */
    commit,
    timeUp,
    criticalTick(): void {
      if (!isPlaying()) return;
      ports.cue('criticalTick');
      ports.haptic('light');
    },
    submit: () =>
      attempt.submit(live.score, game.level(live), endReason === null ? undefined : game.wireReason?.(endReason)),
    /** "Play again": practice goes on with a new board, a tournament with the next attempt. */
    restart(): void {
      // Pressed twice: the next attempt is on its way.
      if (attempt.view().status === 'starting') return;
      live = game.createInitialState(live.best);
      endReason = null;
      round += 1;
      count = PRE_ROLL_SECONDS;
      backlogMs = 0;
      ticksUnsaved = 0;
      parts.boosters?.reset();
      forgetPractice();
      void attempt.restart();
      save();
      settle();
    },
  };
}

function isSamePhase(a: RoomView<BoardState>, b: RoomView<BoardState>): boolean {
  return (
    a.attempt === b.attempt &&
    a.endReason === b.endReason &&
    a.count === b.count &&
    a.isPlaying === b.isPlaying &&
    a.isInBackground === b.isInBackground &&
    a.round === b.round &&
    // The sheet shows the board that the round ended with.
    (a.endReason === null || a.state === b.state)
  );
}
