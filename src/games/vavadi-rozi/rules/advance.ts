/*
 * Moves a run forward in fixed ticks and reports what happened on the way. `advance` copies the
 * state once, then `step` changes that copy and adds to one tally, tick by tick. Within a tick the
 * order matters: speed and distance come first, then the runner, the objects and a possible spawn,
 * then pickups, and obstacles last, since a crash skips the rest of the tick.
 */
import type { DraftOf } from '@/games/seeded/draftOf';
import { passMilestone } from '@/games/seeded/passMilestone';
import { FIXED_DT } from '@/play/loop/fixedDt';

import { hits, RUNNER_LEFT, touches } from './collision';
import { finalMinuteMult, slowMult, speedAt } from './pace';
import { applyLevelUps, comboMultiplier, DISTANCE_SCORE, GEM_POINTS, MILESTONES, STAR_POINTS } from './scoring';
import { gapFor, maybeSpawnGem, spawnObstacle } from './spawning';
import { cloneState, type Draft, type JungleDashState } from './state';

/** The downward acceleration, in height units per second squared. */
export const GRAVITY = 7.2;
/**
 * Ducking in the air nearly doubles the pull to 13.2, which cuts a jump of 118 ticks to fewer than
 * 80.
 */
const DUCK_GRAVITY = GRAVITY + 6;
/** Objects further left than this are removed. */
const DROP_X = -0.12;

/** What happened during one call of `advance`. */
export type JungleDashEvents = {
  /** The new state, or the same object when no tick ran. */
  readonly state: JungleDashState;
  /** Obstacles passed. */
  readonly clearedNow: number;
  /** The highest milestone newly reached. */
  readonly milestone: number | null;
  /**
   * True only for the call in which the crash happens.
   */
  readonly crashed: boolean;
  readonly leveledUp: boolean;
  /**
   * The sum for all levels gained during the call, which can be several.
   */
  readonly levelBonus: number;
  readonly level: number;
  /** A shield took a hit. */
  readonly shieldUsedNow: boolean;
  readonly pickupsNow: number;
  /**
   * Includes points taken in the tick of a crash, which `score` leaves out.
   */
  readonly pickupPoints: number;
  /** A pickup was missed after others had been taken. */
  readonly comboBroken: boolean;
};

type Tally = DraftOf<JungleDashEvents>;

/** Runs up to `ticks` ticks, stopping when the runner crashes. */
export function advance(state: JungleDashState, ticks: number): JungleDashEvents {
  // Written as a negation so that NaN also counts as no ticks.
  if (!(ticks > 0) || state.isOver) return noEvents(state);
  const next = cloneState(state);
  const events = noEvents(next);
  for (let tick = 0; tick < ticks && !next.isOver; tick += 1) step(next, events);
  // The best score and the milestone are settled once for each call, after its last tick, and not
  // inside `step`.
  next.best = Math.max(next.best, next.score);
  events.milestone = passMilestone(next, MILESTONES);
  events.level = next.level;
  return events;
}

function noEvents(state: JungleDashState): Tally {
  return {
    state,
    clearedNow: 0,
    milestone: null,
    crashed: false,
    leveledUp: false,
    levelBonus: 0,
    level: state.level,
    shieldUsedNow: false,
    pickupsNow: 0,
    pickupPoints: 0,
    comboBroken: false,
  };
}

