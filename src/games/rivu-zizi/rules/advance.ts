import { collisionLane, moveBody } from '@/games/runner-kit/rules/laneRunner';
import { applyLevelUps, settleScore } from '@/games/runner-kit/rules/laneScoring';
import type { DraftOf } from '@/games/seeded/draftOf';
import { FIXED_DT } from '@/play/loop/fixedDt';

import { collectMotes, meetObstacles } from './contacts';
import { currentSpeed } from './pace';
import { gapFor, spawnNext } from './spawning';
import { cloneState, type Draft, type NovaObstacle, type NovaRushState, type StardustMote } from './state';

export const GRAVITY = 50;
const DISTANCE_SCORE = 6;
/** Objects further behind the runner than this are removed. */
const DESPAWN_Z = -9;

/** What happened during one call of `advance`. */
export type NovaAdvanceResult = {
  /** The new state, or the same object when no tick ran. */
  readonly state: NovaRushState;
  readonly motesNow: number;
  /** Obstacles that the surge destroyed. */
  readonly smashedNow: number;
  /** Obstacles that the runner passed. */
  readonly dodgedNow: number;
  /** The highest milestone newly reached. */
  readonly milestone: number | null;
  readonly crashed: boolean;
  readonly surgeStarted: boolean;
  readonly surgeEnded: boolean;
  readonly leveledUp: boolean;
  readonly levelBonus: number;
  readonly level: number;
  /** A shield took a hit. */
  readonly shieldUsedNow: boolean;
};

export type Tally = DraftOf<NovaAdvanceResult>;

/** Runs up to `ticks` ticks, stopping when the runner crashes. */
export function advance(state: NovaRushState, ticks: number): NovaAdvanceResult {
  if (!(ticks > 0) || state.isOver) return noEvents(state);
  const next = cloneState(state);
  const events = noEvents(next);
  for (let tick = 0; tick < ticks && !next.isOver; tick += 1) step(next, events);
  events.milestone = settleScore(next);
  events.surgeStarted = !state.surging && next.surging;
  events.level = next.level;
  return events;
}

function noEvents(state: NovaRushState): Tally {
  return {
    state,
    motesNow: 0,
    smashedNow: 0,
    dodgedNow: 0,
    milestone: null,
    crashed: false,
    surgeStarted: false,
    surgeEnded: false,
    leveledUp: false,
    levelBonus: 0,
    level: state.level,
    shieldUsedNow: false,
  };
}

function step(state: Draft, events: Tally): void {
  state.tickCount += 1;
  const speed = currentSpeed(state);
  const way = speed * FIXED_DT;
  state.distance += way;
  if (state.slowTicks > 0) state.slowTicks -= 1;
  if (state.magnetTicks > 0) state.magnetTicks -= 1;
  const { bonus, leveledUp } = applyLevelUps(state);
  events.levelBonus += bonus;
  if (leveledUp) events.leveledUp = true;

  moveBody(state, GRAVITY);
  if (state.surging) {
    state.surgeTicks -= 1;
    if (state.surgeTicks <= 0) {
      state.surging = false;
      events.surgeEnded = true;
    }
  }

  for (const obstacle of state.obstacles) obstacle.z -= way;
  for (const mote of state.motes) mote.z -= way;
  state.spawnCountdown -= way;
  if (state.spawnCountdown <= 0) {
    spawnNext(state);
    state.spawnCountdown += gapFor(state, speed);
  }

  const lane = collisionLane(state);
  meetObstacles(state, lane, events);
  if (state.isOver) return;
  collectMotes(state, lane, events);
  state.rawScore += way * DISTANCE_SCORE;
  if (state.obstacles.some(isSpent)) state.obstacles = state.obstacles.filter((obstacle) => !isSpent(obstacle));
  if (state.motes.some(isGone)) state.motes = state.motes.filter((mote) => !isGone(mote));
}

function isSpent({ smashed, z }: NovaObstacle): boolean {
  return smashed || z < DESPAWN_Z;
}

function isGone({ collected, z }: StardustMote): boolean {
  return collected || z < DESPAWN_Z;
}
