import { type GameRules, sideways } from '@/games/seeded/gameRules';

import {
  advance,
  type BlockDriftOutcome,
  type BlockDriftState,
  boosterClearBottomRow,
  canResume,
  createInitialState,
  ENGINE_VERSION,
  hardDrop,
  hold,
  move,
  rotate,
} from './engine';

export const gameRules: GameRules<BlockDriftState, BlockDriftOutcome> = {
  slug: 'vidur-uzazo',
  engine: ENGINE_VERSION,
  createInitialState,
  canResume,
  advance,
  actions: {
    move: sideways(move),
    rotate: (state) => rotate(state, 1),
    drop: (state) => hardDrop(state).state,
    hold,
    clearrow: boosterClearBottomRow,
  },
  // Slow motion changes how many ticks a frame runs, not what a tick does, so it is not in the log.
  boosters: {
    kinds: ['lineClear', 'slowTime'],
    initial: { lineClear: 1 },
    level: ({ level }) => level - 1,
    kindOf: { clearrow: 'lineClear' },
  },
  overReason: ({ isOver }) => (isOver ? 'no-moves' : null),
  level: ({ maxLevel }) => maxLevel,
};
