/*
 * Adapts the engine to the shared rules interface: actions take plain numbers and return only the
 * next state, dropping the other results of the move.
 */
import type { GameRules } from '@/games/seeded/gameRules';

import {
  canResume,
  createInitialState,
  ENGINE_VERSION,
  type GemTumbleState,
  repairForResume,
  smashCell,
  trySwap,
} from './engine';

export const gameRules: GameRules<GemTumbleState> = {
  slug: 'vuriv-izure',
  engine: ENGINE_VERSION,
  practiceKey: 'vuriv-izure',
  createInitialState,
  canResume,
  actions: {
    // A missing number becomes -1, which is no row or column.
    swap: (state, [row = -1, col = -1, toRow = -1, toCol = -1]) =>
      trySwap(state, { row, col }, { row: toRow, col: toCol }).state,
    hammer: (state, [row = -1, col = -1]) => smashCell(state, { row, col }).state,
    repair: repairForResume,
  },
  // "repair" changes only a board that has no valid swap.
  actionsAt: { resume: ['repair'] },
  // Running out of moves is named first when both reasons hold.
  overReason: ({ isOver, movesLeft }) => (isOver ? (movesLeft <= 0 ? 'out-of-moves' : 'no-moves') : null),
  level: ({ level }) => level + 1,
};
