import type { BoosterRules } from '@/play/progress/boosterBag';
import type { BoosterKind } from '@/play/progress/boosters';

/** An engine's state: a plain record that survives JSON. */
export type BoardState = Readonly<Record<string, unknown>> & { readonly score: number; readonly best: number };

/** An action as the replay log holds it, without its stamp. */
export type LoggedAction = readonly [op: string, ...args: number[]];

/**
 * Applies one logged action; an action that is not allowed returns the same state. The arguments are finite numbers,
 * but their count and range are unchecked, so each action must validate them.
 */
export type Action<State> = (state: State, args: readonly number[]) => State;

/** The part of a game's rules that is needed to replay a log. */
export type ReplayRules<State, Ticked extends { readonly state: State } = { readonly state: State }> = {
  readonly createInitialState: (best: number, seed?: number) => State;
  /** The actions, by their names in the log. */
  readonly actions: Readonly<Record<string, Action<State>>>;
  /** Games on fixed ticks only. */
  readonly advance?: (state: State, ticks: number) => Ticked;
  /** Changes the state of a run that ends because its time is up. */
  readonly timeUp?: (state: State) => State;
  readonly boosters?: BoosterRules & {
    /** The zero-based level, which decides the booster awards. */
    readonly level: (state: State) => number;
    /** The booster that a logged action uses up. */
    readonly kindOf: Readonly<Record<string, BoosterKind>>;
  };
};

/** One game's rules. The game room plays by this record and the service replays by it, so the two can't drift. */
export type GameRules<State, Ticked extends { readonly state: State } = { readonly state: State }> = ReplayRules<
  State,
  Ticked
> & {
  readonly slug: string;
  /** The engine's version, sent with the start and in the replay log. */
  readonly engine: number;
  /** With a key, practice lasts 300 s and its deadline is remembered. Without one it lasts 240 s and is not. */
  readonly practiceKey?: string;

  readonly canResume: (snapshot: unknown) => snapshot is State;
  /** Checks a stored board beyond its field types, for what the engine needs to continue with it. */
  readonly isSound?: (state: State) => boolean;
  /** Prepares a stored board without changing the run, for example its piece ids. Use `actionsAt` to change the run. */
  readonly repair?: (state: State) => State;
  /** Actions that the room plays and logs by itself. One that changes nothing is left out. */
  readonly actionsAt?: {
    /** When a stored board has been resumed. */
    readonly resume?: LoggedAction;
    /** When play opens: after the countdown, after help, or when the screen regains focus. */
    readonly open?: LoggedAction;
    /** When play is interrupted but the run is not over. */
    readonly close?: LoggedAction;
  };
  /** Games with held input: the actions that lead from the logged state to the one that the player holds now. */
  readonly heldActions?: (logged: State, held: State) => readonly LoggedAction[];
  /** True while nothing moves. The room then runs and logs no ticks. */
  readonly isResting?: (state: State) => boolean;

  /** Why the run is over by the game's own rules, as the game-over sheet names it; null while it goes on. */
  readonly overReason: (state: State) => string | null;
  /** The end reason that is sent to the service for that end; "completed" by default. */
  readonly wireReason?: string;
  /** The level that is sent with the score, from 1. */
  readonly level: (state: State) => number;
  /** The score to send with a state save, when it differs from `state.score`. */
  readonly savedScore?: (state: State) => number;
};

/** Wraps an action whose logged argument is a direction: -1 for left, 1 for right. */
export function sideways<State>(act: (state: State, dir: -1 | 1) => State): Action<State> {
  return (state, [dir]) => (dir === 1 || dir === -1 ? act(state, dir) : state);
}

/** Wraps an action whose logged argument is a flag: 1 for on, 0 for off. */
export function onOff<State>(act: (state: State, on: boolean) => State): Action<State> {
  return (state, [on]) => (on === 1 || on === 0 ? act(state, on === 1) : state);
}
