import { MAX_REPLAY_EVENTS, type ReplayLog } from '@/play/attempt/replayLog';
import { type BoosterRules, createBoosterBag } from '@/play/progress/boosterBag';
import type { BoosterKind } from '@/play/progress/boosters';

/** What one game's log means. Each function answers a new state, or the given one when nothing applies. */
export type ReplayRules<State> = {
  readonly create: (seed: number) => State;
  /** Arguments are finite numbers, but any number of any size: check them where the engine takes less. */
  readonly act: (state: State, op: string, args: readonly number[]) => State;
  /** Games with ticks only. */
  readonly advance?: (state: State, ticks: number) => State;
  /** Actions that use a booster up; without them any number of uses counts. */
  readonly boosters?: {
    readonly rules: BoosterRules;
    /** Zero-based. */
    readonly level: (state: State) => number;
    readonly kindOf: Readonly<Record<string, BoosterKind>>;
  };
};

/** No round comes near this: half an hour of ticks. It bounds what a forged log can cost. */
const MAX_TICKS = 120 * 60 * 30;

/**
 * The state in which a logged run ended. The log comes from outside: events that are broken, unknown or
 * stamped before their predecessor are passed over, so they can neither fail nor score.
 */
export function replayRun<State>(log: ReplayLog, rules: ReplayRules<State>): State {
  const { advance } = rules;
  const isEarned = boosterCheck(rules);
  let state = rules.create(numberOr0(log.seed));
  let tick = 0;
  const advanceTo = (stamp: number) => {
    if (advance && stamp > tick) state = advance(state, stamp - tick);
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
    if (isEarned(state, op)) state = rules.act(state, op, args as number[]);
  }
  if (isTick(log.endTick) && log.endTick > tick) advanceTo(log.endTick);
  return state;
}

/** For one run: false for the use of a booster that the run has not earned. */
export function boosterCheck<State>({ boosters }: ReplayRules<State>): (state: State, op: string) => boolean {
  if (!boosters) return () => true;
  const bag = createBoosterBag(boosters.rules);
  const kinds = new Map(Object.entries(boosters.kindOf));
  return (state, op) => {
    const kind = kinds.get(op);
    if (!kind) return true;
    bag.reach(boosters.level(state) + 1, () => undefined);
    return bag.spend(kind);
  };
}

function isTick(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0 && (value as number) <= MAX_TICKS;
}

function numberOr0(value: unknown): number {
  return typeof value === 'number' ? value : 0;
}
