/*
 * Gathers the rules from the modules under ./rules into one place to import from, and holds no
 * logic or state of its own. A run starts with createInitialState. From then on strike sets the
 * balls rolling and advance moves them on by ticks until they rest and the shot is scored, while
 * predictAim gives a guide only between shots. Both strike and advance return the state to go on
 * with, so a caller must keep the returned one.
 */
import { nextRng } from '@/games/seeded/generator';
import { hash32 } from '@/games/seeded/hash32';

import { applyFunnel, capturePotted, FUNNEL_PULL, FUNNEL_GRAB, sweptPotPoint } from './rules/pots';
import { predictAim, rayToBalls } from './rules/predictAim';
import { ballsForLevel, buildRack, farFromPockets, rackLevel, spotCue } from './rules/rack';
import {
  COMBO_TABLE,
  finalizeShot,
  LEVEL_CLEAR_BASE,
  LIVES_MAX,
  MAX_LEVEL,
  MILESTONES,
  multForStreak,
  multiPotBonus,
  POT_POINTS,
  SCRATCH_PENALTY,
} from './rules/scoring';
import { advance, canStrike, MAX_POWER_SPEED, MIN_POWER, ROLL_DECEL, strike } from './rules/shots';
import {
  canResume,
  cloneState,
  createInitialState,
  cueBall,
  ENGINE_VERSION,
  LIVES_START,
  objectBalls,
  objectCount,
  resetState,
} from './rules/state';
import {
  BALL_R,
  CORNER_CAPTURE_R,
  CUE_SPOT,
  POCKET_DRAW_SCALE,
  pockets,
  SIDE_CAPTURE_R,
  SIDE_SET_BACK,
  TABLE_H,
  TABLE_W,
  WORLD_CONFIG,
} from './rules/table';

/** The rules of Duvo Vadod: everything that a screen or the service's replay may call. */
export type { PotEvent } from './rules/pots';
export { type AimPrediction, predictAim } from './rules/predictAim';
export { ballsForLevel } from './rules/rack';
export { LIVES_MAX, MAX_LEVEL, type ShotSummary } from './rules/scoring';
export { advance, canStrike, type PoolAdvanceResult, strike } from './rules/shots';
export {
  canResume,
  createInitialState,
  cueBall,
  ENGINE_VERSION,
  objectBalls,
  objectCount,
  type PoolQuestState,
} from './rules/state';
export { type Ball, BALL_R, type Pocket, POCKET_DRAW_SCALE, pockets, TABLE_H, TABLE_W } from './rules/table';

/** @public */
export default {
  ENGINE_VERSION,
  TABLE_W,
  TABLE_H,
  BALL_R,
  POCKET_DRAW_SCALE,
  MAX_LEVEL,
  LIVES_START,
  LIVES_MAX,
  hash32,
  createInitialState,
  resetState,
  canResume,
  pockets,
  cueBall,
  objectBalls,
  objectCount,
  ballsForLevel,
  multForStreak,
  canStrike,
  strike,
  advance,
  predictAim,
};

/**
 * Opens single steps and constants of the rules to the tests. finalizeShot, spotCue, applyFunnel
 * and capturePotted change the state they are given, so pass them a copy from cloneState.
 * capturePotted also needs the starting centres in the order of the bodies, two numbers for each
 * ball.
 */
export const __test = {
  nextRng,
  rackLevel,
  buildRack,
  spotCue,
  farFromPockets,
  cloneState,
  finalizeShot,
  multiPotBonus,
  applyFunnel,
  capturePotted,
  sweptPotPoint,
  rayToBalls,
  WORLD_CONFIG,
  CUE_SPOT,
  CORNER_CAPTURE_R,
  SIDE_CAPTURE_R,
  SIDE_SET_BACK,
  MIN_POWER,
  MAX_POWER_SPEED,
  ROLL_DECEL,
  FUNNEL_GRAB,
  FUNNEL_PULL,
  POT_POINTS,
  SCRATCH_PENALTY,
  LEVEL_CLEAR_BASE,
  COMBO_TABLE,
  MILESTONES,
};

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { rayToBalls } from './rules/predictAim';
/** @public */
export { multForStreak } from './rules/scoring';
/** @public */
export { LIVES_START, resetState } from './rules/state';
