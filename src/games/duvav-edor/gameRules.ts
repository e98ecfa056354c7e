/*
 * Adapts the engine to the shared rules interface. An action's numbers become cells, an engine
 * function answers with frames, and `settled` turns the last frame into the next state. A refused
 * action has no frames, so the same state comes back.
 */
import type { GameRules } from '@/games/seeded/gameRules';

import {
  bankedScore,
  boosterBlast,
  boosterHammer,
  boosterShuffle,
  type CandyLinkState,
  canResume,
  type Cell,
  createInitialState,
  ENGINE_VERSION,
  type LinkOutcome,
  linkResult,
  repairForResume,
  settleBoard,
} from './engine';

export const gameRules: GameRules<CandyLinkState> = {
  slug: 'duvav-edor',
  engine: ENGINE_VERSION,
  practiceKey: 'duvav-edor',
  createInitialState,
  canResume,
  actions: {
    // The first number is 1 for a loop and the rest are pairs: 0, 2, 3, 2, 4 links row 2, column 3
    // to row 2, column 4.
    link: (state, [loop, ...path]) => settled(state, linkResult(state, cellsOf(path), loop === 1)),
    hammer: (state, [row = -1, col = -1]) => settled(state, boosterHammer(state, { row, col })),
    blast: (state, [row = -1, col = -1]) => settled(state, boosterBlast(state, { row, col })),
    shuffle: (state) => settled(state, boosterShuffle(state)),
  },
  boosters: {
    kinds: ['hammer', 'blast', 'shuffle'],
    initial: { hammer: 1 },
    level: ({ level }) => level,
    kindOf: { hammer: 'hammer', blast: 'blast', shuffle: 'shuffle' },
  },
  repair: repairForResume,
  // Running out of moves deals the level again, so no state ends the game.
  overReason: () => null,
  level: ({ level }) => level + 1,
  savedScore: bankedScore,
};

function settled(state: CandyLinkState, { frames }: LinkOutcome): CandyLinkState {
  const last = frames.at(-1);
  return last ? settleBoard(last).state : state;
}

/** Turns a flat list of row, column, row, column … into cells. */
function cellsOf(numbers: readonly number[]): Cell[] {
  return numbers.flatMap((row, i) => (i % 2 === 0 ? [{ row, col: numbers[i + 1] ?? -1 }] : []));
}
