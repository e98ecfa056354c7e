import { onOff, type GameRules } from '@/games/seeded/gameRules';

import {
  advance,
  boosterShield,
  boosterSlow,
  canResume,
  createInitialState,
  ENGINE_VERSION,
  jump,
  type JungleDashEvents,
  type JungleDashState,
  setDuck,
} from './engine';

export const gameRules: GameRules<JungleDashState, JungleDashEvents> = {
  slug: 'vavadi-rozi',
  engine: ENGINE_VERSION,
  practiceKey: 'vavadi-rozi',
  createInitialState,
  canResume,
  advance,
  actions: { jump, duck: onOff(setDuck), shield: boosterShield, slow: boosterSlow },
  boosters: {
    kinds: ['shield', 'slowTime'],
    initial: { shield: 1 },
    level: ({ level }) => level,
    kindOf: { shield: 'shield', slow: 'slowTime' },
  },
  // Release the duck on a resume: a run that was saved during one comes back with no finger on the screen.
  actionsAt: { resume: ['duck', 0] },
  overReason: ({ isOver }) => (isOver ? 'crashed' : null),
  level: ({ maxLevel }) => maxLevel + 1,
};
