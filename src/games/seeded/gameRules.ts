import type { BoosterRules } from '@/play/progress/boosterBag';
import type { BoosterKind } from '@/play/progress/boosters';

/** An engine's state: a plain record that survives JSON. */
export type BoardState = Readonly<Record<string, unknown>> & { readonly score: number; readonly best: number };

/** An action as the replay log holds it, without its stamp. */
export type LoggedAction = readonly [op: string, ...args: number[]];

/**
 * What one logged action does to the state; an action that does not apply returns the given state. Arguments
 * are finite numbers, but any number of any size: they are checked where the engine takes less.
 */
export type Action<State> = (state: State, args: readonly number[]) => State;

/** What a game's log means: all that a replay needs. */
export type ReplayRules<State, Ticked extends { readonly state: State } = { readonly state: State }> = {
  readonly createInitialState: (best: number, seed?: number) => State;
  /** By the names that the log gives them. */
  readonly actions: Readonly<Record<string, Action<State>>>;
  /** Games on fixed ticks only. */
  readonly advance?: (state: State, ticks: number) => Ticked;
  /** What the end of the clock still changes in a run that is not over. */
  readonly timeUp?: (state: State) => State;
  readonly boosters?: BoosterRules & {
    /** Zero-based: awards follow it. */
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
  /** Practice lasts 300 s under a key and its clock is remembered; without one it lasts 240 s and is not. */
  readonly practiceKey?: string;

  readonly canResume: (snapshot: unknown) => snapshot is State;
  /** What a stored board needs beyond the right fields, for the engine to play on with it. */
  readonly isSound?: (state: State) => boolean;
  /** Prepares a stored board without changing the run, such as piece ids. What changes the run is an action. */
  readonly repair?: (state: State) => State;
  /** Actions that the room plays and logs by itself. One that changes nothing is left out. */
  readonly actionsAt?: {
    /** A stored board was taken back. */
    readonly resume?: LoggedAction;
    /** Play opens: after the count, after help, when the screen has focus again. */
    readonly open?: LoggedAction;
    /** Play closes and the run goes on. */
    readonly close?: LoggedAction;
  };
  /** Games with held input: the actions that lead from the logged state to the one that the player holds now. */
  readonly heldActions?: (logged: State, held: State) => readonly LoggedAction[];
  /** Nothing moves: no tick passes and none is logged. */
  readonly isResting?: (state: State) => boolean;

  /** Why the run is over by the game's own rules, as the game-over sheet names it; null while it goes on. */
  readonly overReason: (state: State) => string | null;
  /** The service's name for that end; "completed" without one. */
  readonly wireReason?: string;
  /** The level that is sent with the score, from 1. */
  readonly level: (state: State) => number;
  /** The score that travels with a state save, where it is not the state's own. */
  readonly savedScore?: (state: State) => number;
};

/** An action to the left (-1) or to the right (1). */
export function sideways<State>(act: (state: State, dir: -1 | 1) => State): Action<State> {
  return (state, [dir]) => (dir === 1 || dir === -1 ? act(state, dir) : state);
}

/** An action that begins (1) and ends (0). */
export function onOff<State>(act: (state: State, on: boolean) => State): Action<State> {
  return (state, [on]) => (on === 1 || on === 0 ? act(state, on === 1) : state);
}
