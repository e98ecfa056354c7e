import { bankedScore, keptOnFail } from './banking';
import { BOARD, candyIds, type CandyTile, type Grid, gridOf } from './board';
import { dealLevel } from './dealLevel';
import { type CandyOrder, isFilled, refillColors } from './levels';
import type { CandyLinkState } from './state';

const LINK_POINT_UNIT = 6;
const LEVEL_CLEAR_BONUS_BASE = 120;
const LEVEL_CLEAR_BONUS_PER_MOVE = 8;

export type LinkOutcome = {
  /** To show in turn; the last one is the new state. Empty when the action was refused. */
  readonly frames: readonly CandyLinkState[];
  readonly valid: boolean;
  /** Without the level bonus. */
  readonly scoreDelta: number;
  readonly cleared: number;
  readonly loop: boolean;
  readonly levelCleared: boolean;
  readonly levelBonus: number;
  /** After the action. */
  readonly level: number;
  /** The last move left an order open. */
  readonly levelFailed?: boolean;
  /** What became of a failed level's points. */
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

/** Longer links are worth more for each candy. */
function linkGain(count: number, loop: boolean): number {
  return ((count * (count + 1)) / 2) * LINK_POINT_UNIT * (loop ? 2 : 1);
}

/** Clears candies: first a frame that shows them go, then what the board and the level become. */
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
 * The frame after a clearing frame. It needs nothing but that frame, so an app that was closed between
 * the two goes on where the log does.
 */
export function settleClear(
  clearing: CandyLinkState,
  best = clearing.best,
): LevelEnd & { readonly state: CandyLinkState } {
  const { level, orders, moves, score, levelStartScore: banked } = clearing;
  const generator = { s: clearing.rng };
  // A level that ends refills its board as well: the draws count.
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

/** Lets the candies fall and fills up from the top, column by column, each from its lowest gap. */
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
