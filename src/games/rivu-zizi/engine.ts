import { shuffleLanes } from '@/games/runner-kit/rules/draws';
import { applyLevelUps, MILESTONES } from '@/games/runner-kit/rules/laneScoring';
import { nextRng } from '@/games/seeded/generator';
import { FIXED_DT } from '@/play/loop/fixedDt';

import { JUMP_V, SHIELD_CAP, SLOW_TICKS } from './rules/actions';
import { GRAVITY } from './rules/advance';
import { BEAM_BOTTOM, BEAM_TOP, MAGNET_LANES, RUN_DEPTH, SHARD_TOP, WALL_TOP, zOverlap } from './rules/contacts';
import { eventSecondsFor, hardStep, spawnMotes, spawnRow, stardustChanceFor } from './rules/spawning';

/** The rules of Rivu Zizi: everything that a screen or the service's replay may call. */
export {
  FINAL_MINUTE_FROM_S,
  FINAL_MINUTE_SPEED_MULT,
  finalMinuteMult,
  inFinalMinute,
  TICKS_PER_SECOND,
} from '@/games/runner-kit/rules/finalMinute';
export { collisionLane, laneX, rowPassable, runnerLaneX } from '@/games/runner-kit/rules/laneRunner';
export { LEVEL_BONUS_BASE, LEVEL_BONUS_STEP } from '@/games/runner-kit/rules/laneScoring';
export {
  boosterMagnet,
  boosterShield,
  boosterSlow,
  canSurge,
  jump,
  MAGNET_TICKS,
  moveLane,
  slide,
  surge,
  SURGE_FULL,
} from './rules/actions';
export { advance, type NovaAdvanceResult } from './rules/advance';
export { MOTE_R, MOTE_SCORE, obstacleBand, SURGE_PER_MOTE, SURGE_SMASH_SCORE } from './rules/contacts';
export {
  BASE_SPEED,
  levelSpeedMult,
  MAX_SPEED,
  speedAt,
  speedMultiplierOf,
  SURGE_LATE_FROM_LEVEL_INDEX,
  SURGE_LATE_MULT,
  SURGE_SPEED_MULT,
} from './rules/pace';
export {
  canResume,
  createInitialState,
  ENGINE_VERSION,
  type NovaObstacle,
  type NovaRushState,
  type StardustMote,
} from './rules/state';

/** The duration of a jump, in seconds. */
export const JUMP_AIRTIME_S = (2 * JUMP_V) / GRAVITY;
export const JUMP_HEIGHT = (JUMP_V * JUMP_V) / (2 * GRAVITY);

/** The individual steps of a tick, exported for tests. */

export const __test = {
  nextRng,
  spawnRow,
  spawnMotes,
  shuffleLanes,
  stardustChanceFor,
  eventSecondsFor,
  hardStep,
  applyLevelUps,
  zOverlap,
  DT: FIXED_DT,
  SHIELD_CAP,
  SLOW_TICKS,
  MAGNET_LANES,
  RUN_DEPTH,
  JUMP_V,
  GRAVITY,
  MILESTONES,
  SHARD_TOP,
  BEAM_BOTTOM,
  BEAM_TOP,
  WALL_TOP,
};

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { FINAL_MINUTE_RAMP_S } from '@/games/runner-kit/rules/finalMinute';
/** @public */
export {
  LANE_COMMIT_TICKS,
  LANE_MIN_GAP_TICKS,
  LANE_QUEUE_MAX,
  LANE_SHIFT_TICKS,
  LANES,
  RUNNER_SLIDE_H,
  RUNNER_STAND_H,
  runnerHeight,
} from '@/games/runner-kit/rules/laneRunner';
/** @public */
export { levelBonusForLevel, spanForLevel } from '@/games/runner-kit/rules/laneScoring';
/** @public */
export { BIOME_EVERY, biomeForLevel } from '@/games/runner-kit/rules/levels';
/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { SLIDE_TICKS, SURGE_TICKS } from './rules/actions';
/** @public */
export { LEVEL_SPEED_CAP, SLOW_MULT, surgeMultFor } from './rules/pace';
/** @public */
export { EVENT_FLOOR_SECONDS, gapFor, SPAWN_Z } from './rules/spawning';
/** @public */
export { resetState } from './rules/state';
/** @public */
export { applyLevelUps, eventSecondsFor, hardStep, nextRng, shuffleLanes, spawnMotes, spawnRow };
