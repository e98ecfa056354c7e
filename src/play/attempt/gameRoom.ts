import { createListeners } from '@/core/listeners';
import type { BoardState, LoggedAction } from '@/games/seeded/gameRules';
import { hash32 } from '@/games/seeded/hash32';
import type { FrameProbe } from '@/play/loop/frameProbe';
import type { BoosterKind } from '@/play/progress/boosters';

import type { AttemptView, GameAttempt } from './attemptView';
import { FrameFault } from './FrameFault';
import { createLateShow, type LateMove } from './lateShow';
import { createLeadIn } from './leadIn';
import { createLiveRun } from './liveRun';
import type { AwardListener, RoomGame, RoomParts, RoomView } from './roomTypes';
import { createRunEnd } from './runEnd';
import { createTickLoop } from './tickLoop';
import type { Cancel, Timing } from './timing';

type Ports = Timing & {
  cue(name: 'countdownTick' | 'countdownGo' | 'gameOver' | 'win' | 'criticalTick' | 'personalBest'): void;
  haptic(strength: 'light' | 'heavy'): void;
  /** Reports each frame's duration to the graphics tier. */
  reportFrame(ms: number): void;
  /** Frame diagnostics, when they are switched on. */
  readonly probe?: FrameProbe | null;
};

const SAVE_EVERY_TICKS = 90;
/** Held input is logged once a batch: with one tick a batch, steady aiming on a 120 Hz display would fill the log. */
const MIN_TICKS_WITH_HELD_INPUT = 2;

export type GameRoom<S extends BoardState, R extends { readonly state: S } = { readonly state: S }> = ReturnType<
  typeof createGameRoom<S, R>
>;

