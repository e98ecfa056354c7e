import type { BoardState, GameRules, LoggedAction } from '@/games/seeded/gameRules';
import { resumeBoard } from '@/games/seeded/resumeBoard';
import { createBoosterBag } from '@/play/progress/boosterBag';
import type { BoosterKind } from '@/play/progress/boosters';

import type { GameSnapshot } from './gameSnapshot';
import type { ReplayRecorder } from './replayRecorder';

/**
 * The newest state of a run, with its log and its boosters. They change only here and only together, so the
 * log's replay always gives the state. A practice round has no log.
 */
export function createLiveRun<S extends BoardState, R extends { readonly state: S }>(
  rules: GameRules<S, R>,
  log: ReplayRecorder | null,
  onAward: (kind: BoosterKind, displayLevel: number) => void,
) {
  const bag = rules.boosters ? createBoosterBag(rules.boosters) : null;
  let live = rules.createInitialState(0);
  /** The state that a replay of the log gives: `live` without the held input since the last flush. */
  let logged = live;

  function take(next: S): void {
    live = next;
    logged = next;
    // Award boosters on the state change, not on a render, exactly as the replay does.
    if (rules.boosters) bag?.reach(rules.boosters.level(next) + 1, onAward);
  }

  function apply(state: S, [op, ...args]: LoggedAction): S {
    return rules.actions[op]?.(state, args) ?? state;
  }

  /** Writes the held input into the log, and continues from the state that the logged actions give. */
  function flush(): void {
    if (live === logged) return;
    if (!log) return take(live);
    const actions = rules.heldActions?.(logged, live) ?? [];
    for (const action of actions) log.op(...action);
    take(actions.reduce(apply, logged));
  }

  return {
    bag,
    state: () => live,

    /** Deals a new board. With a seed it also starts a new log. */
    deal(best: number, seed?: number): void {
      if (seed !== undefined) {
        if (log?.toJSON()) log.reset();
        log?.start(seed);
      }
      bag?.reset();
      take(rules.createInitialState(best, seed));
    },
    /** Resumes a snapshot. Returns false when the engine can't play it. */
    resume({ __boosters, ...board }: GameSnapshot): boolean {
      const state = resumeBoard(rules, board);
      if (!state) return false;
      bag?.reset();
      bag?.hydrate(__boosters);
      take(state);
      return true;
    },
    snapshot(): GameSnapshot {
      flush();
      return bag ? { ...live, __boosters: bag.getSnapshot() } : live;
    },

    /** Logs an action that the engine accepted; `next` is the state that it produced. */
    play(next: S, action: LoggedAction): void {
      const askedAbout = live;
      flush();
      log?.op(...action);
      // A flush rounds the held input, and the replay will play the action on the rounded state.
      take(live === askedAbout ? next : apply(live, action));
    },
    /** Applies an action that the room triggers by itself, and logs it if it changed the state. */
    act(action: LoggedAction | undefined): void {
      if (!action) return;
      flush();
      const next = apply(live, action);
      if (next !== live) log?.op(...action);
      take(next);
    },
    hold(next: S): void {
      live = next;
    },
    advance(ticks: number): R | undefined {
      flush();
      const result = rules.advance?.(live, ticks);
      log?.advanced(ticks);
      if (result) take(result.state);
      return result;
    },
    timeUp(): void {
      flush();
      take(rules.timeUp?.(live) ?? live);
    },
    /** The score that would count if the run ended now. */
    finalScore: () => (rules.timeUp?.(live) ?? live).score,
  };
}
