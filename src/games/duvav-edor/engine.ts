import { candyIds } from './rules/board';

/** The rules of Duvav Edor: everything that a screen or the service's replay may call. */
export type { Cell } from '@/games/seeded/squareBoard';
export { bankedScore, keptOnFail, provisionalPoints } from './rules/banking';
export { type CandyTile, COLS, ROWS } from './rules/board';
export { boosterBlast, boosterHammer, boosterShuffle } from './rules/boosters';
export type { LinkOutcome } from './rules/clearing';
export { activeColorsForLevel, type CandyOrder, movesForOrders, ordersForLevel } from './rules/levels';
export { canExtend, linkResult } from './rules/links';
export { repairForResume, settleBoard } from './rules/settleBoard';
export {
  __maxComponent,
  canResume,
  type CandyLinkState,
  colorAt,
  createInitialState,
  ENGINE_VERSION,
  hasAnyMove,
} from './rules/state';

export const __resetIds = candyIds.reset;
/**
 * This and the next constant are exported for callers; the rules don't use them.
 * @public
 */
export const DEFAULT_MOVES = 20;
/** @public */
export const LEVEL_FAIL_PENALTY = 0;

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { LEVEL_FAIL_KEEP_CAP, LEVEL_FAIL_KEEP_SHARE } from './rules/banking';
/** @public */
export { NUM_COLORS } from './rules/board';
/** @public */
export { BLAST_RADIUS } from './rules/boosters';
/** @public */
export { type SettleResult } from './rules/settleBoard';
/** @public */
export { MIN_LINK } from './rules/state';
