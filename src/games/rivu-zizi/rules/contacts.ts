/*
 * Tests a draft's obstacles and motes against the runner's lane, height and place on the track,
 * and writes the outcome to both the draft and the tally. The `smashed`, `passed` and `collected`
 * flags carry over between calls, so the same contact isn't counted again. The heights exported
 * here also size the models in the scene, so a change to them moves what is drawn along with what
 * collides.
 */
import { meetsBand, runnerHeight } from '@/games/runner-kit/rules/laneRunner';

import { SURGE_FULL } from './actions';
import type { Tally } from './advance';
import type { Draft } from './state';

/** Half the depth of the runner's body. */
export const RUN_DEPTH = 0.34;
export const MOTE_R = 0.26;
/** How many lanes to each side a magnet reaches. */
export const MAGNET_LANES = 2;
const MAGNET_DEPTH = 1;

export const SHARD_TOP = 1.3;
export const BEAM_BOTTOM = 1.3;
export const BEAM_TOP = 6.2;
export const WALL_TOP = 2;

export const MOTE_SCORE = 25;
export const SURGE_PER_MOTE = 8;
export const SURGE_SMASH_SCORE = 10;

const SHARD_BAND = [0, SHARD_TOP] as const;
const BEAM_BAND = [BEAM_BOTTOM, BEAM_TOP] as const;
const WALL_BAND = [0, WALL_TOP] as const;

/** Checks the obstacles against the runner, stopping at one that ends the run. */
export function meetObstacles(state: Draft, lane: number, events: Tally): void {
  for (const obstacle of state.obstacles) {
    if (obstacle.smashed) continue;
    const { z, depth } = obstacle;
    // A surge ignores height, so it also smashes an obstacle that the runner is jumping over. With
    // a depth of 0.6 it reaches from z -0.64 to 0.64.
    if (obstacle.lane === lane && state.surging && zOverlap(z, depth)) {
      obstacle.smashed = true;
      state.rawScore += SURGE_SMASH_SCORE;
      events.smashedNow += 1;
    } else if (
      obstacle.lane === lane &&
      !state.surging &&
      z <= 0 &&
      z + depth / 2 > -RUN_DEPTH &&
      meetsBand(state, obstacleBand(obstacle.kind))
    ) {
      // Without a charge the run ends and the later obstacles stay as they were. With one, the
      // obstacle is marked as smashed, so it can't take a second charge on the next call.
      if (state.shieldCharges <= 0) {
        state.isOver = true;
        events.crashed = true;
        return;
      }
      state.shieldCharges -= 1;
      obstacle.smashed = true;
      events.shieldUsedNow = true;
    } else if (!obstacle.passed && z < -RUN_DEPTH) {
      obstacle.passed = true;
      state.cleared += 1;
      events.dodgedNow += 1;
    }
  }
}

export function collectMotes(state: Draft, lane: number, events: Tally): void {
  const height = runnerHeight(state);
  for (const mote of state.motes) {
    if (mote.collected) continue;
    const { z, y } = mote;
    // A magnet ignores height and takes motes with z between -0.84 and 0.84. Without one, z must
    // lie above -0.6 and at most at 0.26, and the mote must overlap the body's height.
    const isReached =
      state.magnetTicks > 0
        ? Math.abs(mote.lane - lane) <= MAGNET_LANES && zOverlap(z, MAGNET_DEPTH)
        : mote.lane === lane &&
          z <= MOTE_R &&
          z + MOTE_R > -RUN_DEPTH &&
          y + MOTE_R > state.jumpY &&
          y - MOTE_R < state.jumpY + height;
    if (!isReached) continue;
    mote.collected = true;
    state.collected += 1;
    state.rawScore += MOTE_SCORE;
    state.surgeMeter = Math.min(SURGE_FULL, state.surgeMeter + SURGE_PER_MOTE);
    events.motesNow += 1;
  }
}

/** The range of heights that an obstacle fills. */
export function obstacleBand(kind: string): readonly [bottom: number, top: number] {
  if (kind === 'shard') return SHARD_BAND;
  // A kind that is neither shard nor beam gets the wall's band.
  return kind === 'beam' ? BEAM_BAND : WALL_BAND;
}

/** Whether an object at `z` with this depth overlaps the runner along the track. */
export function zOverlap(z: number, depth: number): boolean {
  return z - depth / 2 < RUN_DEPTH && z + depth / 2 > -RUN_DEPTH;
}
