import { bankedScore, keptOnFail } from './banking';
import { BOARD, candyIds, type CandyTile, type Grid, gridOf } from './board';
import { dealLevel } from './dealLevel';
import { type CandyOrder, isFilled, refillColors } from './levels';
import type { CandyLinkState } from './state';

const LINK_POINT_UNIT = 6;
const LEVEL_CLEAR_BONUS_BASE = 120;
const LEVEL_CLEAR_BONUS_PER_MOVE = 8;

export type LinkOutcome = {
  /** The states to show in order; the last one is the new state. Empty when the action was refused. */
  readonly frames: readonly CandyLinkState[];
  readonly valid: boolean;
  /** The points of the action, without the level bonus. */
  readonly scoreDelta: number;
  readonly cleared: number;
  readonly loop: boolean;
  readonly levelCleared: boolean;
  readonly levelBonus: number;
  /** The level after the action. */
  readonly level: number;
  /** The last move was used with an order still open. */
  readonly levelFailed?: boolean;
  /** How many of a failed level's points were lost, and how many were kept. */
  readonly forfeited?: number;
  readonly kept?: number;
};

export function refusal({ level }: CandyLinkState): LinkOutcome {
  return {
    frames: [],
    valid: false,
    scoreDelta: 0,
    cleared: 0,
    loop: false,
    levelCleared: false,
    levelBonus: 0,
    level,
  };
}

/** The points for a link. Longer links earn more for each candy. */
function linkGain(count: number, loop: boolean): number {
  return ((count * (count + 1)) / 2) * LINK_POINT_UNIT * (loop ? 2 : 1);
}

/** Clears candies. It produces two frames: the candies being removed, then the settled board and level. */
export function finishClear(
  state: CandyLinkState,
  grid: Grid,
  cleared: readonly number[],
  moves: number,
  loop: boolean,
): LinkOutcome {
  const scoreDelta = linkGain(cleared.length, loop);
  const score = state.score + scoreDelta;
  const going = new Set(cleared);
  const clearing: CandyLinkState = {
    ...state,
    tiles: grid.flatMap((tile, cell) => {
      if (!tile) return [];
      return [going.has(cell) ? { ...tile, clearing: true } : { ...tile, spawned: false, clearing: false }];
    }),
    score,
    best: Math.max(state.best, score),
    moves,
    orders: creditOrders(
      state.orders,
      cleared.map((cell) => grid[cell]?.color),
    ),
    busy: true,
    levelStartScore: bankedScore(state),
  };
  const { state: settled, ...end } = settleClear(clearing, state.best);
  return {
    frames: [clearing, settled],
    valid: true,
    scoreDelta,
    cleared: cleared.length,
    loop,
    ...end,
    level: settled.level,
  };
}

function creditOrders(orders: readonly CandyOrder[], colors: readonly unknown[]): CandyOrder[] {
  return orders.map((order) => {
    const count = colors.filter((color) => color === order.color).length;
    return { ...order, cleared: Math.min(order.target, order.cleared + count) };
  });
}

type LevelEnd = Required<Pick<LinkOutcome, 'levelCleared' | 'levelBonus' | 'levelFailed' | 'forfeited' | 'kept'>>;

/**
 * Computes the settled frame from the clearing frame alone, so a run that was saved between the two resumes to the same
 * state as its log.
 */
export function settleClear(
  clearing: CandyLinkState,
  best = clearing.best,
): LevelEnd & { readonly state: CandyLinkState } {
  const { level, orders, moves, score, levelStartScore: banked } = clearing;
  const generator = { s: clearing.rng };
  // Refill even when the level ends: the refill's draws advance the generator.
  const tiles = collapse(gridOf(clearing.tiles), refillColors(level, orders, generator));
  const levelCleared = orders.every(isFilled);
  const levelFailed = !levelCleared && moves <= 0;
  const levelBonus = levelCleared ? LEVEL_CLEAR_BONUS_BASE + Math.max(0, moves) * LEVEL_CLEAR_BONUS_PER_MOVE : 0;
  const kept = levelFailed ? keptOnFail(score - banked) : 0;
  const forfeited = levelFailed ? score - banked - kept : 0;

  let state: CandyLinkState = { ...clearing, tiles, busy: false, rng: generator.s };
  if (levelCleared) state = dealLevel(state, level + 1, score + levelBonus, generator);
  if (levelFailed) state = dealLevel(state, level, banked + kept, generator);
  return {
    state: { ...state, best: Math.max(best, state.score) },
    levelCleared,
    levelBonus,
    levelFailed,
    forfeited,
    kept,
  };
}

/** Lets the candies fall and refills the board column by column, each from its lowest gap upward. */
function collapse(grid: Grid, nextColor: () => number): CandyTile[] {
  const next: CandyTile[] = [];
  BOARD.columns.forEach((cells, col) => {
    const fallen = cells.flatMap((cell) => grid[cell] ?? []);
    for (let row = cells.length - 1; row >= 0; row -= 1) {
      const { id, color } = fallen.pop() ?? { id: candyIds.take(), color: nextColor() };
      next[cells[row] ?? 0] = { id, color, row, col, spawned: false, clearing: false };
    }
  });
  return next;
}
