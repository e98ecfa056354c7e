/*
 * Plays random actions for simulated runs. `choose` returns an action's name followed by the
 * numbers that the matching entry in `gameRules` reads, with a small chance of a booster.
 * Otherwise `walk` grows a path using `canExtend`, the check that a dragged finger also passes
 * through.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import { canExtend, type CandyLinkState, type Cell } from './engine';
import { gameRules } from './gameRules';
import { BOARD } from './rules/board';

export const randomPlayer: RandomPlayer<CandyLinkState> = {
  rules: gameRules,
  choose(state, random) {
    const pick = <T>(items: readonly T[]): T | undefined => items[Math.floor(random() * items.length)];
    const choice = random();
    if (choice < 0.02) {
      const { row, col } = pick(BOARD.cells) ?? { row: 0, col: 0 };
      return choice < 0.01 ? ['shuffle'] : [choice < 0.015 ? 'hammer' : 'blast', row, col];
    }
    // Prefer the colours of open orders, so that runs reach many levels.
    const ordered = state.orders.filter(({ cleared, target }) => cleared < target).map(({ color }) => color);
    const wanted = state.tiles.filter(({ color }) => ordered.includes(color));
    // When `choice` is below 0.8, the first 20 tries start on a wanted colour. Later tries start
    // on any candy, so a link can still turn up when no wanted candy has a partner.
    for (let tries = 0; tries < 40; tries += 1) {
      const { path, loop } = walk(
        state,
        pick(tries < 20 && choice < 0.8 ? wanted : state.tiles) ?? { row: 0, col: 0 },
        pick,
      );
      if (path.length > 1) return ['link', loop ? 1 : 0, ...path.flatMap(({ row, col }) => [row, col])];
    }
    return null;
  },
};

/** Extends a path from cell to cell, as a finger would, for as long as it can. */
function walk(
  state: CandyLinkState,
  first: Cell,
  pick: (cells: readonly Cell[]) => Cell | undefined,
): { path: Cell[]; loop: boolean } {
  const path = [first];
  // The walk must end: stepping on a cell already in the path closes a loop, so a path holds at
  // most the board's 49 different cells before that.
  for (let last = first; ;) {
    const next = pick(
      BOARD.around(last, 1)
        .flatMap((cell) => BOARD.cells[cell] ?? [])
        .filter((cell) => canExtend(state, path, cell).ok),
    );
    if (!next) return { path, loop: false };
    const { loop } = canExtend(state, path, next);
    path.push(next);
    if (loop) return { path, loop };
    last = next;
  }
}
