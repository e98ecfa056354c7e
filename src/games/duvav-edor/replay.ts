/*
 * Replays a run from its seed: `create` deals level 0, then each action turns its numbers into an
 * engine call and settles the last frame. The conversions match those in `gameRules`, and a replay
 * reaches the played state only while they do.
 */
import type { ReplayRules } from '@/games/seeded/replayRun';

import {
  boosterBlast,
  boosterHammer,
  boosterShuffle,
  type CandyLinkState,
  type Cell,
  createInitialState,
  linkResult,
  type LinkOutcome,
  settleBoard,
} from './engine';

export const replayRules: ReplayRules<CandyLinkState> = {
  create: (seed) => createInitialState(0, seed),
  actions: {
    link: (state, [loop, ...path]) => settled(state, linkResult(state, cellsOf(path), loop === 1)),
    hammer: (state, [row = -1, col = -1]) => settled(state, boosterHammer(state, { row, col })),
    blast: (state, [row = -1, col = -1]) => settled(state, boosterBlast(state, { row, col })),
    shuffle: (state) => settled(state, boosterShuffle(state)),
  },
};

function settled(state: CandyLinkState, { frames }: LinkOutcome): CandyLinkState {
  const last = frames.at(-1);
  return last ? settleBoard(last).state : state;
}

/** Rows and columns in turn. */
function cellsOf(numbers: readonly number[]): Cell[] {
  // An odd count gives the last cell column -1, which is off the board.
  return numbers.flatMap((row, i) => (i % 2 === 0 ? [{ row, col: numbers[i + 1] ?? -1 }] : []));
}
