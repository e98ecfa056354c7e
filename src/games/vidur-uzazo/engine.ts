import { nextRng } from '@/games/seeded/generator';

import { LOCK_DELAY } from './advance';
import { KICKS, pieceCells, PIECES } from './pieces';
import { gravityPeriod, levelBonusFor, levelForLines, LINE_QUOTA, LINE_SCORES, MILESTONES, MIN_PERIOD, START_PERIOD } from './scoring';
import { ensureQueue, spawn, SPAWN_COL } from './state';
import { clearLines, fits } from './well';

/** The rules of Vidur Uzazo: everything that a screen or the service's replay may call. */
export { hash32 } from '@/games/seeded/hash32';
export { boosterClearBottomRow, ENABLE_HOLD, ghostRow, hardDrop, hold, move, rotate, softDrop } from './actions';
export { advance, TICKS_PER_SECOND } from './advance';
export type { BlockDriftOutcome } from './locking';
export { KICKS, PIECE_COUNT, pieceCells, pieceColor, PIECES } from './pieces';
export { gravityPeriod, levelBonusFor, levelForLines, LINE_QUOTA, linesIntoLevel, multForCombo } from './scoring';
export { type BlockDriftState, canResume, createInitialState, ENGINE_VERSION, resetState } from './state';
export { type ActivePiece, COLS, ROWS } from './well';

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
