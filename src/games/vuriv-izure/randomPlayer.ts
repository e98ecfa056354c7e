/*
 * Plays a run without a person: now and then it picks a hammer blow, otherwise it tries out swaps
 * on the current state and returns the best one as an action.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import { COLS, type GemTumbleState, ROWS, trySwap } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<GemTumbleState> = {
  rules: gameRules,
  choose(state, random) {
    const cell = () => ({ row: Math.floor(random() * ROWS), col: Math.floor(random() * COLS) });
    // About one choice in 50.
    if (random() < 0.02) return ['hammer', cell().row, cell().col];
    // Tries random swaps and takes the best, so that runs reach many levels.
    const swaps = Array.from({ length: 60 }, () => {
      const from = cell();
      // Only down or right, since a swap up or left is the same pair seen from its other cell.
      const to = random() < 0.5 ? { ...from, row: from.row + 1 } : { ...from, col: from.col + 1 };
      return { from, to, worth: worthOf(trySwap(state, from, to)) };
    });
    // A tie keeps the earlier swap, so if all are worth 0 the first one is returned.
    const { from, to } = swaps.reduce((best, swap) => (swap.worth > best.worth ? swap : best));
    return ['swap', from.row, from.col, to.row, to.col];
  },
};

function worthOf({ scoreDelta, goldCollected, cratesSmashed, crownsCollected }: ReturnType<typeof trySwap>): number {
  return scoreDelta + 500 * (goldCollected + cratesSmashed + crownsCollected);
}
