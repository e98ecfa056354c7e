/*
 * Gathers the rule modules behind one import, so callers need not know which module holds a rule.
 * Play starts with `createInitialState`; `jump`, `slide` and `swipe` turn one state into the next,
 * and `advance` runs ticks and reports events beside the new state. They share nothing but that
 * state, including its random generator, so the same seed and the same actions at the same ticks
 * give the same run. Apart from the re-exports, only the two jump figures and the test bundle are
 * built here.
 */
import { pick, shuffleLanes } from '@/games/runner-kit/rules/draws';
import { applyLevelUps, MILESTONES } from '@/games/runner-kit/rules/laneScoring';
import { nextRng } from '@/games/seeded/generator';
import { FIXED_DT } from '@/play/loop/fixedDt';

import { JUMP_V } from './rules/actions';
import { GRAVITY } from './rules/advance';
import { CHASER_MAX, CHASER_START } from './rules/chaser';
import { BEAM_BOTTOM, BEAM_TOP, bodyHits, BOOST_TICKS, MAGNET_TICKS, ROOT_TOP, WALL_TOP } from './rules/contacts';
import { laneReach, populateCorridor, rowGapAt, spawnPowerUp } from './rules/layout';
import { entryPadAt, planMult, TURN_SECONDS } from './rules/pace';
import { CORRIDOR_SECONDS_BASE, CORRIDOR_SECONDS_MIN, ensurePath, FIRST_CORRIDOR_LEN, LOOKAHEAD } from './rules/path';
import { spawnRow } from './rules/rows';

/** The rules of Zevova Duvi: everything that a screen or the service's replay may call. */
export { inFinalMinute } from '@/games/runner-kit/rules/finalMinute';
export { laneX, rowPassable, runnerLaneX } from '@/games/runner-kit/rules/laneRunner';
export { currentCorridor, distanceToJunction, jump, slide, swipe } from './rules/actions';
export { advance, type TempleDashEvents } from './rules/advance';
export { obstacleBand } from './rules/contacts';
export {
  BASE_SPEED,
  commitWindowAt,
  leanWindowAt,
  MAX_SPEED,
  speedAt,
  speedMultiplierOf,
  turnWindowAt,
} from './rules/pace';
export {
  canResume,
  createInitialState,
  ENGINE_VERSION,
  type TempleCoin,
  type TempleCorridor,
  type TempleDashState,
  type TempleObstacle,
} from './rules/state';

/** The duration of a jump, in seconds. */
export const JUMP_AIRTIME_S = (2 * JUMP_V) / GRAVITY;
/**
 * The peak follows from the take-off speed and gravity: 15 × 15 / (2 × 30) = 3.75. That clears a
 * root, whose top is at 1.4, but not a wall at 4.6, so walls have to be passed in another lane.
 * Raising `JUMP_V` to 17 would give about 4.82 and let the runner clear walls. Ticks move in small
 * steps, so a played jump peaks slightly lower, at 3.6875.
 */
export const JUMP_HEIGHT = (JUMP_V * JUMP_V) / (2 * GRAVITY);

/** The individual steps of a tick, exported for tests. */

export const __test = {
  nextRng,
  pick,
  shuffleLanes,
  ensurePath,
  populateCorridor,
  spawnRow,
  spawnPowerUp,
  rowGapAt,
  laneReach,
  entryPadAt,
  planMult,
  applyLevelUps,
  bodyHits,
  DT: FIXED_DT,
  FIRST_CORRIDOR_LEN,
  LOOKAHEAD,
  CORRIDOR_SECONDS_BASE,
  CORRIDOR_SECONDS_MIN,
  TURN_SECONDS,
  JUMP_V,
  GRAVITY,
  BOOST_TICKS,
  MAGNET_TICKS,
  CHASER_START,
  CHASER_MAX,
  MILESTONES,
  ROOT_TOP,
  BEAM_BOTTOM,
  BEAM_TOP,
  WALL_TOP,
};

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export {
  FINAL_MINUTE_FROM_S,
  FINAL_MINUTE_RAMP_S,
  FINAL_MINUTE_SPEED_MULT,
  finalMinuteMult,
  TICKS_PER_SECOND,
} from '@/games/runner-kit/rules/finalMinute';
/** @public */
export {
  collisionLane,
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
export { SLIDE_TICKS } from './rules/actions';
/** @public */
export { BOOST_MULT, FINAL_PLAN_AHEAD_S, STUMBLE_SLOW, TURN_WINDOW } from './rules/pace';
/** @public */
export { resetState, type TemplePowerUp } from './rules/state';
/** @public */
export {
  applyLevelUps,
  bodyHits,
  ensurePath,
  entryPadAt,
  laneReach,
  nextRng,
  pick,
  planMult,
  populateCorridor,
  rowGapAt,
  shuffleLanes,
  spawnPowerUp,
  spawnRow,
};
