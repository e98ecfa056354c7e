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
export { hash32 } from '@/games/seeded/hash32';
export { boosterClearBottomRow, ENABLE_HOLD, ghostRow, hardDrop, hold, move, rotate, softDrop } from './rules/actions';
export { advance, TICKS_PER_SECOND } from './rules/advance';
export type { BlockDriftOutcome } from './rules/locking';
export { KICKS, PIECE_COUNT, pieceCells, pieceColor, PIECES } from './rules/pieces';
export { gravityPeriod, levelBonusFor, levelForLines, LINE_QUOTA, linesIntoLevel, multForCombo } from './rules/scoring';
export { type BlockDriftState, canResume, createInitialState, ENGINE_VERSION, resetState } from './rules/state';
export { type ActivePiece, COLS, ROWS } from './rules/well';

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
