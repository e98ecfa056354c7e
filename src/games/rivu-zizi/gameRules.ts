import { type GameRules, sideways } from '@/games/seeded/gameRules';

import {
  advance,
  boosterMagnet,
  boosterShield,
  boosterSlow,
  canResume,
  createInitialState,
  ENGINE_VERSION,
  jump,
  moveLane,
  type NovaAdvanceResult,
  type NovaRushState,
  slide,
  surge,
} from './engine';

export const gameRules: GameRules<NovaRushState, NovaAdvanceResult> = {
  slug: 'rivu-zizi',
  engine: ENGINE_VERSION,
  practiceKey: 'rivu-zizi',
  createInitialState,
  canResume,
  advance,
  actions: {
    lane: sideways(moveLane),
    jump,
    slide,
    surge,
    shield: boosterShield,
    magnet: boosterMagnet,
    slow: boosterSlow,
  },
  boosters: {
    kinds: ['shield', 'magnet', 'slowTime'],
    initial: { shield: 1 },
    level: ({ level }) => level,
    kindOf: { shield: 'shield', magnet: 'magnet', slow: 'slowTime' },
  },
  overReason: ({ isOver }) => (isOver ? 'crashed' : null),
  level: ({ maxLevel }) => maxLevel + 1,
};