/** Runs one game on top of an attempt: sets up the board and handles the countdown, ticks, saves and the end. */
export function createGameRoom<S extends BoardState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  attempt: GameAttempt,
  ports: Ports,
) {
  const { probe } = ports;
  const listeners = createListeners();
  const awards = createListeners<Parameters<AwardListener>>();
  let parts: RoomParts<S, R> = {};

  const run = createLiveRun(game, attempt.replay, awards.tell);
  const late = createLateShow<S>({ after: ports.after, onChange: settle, onFault: fail });
  const loop = createTickLoop({
    frame: ports.frame,
    minTicks: game.heldActions && attempt.replay ? MIN_TICKS_WITH_HELD_INPUT : 1,
    tickMs: () => parts.tickMs?.(),
    onFrame(frameMs) {
      probe?.frame(frameMs);
      if (frameMs > 0) ports.reportFrame(frameMs);
    },
    onTicks: advance,
    onFault: fail,
  });

  const leadIn = createLeadIn({ after: ports.after, cue: ports.cue, onChange: settle });
  const end = createRunEnd(game, { ...ports, onDelayed: openSheet });

  let fault: Error | null = null;
  let round = 0;
  let isFocused = false;
  let isForeground = true;
  /** The attempt's `deal` number for which the current board was set up. */
  let dealt = 0;
  let wasPlaying = false;
  let wasSubmitted = false;

  let stopListening: Cancel | null = null;
  let ticksUnsaved = 0;
  let drawnAt = -Infinity;
  let drawnKey = '';
  let toldBoard: S | null = null;

  let view: RoomView<S> = look();
  let phase = view;

  /** True when the board belongs to the current attempt and the run has neither ended nor failed. */
  function isRunning(): boolean {
    const { status, deal } = attempt.view();
    return status === 'ready' && deal === dealt && end.reason() === null && !fault;
  }

  function isAttended(): boolean {
    return isFocused && !parts.isHelpOpen;
  }

  function isPlaying(): boolean {
    return isRunning() && isAttended() && leadIn.count() === 0;
  }

  /** The game's own time may pass. */
  function isLive(): boolean {
    return isPlaying() && isForeground && !attempt.isTimeUp();
  }

  function canPlay(): boolean {
    return isLive() && late.state() === null;
  }

  function look(): RoomView<S> {
    return {
      state: late.state() ?? run.state(),
      attempt: attempt.view(),
      endReason: end.reason(),
      isSheetDue: end.isSheetDue(),
      count: leadIn.count(),
      isAttended: isAttended(),
      isPlaying: isPlaying(),
      isInBackground: !isForeground,
      round,
      fault,
    };
  }

  /** Runs after every change: starts or stops the countdown and the tick loop, then notifies the screen. */
  function settle(): void {
    if (wasPlaying !== isPlaying()) {
      wasPlaying = !wasPlaying;
      if (isRunning()) run.act(wasPlaying ? game.actionsAt?.open : game.actionsAt?.close);
      if (!wasPlaying) save();
    }
    end.run(late.state() !== null, attempt.view().isScoreKept);
    leadIn.run(isRunning() && isAttended(), isLive());
    loop.run(game.advance !== undefined && canPlay() && !leadIn.isStill() && !game.isResting?.(run.state()));
    view = look();
    if (!isSamePhase(view, phase)) phase = view;
    tellBoard(view.state);
    listeners.tell();
  }

  function tellBoard(state: S): void {
    if (state === toldBoard || !parts.onBoard || fault) return;
    toldBoard = state;
    parts.onBoard(state);
  }

  /** Stops the game after an exception. Nothing more is saved, so the next mount resumes from the last good save. */
  function fail(thrown: unknown): void {
    fault ??= new FrameFault(thrown);
    late.drop();
    settle();
  }

  /** Reacts to a change of the attempt. Ending a run changes the attempt again, so every step must be re-entrant. */
  function onAttempt(): void {
    if (attempt.view().status === 'ready' && attempt.view().deal !== dealt) deal(attempt.view());
    if ((attempt.view().expired || attempt.view().isOverElsewhere) && !end.isSheetDue()) timeUp();
    const { status, refusal, finalScore, bestScore } = attempt.view();
    const isBest = !refusal && (finalScore ?? 0) > 0 && (finalScore ?? 0) >= (bestScore ?? 0);
    if (status === 'submitted' && !wasSubmitted && isBest) ports.cue('personalBest');
    wasSubmitted = status === 'submitted';
    settle();
  }

  /** Sets up the board after a start: resumes the stored one, or deals from the seed with an empty log. */
  function deal({ deal: answer, resumedState, boardSeed, attemptId }: AttemptView): void {
    dealt = answer;
    const isResumed = resumedState ? run.resume(resumedState) : false;
    leadIn.deal(isResumed);
    if (isResumed) run.act(game.actionsAt?.resume);
    // A practice round plays on the board that the room was made with.
    else if (attemptId) run.deal(0, boardSeed ?? hash32(attemptId));
    if (parts.isHelpOpen) attempt.setHelpOpen(true);
    // A run that is taken over from another device in mid-play has no second countdown.
    if (leadIn.isRevealed()) attempt.armClock();
    // Save every game's first board: should a kill leave the phone without any, the service's copy comes without a log.
    afterChange(true);
  }

  /** Ends the run if the new state is over, else saves it. Ticking games leave the save to the next periodic one. */
  function afterChange(isSaveDue = game.advance === undefined || game.isResting !== undefined): void {
    const over = end.reason() === null ? game.overReason(run.state()) : null;
    if (over) finish(over);
    else if (isSaveDue) save();
  }

  function save(): void {
    if (!isRunning()) return;
    ticksUnsaved = 0;
    attempt.saveState(run.snapshot(), game.savedScore?.(run.state()) ?? run.state().score, run.finalScore());
  }

  function advance(ticks: number, at: number): void {
    parts.beforeTicks?.(ticks);
    const startedAt = probe?.now() ?? 0;
    const result = run.advance(ticks);
    probe?.sim(startedAt);
    const state = run.state();
    const isResting = game.isResting?.(state) ?? false;
    if (isResting) probe?.idle();
    if (result) parts.onTicks?.(result, at);
    ticksUnsaved += ticks;
    afterChange(isResting || ticksUnsaved >= SAVE_EVERY_TICKS);

    const key = game.drawKey?.(state) ?? '';
    if (end.reason() === null && !isResting && key === drawnKey && at - drawnAt < (game.drawEveryMs ?? 0))
      return tellBoard(state);
    drawnKey = key;
    drawnAt = at;
    settle();
  }

  /** Ends the run and submits the score at once, even while the last move is still animating. */
  function finish(reason: string): void {
    end.begin(reason);
    void submit();
  }

  async function submit(): Promise<void> {
    const reason = end.reason();
    if (reason === null) return;
    const wireReason = reason === 'time-up' ? 'time_up' : (game.wireReason ?? 'completed');
    await attempt.submit(run.finalScore(), game.level(run.state()), wireReason);
  }

  /** Opens the game-over sheet as soon as the score is kept, skipping any remaining animation or delay. */
  function openSheet(): void {
    late.drop();
    end.hurry();
    settle();
  }

  /**
   * Called by the attempt and by the HUD's clock. After another end it only opens the sheet; the first reason stays.
   */
  function timeUp(): void {
    if (isRunning()) {
      late.drop();
      run.timeUp();
      finish(attempt.view().isOverElsewhere ? 'elsewhere' : 'time-up');
    }
    if (end.reason() !== null) openSheet();
  }

  function play(next: S, action: LoggedAction, move?: LateMove<S>): void {
    if (game.isResting?.(run.state())) loop.dropBacklog();
    run.play(next, action);
    // Start the animation before checking for the end, so that the end is announced after it.
    if (move) late.begin(move);
    afterChange();
    settle();
  }

  return {
    view: () => view,
    /** Like `view`, but its identity doesn't change when only the board does, so moves don't render the screen. */
    phase: () => phase,
    subscribe: listeners.add,
    open(): void {
      stopListening = attempt.subscribe(onAttempt);
      attempt.open();
    },
    close(): void {
      save();
      stopListening?.();
      attempt.close();
      isFocused = false;
      late.drop();
      end.cancelDelay();
      leadIn.run(false, false);
      loop.run(false);
    },
    connect(next: RoomParts<S, R>): void {
      const hadHelp = parts.isHelpOpen ?? false;
      // A new `onBoard` may use another layout, so call it with the current board.
      if (next.onBoard !== parts.onBoard) toldBoard = null;
      parts = next;
      tellBoard(late.state() ?? run.state());
      if ((next.isHelpOpen ?? false) === hadHelp) return;
      attempt.setHelpOpen(!hadHelp);
      settle();
    },
    /** Called when the countdown's overlay is gone; starts the attempt's clock. */
    reveal(): void {
      leadIn.reveal();
      attempt.armClock();
      settle();
    },
    setFocus(focused: boolean): void {
      isFocused = focused;
      settle();
    },
    setForeground(foreground: boolean): void {
      isForeground = foreground;
      if (!foreground) save();
      attempt.setForeground(foreground);
      settle();
    },

    live: run.state,
    /** True when a move or a booster would be accepted now. */
    canPlay,
    /** Like `canPlay`, but also true while a move is animating: aiming and drawing a path are allowed then. */
    canAim: isLive,
    /** Logs, shows and saves an action that the engine accepted. Ignored unless `canPlay()`. */
    play(next: S, ...action: LoggedAction): void {
      if (canPlay()) play(next, action);
    },
    /** `play` for a move with an animation. `next` is the move's final state and counts at once. */
    playLate(next: S, action: LoggedAction, move: LateMove<S>): void {
      if (canPlay()) play(next, action, move);
    },
    /**
     * Applies held input, such as an aim, without a render. It is logged through `heldActions` before the next tick,
     * action or save.
     */
    hold(next: S): void {
      if (isLive()) run.hold(next);
    },
    /**
     * Releases a held input: `play` when an action is given, else `hold`. Also works under a help card or without
     * focus.
     */
    release(next: S, op?: string, ...args: number[]): void {
      if (!isRunning() || leadIn.count() > 0 || attempt.isTimeUp()) return;
      if (op === undefined) run.hold(next);
      else play(next, [op, ...args]);
    },

    boosters: run.bag,
    onAward: awards.add,
    /** Uses up one booster. Returns false when none is left or `canPlay()` is false. */
    spendBooster: (kind: BoosterKind) => canPlay() && (run.bag?.spend(kind) ?? false),

    timeUp,
    criticalTick(): void {
      if (!isPlaying()) return;
      ports.cue('criticalTick');
      ports.haptic('light');
    },
    /** Submits the score again; used by the sheet's retry button. */
    submit,
    /** "Play again": deals a new practice board, or starts the next tournament attempt once this one is submitted. */
    restart(): void {
      if (!attempt.view().isPractice && attempt.view().status !== 'submitted') return;
      late.drop();
      run.deal(run.state().best);
      end.forget();
      leadIn.restart();
      round += 1;
      wasPlaying = false;
      loop.dropBacklog();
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
    a.isSheetDue === b.isSheetDue &&
    a.count === b.count &&
    a.isAttended === b.isAttended &&
    a.isPlaying === b.isPlaying &&
    a.isInBackground === b.isInBackground &&
    a.round === b.round &&
    a.fault === b.fault &&
    // The sheet shows the board that the round ended with.
    (!a.isSheetDue || a.state === b.state)
  );
}
