import { ReplayRecorder } from '@/play/attempt/replayRecorder';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { draw } from './generator';
import type { ReplayRules } from './replayRun';

export type RandomRun<State> = {
  readonly game: string;
  readonly engine: number;
  readonly seed: number;
  readonly steps: number;
  /** The next action as [op, ...arguments], or null to let the frame pass. `random` answers fractions. */
  readonly choose: (state: State, random: () => number) => readonly [op: string, ...args: number[]] | null;
  /** What the game's screen makes of a stored snapshot; null when it is refused. */
  readonly resume: (snapshot: unknown) => State | null;
};

/**
 * For tests: plays at random in uneven frames, as a screen does, and records the log. Half way the app
 * is closed: state and log go on from what was stored. Every state is frozen, so an engine that changes
 * what it was given fails.
 */
export function randomRun<State>(rules: ReplayRules<State>, run: RandomRun<State>): { state: State; log: ReplayLog } {
  const holder = { state: run.seed ^ 0x5eed };
  const random = () => draw(holder);
  const ticked = rules.advance !== undefined;
  let recorder = new ReplayRecorder(run.game, run.engine, ticked);
  recorder.start(run.seed);
  let state = freeze(rules.create(run.seed));

  for (let step = 0; step < run.steps; step += 1) {
    if (step === Math.floor(run.steps / 2)) {
      const stored: { state: unknown; log: ReplayLog } = JSON.parse(JSON.stringify({ state, log: recorder }));
      const resumed = run.resume(stored.state);
      if (resumed !== null) {
        state = freeze(resumed);
        recorder = new ReplayRecorder(run.game, run.engine, ticked);
        recorder.restore(stored.log);
      }
    }
    if (rules.advance) {
      const ticks = 1 + Math.floor(random() * 8);
      recorder.advanced(ticks);
      state = freeze(rules.advance(state, ticks));
    }
    const action = run.choose(state, random);
    if (!action) continue;
    const [op, ...args] = action;
    const next = rules.act(state, op, args);
    if (next !== state) recorder.op(op, ...args);
    state = freeze(next);
  }
  return { state, log: JSON.parse(JSON.stringify(recorder)) };
}

function freeze<T>(value: T): T {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return value;
  Object.freeze(value);
  for (const part of Object.values(value)) freeze(part);
  return value;
}
