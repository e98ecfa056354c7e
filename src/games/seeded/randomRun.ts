import type { ReplayLog } from '@/play/attempt/replayLog';
import { ReplayRecorder } from '@/play/attempt/replayRecorder';

import { draw } from './generator';
import { actionsOf, type ReplayRules } from './replayRun';

/** Games that can end by their own rules have `isOver`. */
export type RunState = { readonly score: number; readonly isOver?: boolean };

/** For tests and benchmarks: one game played by chance. */
export type RandomPlayer<State extends RunState> = {
  readonly game: string;
  readonly engine: number;
  readonly rules: ReplayRules<State>;
  /** The next action as [op, ...arguments], or null to let the frame pass. `random` answers fractions. */
  readonly choose: (state: State, random: () => number) => readonly [op: string, ...args: number[]] | null;
  readonly canResume: (snapshot: unknown) => snapshot is State;
  /** What the game's screen does to a stored state before play goes on. */
  readonly repair?: (state: State) => State;
  /** The same where it changes the run: an action, which the screen writes into the log. */
  readonly resumeOp?: string;
};

/**
 * Plays in uneven frames of 1 to 8 ticks, as a screen does, and records the log. After `steps` / 2 frames
 * the app is closed: state and log go on from what was stored. Now and then the state is frozen, so an
 * engine that changes what it was given fails.
 */
export function randomRun<State extends RunState>(
  player: RandomPlayer<State>,
  seed: number,
  steps: number,
): { state: State; log: ReplayLog } {
  const { rules } = player;
  const holder = { state: seed ^ 0x5eed };
  const random = () => draw(holder);
  const newRecorder = () => new ReplayRecorder(player.game, player.engine, rules.advance !== undefined);
  let recorder = newRecorder();
  recorder.start(seed);
  let state = rules.create(seed);
  const act = actionsOf(rules);

  for (let step = 0; step < steps && !state.isOver; step += 1) {
    if (step === Math.floor(steps / 2)) {
      const stored: { state: unknown; log: ReplayLog } = JSON.parse(JSON.stringify({ state, log: recorder }));
      if (!player.canResume(stored.state)) throw new Error(`${player.game} refuses its own snapshot`);
      state = player.repair?.(stored.state) ?? stored.state;
      recorder = newRecorder();
      recorder.restore(stored.log);
      if (player.resumeOp) {
        state = act(state, player.resumeOp, []);
        recorder.op(player.resumeOp);
      }
    }
    if (step % 16 === 0) freeze(state);
    if (rules.advance) {
      const ticks = 1 + Math.floor(random() * 8);
      recorder.advanced(ticks);
      state = rules.advance(state, ticks);
    }
    const action = player.choose(state, random);
    if (!action) continue;
    const [op, ...args] = action;
    const next = act(state, op, args);
    if (next !== state) recorder.op(op, ...args);
    state = next;
  }
  return { state, log: JSON.parse(JSON.stringify(recorder)) };
}

function freeze(value: unknown): void {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return;
  Object.freeze(value);
  Object.values(value).forEach(freeze);
}
