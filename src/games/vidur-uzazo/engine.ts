import { nextRng } from '@/games/seeded/generator';

import { LOCK_DELAY } from './rules/advance';
import { KICKS, pieceCells, PIECES } from './rules/pieces';
import {
  gravityPeriod,
  levelBonusFor,
  levelForLines,
  LINE_QUOTA,
  LINE_SCORES,
  MILESTONES,
  MIN_PERIOD,
  START_PERIOD,
} from './rules/scoring';
import { ensureQueue, spawn, SPAWN_COL } from './rules/state';
import { clearLines, fits } from './rules/well';

/** The rules of Vidur Uzazo: everything that a screen or the service's replay may call. */
export { boosterClearBottomRow, ENABLE_HOLD, ghostRow, hardDrop, hold, move, rotate, softDrop } from './rules/actions';
export { advance } from './rules/advance';
export type { BlockDriftOutcome } from './rules/locking';
export { pieceCells, pieceColor } from './rules/pieces';
export { gravityPeriod, levelBonusFor, levelForLines, linesIntoLevel } from './rules/scoring';
export { type BlockDriftState, canResume, createInitialState, ENGINE_VERSION } from './rules/state';
export { COLS, ROWS } from './rules/well';

/** @public */
export const __test = {
  nextRng,
  fits,
  pieceCells,
  clearLines,
  ensureQueue,
  spawn,
  PIECES,
  KICKS,
  SPAWN_COL,
  START_PERIOD,
  MIN_PERIOD,
  LOCK_DELAY,
  LINE_SCORES,
  MILESTONES,
  gravityPeriod,
  LINE_QUOTA,
  levelForLines,
  levelBonusFor,
};

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { TICKS_PER_SECOND } from './rules/advance';
/** @public */
export { KICKS, PIECE_COUNT, PIECES } from './rules/pieces';
/** @public */
export { LINE_QUOTA, multForCombo } from './rules/scoring';
/** @public */
export { resetState } from './rules/state';
/** @public */
export { type ActivePiece } from './rules/well';
