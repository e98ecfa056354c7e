/*
 * Adapts the engine to the shared game interface: each action unwraps the new state from the
 * engine's result, and the run's end and level are read from the state.
 */
import type { GameRules } from '@/games/seeded/gameRules';

import { canResume, createInitialState, ENGINE_VERSION, pour, restartBoard, undo, type WaterSortState } from './engine';

export const gameRules: GameRules<WaterSortState> = {
  slug: 'water-sort',
  engine: ENGINE_VERSION,
  practiceKey: 'water-sort',
  createInitialState,
  canResume,
  actions: {
    // A missing index becomes -1, which is no tube's index.
    pour: (state, [from = -1, to = -1]) => pour(state, from, to).state,
    undo: (state) => undo(state).state,
    restart: (state) => restartBoard(state).state,
  },
  overReason: ({ isOver }) => (isOver ? 'no-moves' : null),
  level: ({ boardIndex }) => boardIndex + 1,
};
