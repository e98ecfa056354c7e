/** The rules of Water Sort: everything that a screen or the service's replay may call. */
export { hash32 } from '@/games/seeded/hash32';
export {
  type BoardDeal,
  coloursForBoard,
  concealDepthForBoard,
  EMPTY_TUBES,
  emptyTubesForBoard,
  generateBoard as __generateBoard,
  ONE_SPARE_FROM_BOARD_INDEX,
} from './rules/dealing';
export { __autoSolveBoard, pour, type PourOutcome, UNDO_CAP } from './rules/pour';
export { solveBoard } from './rules/solveBoard';
export { canResume, createInitialState, ENGINE_VERSION, START_UNDOS, type WaterSortState } from './rules/state';
export { restartBoard, undo } from './rules/takingBack';
export {
  canPour,
  CAPACITY,
  hasAnyMove,
  isSolved,
  isTubeComplete,
  topRunLength as __topRunLength,
  type Tube,
} from './rules/tubes';
