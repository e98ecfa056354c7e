/** The rules of Water Sort: everything that a screen or the service's replay may call. */
export {
  coloursForBoard,
  concealDepthForBoard,
  emptyTubesForBoard,
  generateBoard as __generateBoard,
} from './rules/dealing';
export { __autoSolveBoard, pour, type PourOutcome } from './rules/pour';
export { solveBoard } from './rules/solveBoard';
export { canResume, createInitialState, ENGINE_VERSION, type WaterSortState } from './rules/state';
export { restartBoard, undo } from './rules/takingBack';
export { canPour, CAPACITY, isTubeComplete } from './rules/tubes';

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { type BoardDeal, EMPTY_TUBES, ONE_SPARE_FROM_BOARD_INDEX } from './rules/dealing';
/** @public */
export { UNDO_CAP } from './rules/pour';
/** @public */
export { START_UNDOS } from './rules/state';
/** @public */
export { hasAnyMove, isSolved, topRunLength as __topRunLength, type Tube } from './rules/tubes';
