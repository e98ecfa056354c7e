import { MAX_REPLAY_EVENTS, type ReplayLog } from '@/play/attempt/replayLog';
import { createBoosterBag } from '@/play/progress/boosterBag';

import type { ReplayRules } from './gameRules';

/** Half an hour of ticks, far more than any round. It bounds the work that a forged log can cause. */
const MAX_TICKS = 120 * 60 * 30;

/** The score that a logged run earns. */
export function replayScore<State extends { readonly score: number }>(
  log: ReplayLog,
  rules: ReplayRules<State>,
): number {
  const end = replayRun(log, rules);
  return (rules.timeUp?.(end) ?? end).score;
}

/**
 * The state in which a logged run ended. The log is untrusted: events that are malformed, unknown or out of order are
 * skipped.
 */
export function replayRun<State>(log: ReplayLog, rules: ReplayRules<State>): State {
  const { advance } = rules;
  const act = actionsOf(rules);
  let state = rules.createInitialState(0, numberOr0(log.seed));
  let tick = 0;
  const advanceTo = (stamp: number) => {
    if (advance && stamp > tick) state = advance(state, stamp - tick).state;
    tick = stamp;
  };

  const events: readonly unknown[] = Array.isArray(log.events) ? log.events.slice(0, MAX_REPLAY_EVENTS) : [];
  for (const event of events) {
    if (!Array.isArray(event)) continue;
    const [stamp, op, ...args] = event as unknown[];
    if (typeof op !== 'string' || !args.every(Number.isFinite)) continue;
    if (advance) {
      if (!isTick(stamp) || stamp < tick) continue;
      advanceTo(stamp);
    }
    state = act(state, op, args as number[]);
  }
  if (isTick(log.endTick) && log.endTick > tick) advanceTo(log.endTick);
  return state;
}

/** Returns a function that applies the actions of one run. It ignores unknown actions and unearned boosters. */
export function actionsOf<State>({
  actions,
  boosters,
}: ReplayRules<State>): (state: State, op: string, args: readonly number[]) => State {
  const known = new Map(Object.entries(actions));
  const kinds = new Map(Object.entries(boosters?.kindOf ?? {}));
  const bag = boosters && createBoosterBag(boosters);
  return (state, op, args) => {
    const kind = kinds.get(op);
    if (kind && bag) {
      bag.reach(boosters.level(state) + 1, () => undefined);
      if (!bag.spend(kind)) return state;
    }
    return known.get(op)?.(state, args) ?? state;
  };
}

function isTick(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0 && (value as number) <= MAX_TICKS;
}

function numberOr0(value: unknown): number {
  return typeof value === 'number' ? value : 0;
}