function step(state: Draft, events: Tally): void {
  state.tickCount += 1;
  // The speed uses the distance before this tick's move, and `slowTicks` is read before it is
  // lowered, so 480 slow ticks slow exactly 480 ticks.
  const speed = speedAt(state.distance) * slowMult(state) * finalMinuteMult(state.tickCount);
  const way = speed * FIXED_DT;
  state.distance += way;
  if (state.slowTicks > 0) state.slowTicks -= 1;
  const { bonus, leveledUp } = applyLevelUps(state);
  events.levelBonus += bonus;
  if (leveledUp) events.leveledUp = true;

  moveRunner(state);
  for (const obstacle of state.obstacles) obstacle.x -= way;
  for (const pickup of state.pickups) pickup.x -= way;
  state.spawnCountdown -= way;
  if (state.spawnCountdown <= 0) {
    spawnObstacle(state);
    const gap = gapFor(state, speed);
    maybeSpawnGem(state, state.spawnCountdown + gap);
    // Adding the gap keeps the overshoot: a countdown of -0.002 with a gap of 0.8 becomes 0.798,
    // so spacing does not drift with the tick length.
    state.spawnCountdown += gap;
  }

  meetPickups(state, events);
  meetObstacles(state, events);
  // The tick of a crash earns nothing.
  if (state.isOver) return;
  dropPassed(state);
  // Computed afresh from the totals, so rounding down never accumulates from tick to tick.
  state.score = Math.floor(state.distance * DISTANCE_SCORE) + state.bonusScore;
}

function moveRunner(state: Draft): void {
  if (state.ducking) {
    // The hold runs down even while the input is held, so a late release ends the duck on the next
    // tick.
    if (state.duckHold > 0) state.duckHold -= 1;
    if (state.duckHold <= 0 && !state.duckHeld) state.ducking = false;
  }
  if (state.onGround) return;
  // Velocity changes before position. The other order would lengthen the jump beyond the 118 ticks
  // that the tests expect.
  state.runnerVY -= (state.ducking ? DUCK_GRAVITY : GRAVITY) * FIXED_DT;
  state.runnerY += state.runnerVY * FIXED_DT;
  if (state.runnerY <= 0) {
    state.runnerY = 0;
    state.runnerVY = 0;
    state.onGround = true;
  }
}

function meetPickups(state: Draft, events: Tally): void {
  for (const pickup of state.pickups) {
    if (pickup.taken || pickup.missed) continue;
    // Pickups use the plain boxes, which is more generous than the outlines used for obstacles.
    if (touches(state, pickup)) {
      pickup.taken = true;
      state.combo += 1;
      state.bestCombo = Math.max(state.bestCombo, state.combo);
      state.pickupsTaken += 1;
      const points = (pickup.kind === 'star' ? STAR_POINTS : GEM_POINTS) * comboMultiplier(state.combo);
      state.bonusScore += points;
      events.pickupPoints += points;
      events.pickupsNow += 1;
    } else if (pickup.x + pickup.w < RUNNER_LEFT) {
      pickup.missed = true;
      if (state.combo > 0) events.comboBroken = true;
      state.combo = 0;
    }
  }
}

function meetObstacles(state: Draft, events: Tally): void {
  for (const obstacle of state.obstacles) {
    // An obstacle that a shield absorbed also counts as cleared once it is behind the runner.
    if (!obstacle.passed && obstacle.x + obstacle.w < RUNNER_LEFT) {
      obstacle.passed = true;
      state.cleared += 1;
      events.clearedNow += 1;
    }
    // The mark makes one obstacle cost one charge, although the overlap lasts for many ticks.
    if (obstacle.struck || !hits(state, obstacle)) continue;
    obstacle.struck = true;
    if (state.shieldCharges <= 0) {
      state.isOver = true;
      events.crashed = true;
      return;
    }
    state.shieldCharges -= 1;
    events.shieldUsedNow = true;
  }
}

/** Removes objects that have left the stage. The oldest leaves first, so only it has to be checked. */
function dropPassed(state: Draft): void {
  const [obstacle] = state.obstacles;
  const [pickup] = state.pickups;
  if (obstacle && obstacle.x < DROP_X) state.obstacles = state.obstacles.filter(({ x }) => x >= DROP_X);
  // A taken pickup behind an untaken one may stay in the list for a while; `meetPickups` skips it.
  if (pickup && (pickup.taken || pickup.x < DROP_X))
    state.pickups = state.pickups.filter(({ x, taken }) => !taken && x >= DROP_X);
}
