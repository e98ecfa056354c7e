import type { ReplayLog } from '@/play/attempt/replayLog';
import { ReplayRecorder } from '@/play/attempt/replayRecorder';

import type { GameRules, LoggedAction } from './gameRules';
import { draw } from './generator';
import { actionsOf } from './replayRun';
import { resumeBoard } from './resumeBoard';

/** Games that can end by their own rules have `isOver`. */
export type RunState = { readonly score: number; readonly isOver?: boolean };

/** For tests and benchmarks: a player that picks random actions. */
export type RandomPlayer<State extends RunState> = {
  readonly rules: GameRules<State>;
  /** The next action as [op, ...arguments], or null for none in this frame. `random` returns fractions in [0, 1). */
  readonly choose: (state: State, random: () => number) => LoggedAction | null;
};

/**
 * Plays in uneven frames of 1 to 8 ticks, as a screen does, and records the log. Half way it simulates an app restart
 * by resuming from the serialised state and log. The state is frozen now and then, so an engine that mutates its input
 * fails.
 */
export function randomRun<State extends RunState>(
  player: RandomPlayer<State>,
  seed: number,
  steps: number,
): { state: State; log: ReplayLog } {
  const { rules } = player;
  const holder = { state: seed ^ 0x5eed };
  const random = () => draw(holder);
  const newRecorder = () => new ReplayRecorder(rules.slug, rules.engine, rules.advance !== undefined);
  let recorder = newRecorder();
  recorder.start(seed);
  let state = rules.createInitialState(0, seed);
  const act = actionsOf(rules);
  const play = (action: LoggedAction | null | undefined) => {
    if (!action) return;
    const [op, ...args] = action;
    const next = act(state, op, args);
    if (next !== state) recorder.op(op, ...args);
    state = next;
  };

  for (let step = 0; step < steps && !state.isOver; step += 1) {
    if (step === Math.floor(steps / 2)) {
      const stored: { state: unknown; log: ReplayLog } = JSON.parse(JSON.stringify({ state, log: recorder }));
      const resumed = resumeBoard(rules, stored.state);
      if (!resumed) throw new Error(`${rules.slug} refuses its own snapshot`);
      state = resumed;
      recorder = newRecorder();
      recorder.restore(stored.log);
      play(rules.actionsAt?.resume);
    }
    if (step % 16 === 0) freeze(state);
    if (rules.advance) {
      const ticks = 1 + Math.floor(random() * 8);
      recorder.advanced(ticks);
      state = rules.advance(state, ticks).state;
    }
    play(player.choose(state, random));
  }
  return { state, log: JSON.parse(JSON.stringify(recorder)) };
}

function freeze(value: unknown): void {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return;
  Object.freeze(value);
  Object.values(value).forEach(freeze);
}
