import { everyGame } from '@/games/everyGame';
import { hash32 } from '@/games/seeded/hash32';
import { type RandomPlayer, randomRun, type RunState } from '@/games/seeded/randomRun';
import { replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

/** Bundled into one script that runs in node and in the browser. */

type Game = {
  readonly game: string;
  /** A player by chance, always the same for the same seed. */
  readonly record: (seed: number) => ReplayLog;
  /** One number for all the states that the log leads through. */
  readonly digest: (log: ReplayLog) => number;
};

const TICKS_AT_ONCE = 30;

export const games: readonly Game[] = Object.values(everyGame(digested));

/** Pieces are numbered through all runs of a process: the only thing that may differ. */
const withoutIds = (key: string, value: unknown) => (key === 'id' || key === 'mergedFromId' ? undefined : value);

function digested<State extends RunState>(player: RandomPlayer<State>): Game {
  return {
    game: player.rules.slug,
    record: (seed) => randomRun(player, seed, player.rules.advance ? 4000 : 400).log,
    digest: (log) => {
      let digest = 0;
      const noted = (state: State): State => {
        digest = hash32(`${digest}${JSON.stringify(state, withoutIds)}`);
        return state;
      };
      const { createInitialState, actions, advance } = player.rules;
      replayRun(log, {
        createInitialState: (best, seed) => noted(createInitialState(best, seed)),
        actions: Object.fromEntries(
          Object.entries(actions).map(([op, act]) => [
            op,
            (state: State, args: readonly number[]) => noted(act(state, args)),
          ]),
        ),
        advance:
          advance &&
          ((state, ticks) => {
            let next = state;
            for (let left = ticks; left > 0; left -= TICKS_AT_ONCE)
              next = noted(advance(next, Math.min(left, TICKS_AT_ONCE)).state);
            return { state: next };
          }),
      });
      return digest;
    },
  };
}
