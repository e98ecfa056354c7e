import type { RandomPlayer } from '@/games/seeded/randomRun';

import { canExtend, canResume, type CandyLinkState, type Cell, colorAt, COLS, ENGINE_VERSION, repairForResume, ROWS } from './engine';
import { replayRules } from './replay';

const CELLS = Array.from({ length: ROWS * COLS }, (_, cell): Cell => ({ row: Math.floor(cell / COLS), col: cell % COLS }));

export const randomPlayer: RandomPlayer<CandyLinkState> = {
  game: 'duvav-edor',
  engine: ENGINE_VERSION,
  rules: replayRules,
  choose(state, random) {
    const pick = <T>(items: readonly T[]): T | undefined => items[Math.floor(random() * items.length)];
    // Mostly colours that are ordered, so that runs see many levels.
    const ordered = state.orders.filter(({ cleared, target }) => cleared < target).map(({ color }) => color);
    const wanted = CELLS.filter((cell) => ordered.includes(colorAt(state, cell) ?? 0));
    const first = pick(random() < 0.8 && wanted.length > 0 ? wanted : CELLS) ?? { row: 0, col: 0 };
    const choice = random();
    if (choice < 0.02) return choice < 0.01 ? ['shuffle'] : [choice < 0.015 ? 'hammer' : 'blast', first.row, first.col];

    const path = [first];
    for (;;) {
      const steps = CELLS.map((cell) => ({ cell, ...canExtend(state, path, cell) })).filter(({ ok }) => ok);
      const step = pick(steps);
      if (step) path.push(step.cell);
      if (!step || step.loop) return ['link', step ? 1 : 0, ...path.flatMap(({ row, col }) => [row, col])];
    }
  },
  resume: (snapshot) => (canResume(snapshot) ? repairForResume(snapshot) : null),
  isOver: () => false,
};
