/** The rules of Davido Ruziz: everything that a screen or the service's replay may call. */
export { hash32 } from '@/games/seeded/hash32';
export { advance, type MarbleAdvanceResult } from './advance';
export { boosterBlast, boosterColorSwap, boosterSlow, type MarbleBlastResult } from './boosters';
export { MARBLE_D, MARBLE_R } from './chain';
export { colorsForLevel, NUM_COLORS, START_COLORS } from './colors';
export { fire, type MarbleFireResult, swap } from './fire';
export { quotaForLevel } from './levels';
export { type BoardPoint, PATH, PATH_LENGTH, PIVOT, pointAt } from './path';
export { FULL_CLEAR_BONUS, multForCombo } from './pops';
export { canResume, createInitialState, ENABLE_POWERUPS, ENGINE_VERSION, type MarbleRecord, type MarbleState, resetState } from './state';
