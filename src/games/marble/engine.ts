/** The rules of Davido Ruziz: everything that a screen or the service's replay may call. */
export { advance, type MarbleAdvanceResult } from './rules/advance';
export { boosterBlast, boosterColorSwap, boosterSlow, type MarbleBlastResult } from './rules/boosters';
export { MARBLE_D } from './rules/chain';
export { colorsForLevel, NUM_COLORS } from './rules/colors';
export { fire, type MarbleFireResult, swap } from './rules/fire';
export { quotaForLevel } from './rules/levels';
export { type BoardPoint, PATH, PATH_LENGTH, PIVOT, pointAt } from './rules/path';
export { multForCombo } from './rules/pops';
export { canResume, createInitialState, ENGINE_VERSION, type MarbleRecord, type MarbleState } from './rules/state';

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { MARBLE_R } from './rules/chain';
/** @public */
export { START_COLORS } from './rules/colors';
/** @public */
export { FULL_CLEAR_BONUS } from './rules/pops';
/** @public */
export { ENABLE_POWERUPS, resetState } from './rules/state';
