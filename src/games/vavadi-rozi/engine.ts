import { nextRng } from '@/games/seeded/generator';
import { FIXED_DT } from '@/play/loop/fixedDt';

import { JUMP_V, SHIELD_CAP, SLOW_TICKS } from './rules/actions';
import { GRAVITY } from './rules/advance';
import { hits, obstacleOutline, obstacleVisual, runnerBox, runnerOutline, touches } from './rules/collision';
import { isConvexCCW, placeOutline, polygonsOverlap } from './rules/polygons';
import { applyLevelUps, DISTANCE_SCORE, GEM_POINTS, MILESTONES, STAR_POINTS } from './rules/scoring';
import {
  AIR_AFTER_DISTANCE,
  AIR_BOTTOM,
  AIR_H,
  AIR_W,
  airChanceFor,
  DUCK_SECONDS_FLOOR,
  GAP_MIN,
  gapFor,
  JUMP_SECONDS_FLOOR,
  maybeSpawnGem,
  spawnObstacle,
} from './rules/spawning';

/** The rules of Vavadi Rozi: everything that a screen or the service's replay may call. */
export { biomeForLevel } from '@/games/runner-kit/rules/levels';
export { boosterShield, boosterSlow, jump, setDuck } from './rules/actions';
export { advance, type JungleDashEvents } from './rules/advance';
export { obstacleVisual, RUNNER_X } from './rules/collision';
export { BASE_SPEED, finalMinuteMult, inFinalMinute, MAX_SPEED, speedAt, speedMultiplierOf } from './rules/pace';
export { comboMultiplier, levelBonusForLevel, spanForLevel } from './rules/scoring';
export { duckSecondsFor, jitterScaleFor, jumpSecondsFor } from './rules/spawning';
export {
  canResume,
  createInitialState,
  ENGINE_VERSION,
  type JungleDashState,
  type JungleObstacle,
  type JunglePickup,
} from './rules/state';

/** The duration of a jump, in seconds. */
export const JUMP_AIRTIME_S = (2 * JUMP_V) / GRAVITY;

/** The individual steps of a tick, exported for tests. */

export const __test = {
  nextRng,
  spawnObstacle,
  gapFor,
  maybeSpawnGem,
  touches,
  airChanceFor,
  applyLevelUps,
  runnerBox,
  obstacleVisual,
  obstacleOutline,
  runnerOutline,
  hits,
  placeOutline,
  polygonsOverlap,
  isConvexCCW,
  DT: FIXED_DT,
  SHIELD_CAP,
  SLOW_TICKS,
  JUMP_V,
  GRAVITY,
  DISTANCE_SCORE,
  STAR_POINTS,
  GEM_POINTS,
  MILESTONES,
  AIR_BOTTOM,
  AIR_W,
  AIR_H,
  GAP_MIN,
  AIR_AFTER_DISTANCE,
  JUMP_SECONDS_FLOOR,
  DUCK_SECONDS_FLOOR,
};

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export {
  FINAL_MINUTE_FROM_S,
  FINAL_MINUTE_RAMP_S,
  FINAL_MINUTE_SPEED_MULT,
  TICKS_PER_SECOND,
} from '@/games/runner-kit/rules/finalMinute';
/** @public */
export { BIOME_EVERY } from '@/games/runner-kit/rules/levels';
/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { DUCK_MIN_TICKS } from './rules/actions';
/** @public */
export { RUNNER_H_DUCK, RUNNER_H_STAND, RUNNER_W } from './rules/collision';
/** @public */
export { SLOW_MULT } from './rules/pace';
/** @public */
export {
  AIR_H_HIGH,
  GEM_BOTTOM,
  GEM_H,
  GEM_W,
  HIGH_VINE_LAST_LEVEL0,
  STAR_BOTTOM,
  STAR_H,
  STAR_W,
} from './rules/spawning';
/** @public */
export { resetState } from './rules/state';
/** @public */
export {
  airChanceFor,
  applyLevelUps,
  gapFor,
  hits,
  isConvexCCW,
  maybeSpawnGem,
  nextRng,
  obstacleOutline,
  placeOutline,
  polygonsOverlap,
  runnerBox,
  runnerOutline,
  spawnObstacle,
  touches,
};
