import { candyIds } from './rules/board';

/** The rules of Duvav Edor: everything that a screen or the service's replay may call. */
export { hash32 } from '@/games/seeded/hash32';
export type { Cell } from '@/games/seeded/squareBoard';
export {
  bankedScore,
  keptOnFail,
  LEVEL_FAIL_KEEP_CAP,
  LEVEL_FAIL_KEEP_SHARE,
  provisionalPoints,
} from './rules/banking';
export { type CandyTile, COLS, NUM_COLORS, ROWS } from './rules/board';
export { BLAST_RADIUS, boosterBlast, boosterHammer, boosterShuffle } from './rules/boosters';
export type { LinkOutcome } from './rules/clearing';
export { activeColorsForLevel, type CandyOrder, movesForOrders, ordersForLevel } from './rules/levels';
export { canExtend, linkResult } from './rules/links';
export { repairForResume, settleBoard, type SettleResult } from './rules/settleBoard';
export {
  __maxComponent,
  canResume,
  type CandyLinkState,
  colorAt,
  createInitialState,
  ENGINE_VERSION,
  hasAnyMove,
  MIN_LINK,
} from './rules/state';

export const __resetIds = candyIds.reset;
/** No rule reads these two. */
export const DEFAULT_MOVES = 20;
export const LEVEL_FAIL_PENALTY = 0;
