/** The rules of Davido Ruziz: everything that a screen or the service's replay may call. */
export { hash32 } from '@/games/seeded/hash32';
export { advance, type MarbleAdvanceResult } from './rules/advance';
export { boosterBlast, boosterColorSwap, boosterSlow, type MarbleBlastResult } from './rules/boosters';
export { MARBLE_D, MARBLE_R } from './rules/chain';
export { colorsForLevel, NUM_COLORS, START_COLORS } from './rules/colors';
export { fire, type MarbleFireResult, swap } from './rules/fire';
export { quotaForLevel } from './rules/levels';
export { type BoardPoint, PATH, PATH_LENGTH, PIVOT, pointAt } from './rules/path';
export { FULL_CLEAR_BONUS, multForCombo } from './rules/pops';
export {
  canResume,
  createInitialState,
  ENABLE_POWERUPS,
  ENGINE_VERSION,
  type MarbleRecord,
  type MarbleState,
  resetState,
} from './rules/state';
