import { freshBoard } from './board';
import type { Generator } from './draws';
import { activeColorsForLevel, movesForOrders, ordersForLevel } from './levels';
import type { CandyLinkState } from './state';

/** Starts a level with new orders and a new board, and banks the current score. */
export function dealLevel(state: CandyLinkState, level: number, score: number, generator: Generator): CandyLinkState {
  const orders = ordersForLevel(level, generator);
  const tiles = freshBoard(generator, activeColorsForLevel(level));
  return {
    ...state,
    tiles,
    score,
    moves: movesForOrders(orders),
    level,
    orders,
    busy: false,
    rng: generator.s,
    levelStartScore: score,
  };
}
