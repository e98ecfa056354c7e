import { collisionLane, moveBody } from '@/games/runner-kit/rules/laneRunner';
import { applyLevelUps, settleScore } from '@/games/runner-kit/rules/laneScoring';
import type { DraftOf } from '@/games/seeded/draftOf';
import { FIXED_DT } from '@/play/loop/fixedDt';

import { chase, leadBy } from './chaser';
import { collectCoins, meetObstacles, takePowerUps } from './contacts';
import { currentSpeed } from './pace';
import { ensurePath } from './path';
import { cloneState, type Draft, type PowerKind, type TempleDashState } from './state';

export const GRAVITY = 30;
const DISTANCE_POINTS = 5;
const TURN_POINTS = 60;
const TURN_LEAD = 1.2;
/** Objects further behind the runner than this may be removed. */
const KEPT_BEHIND = 12;

/** What happened during one call of `advance`. */
export type TempleDashEvents = {
  /** The new state, or the same object when no tick ran. */
  readonly state: TempleDashState;
  readonly coinsNow: number;
  /** At least one junction was taken. */
  readonly turnCleared: boolean;
  /** The runner hit an obstacle, even if a boost or a shield absorbed the hit. */
  readonly stumbledNow: boolean;
  /** The last power-up taken. */
  readonly powerNow: PowerKind | null;
  /** The highest milestone newly reached. */
  readonly milestone: number | null;
  /** The run ended. */
  readonly crashed: boolean;
  readonly leveledUp: boolean;
  readonly levelBonus: number;
  readonly level: number;
};

export type Tally = DraftOf<TempleDashEvents>;

/** Runs up to `ticks` ticks, stopping when the run ends. */
export function advance(state: TempleDashState, ticks: number): TempleDashEvents {
  if (!(ticks > 0) || state.isOver) return noEvents(state);
  const next = cloneState(state);
  const events = noEvents(next);
  for (let tick = 0; tick < ticks && !next.isOver; tick += 1) step(next, events);
  events.milestone = settleScore(next);
  events.crashed = next.isOver;
  events.level = next.level;
  return events;
}

function noEvents(state: TempleDashState): Tally {
  return {
    state,
    coinsNow: 0,
    turnCleared: false,
    stumbledNow: false,
    powerNow: null,
    milestone: null,
    crashed: false,
    leveledUp: false,
    levelBonus: 0,
    level: state.level,
  };
}

function step(state: Draft, events: Tally): void {
  state.tickCount += 1;
  const way = currentSpeed(state) * FIXED_DT;
  const oldS = state.s;
  state.s += way;
  state.distance = state.s;
  const { bonus, leveledUp } = applyLevelUps(state);
  events.levelBonus += bonus;
  if (leveledUp) events.leveledUp = true;

  moveBody(state, GRAVITY);
  if (state.stumble > 0) state.stumble -= 1;
  if (state.boost > 0) state.boost -= 1;
  if (state.magnet > 0) state.magnet -= 1;

  passJunction(state, oldS, events);
  if (state.isOver) return;
  const lane = collisionLane(state);
  meetObstacles(state, oldS, lane, events);
  if (state.isOver) return;
  collectCoins(state, oldS, lane, events);
  takePowerUps(state, oldS, lane, events);
  chase(state);
  if (state.isOver) return;

  state.rawScore += way * DISTANCE_POINTS * (state.boost > 0 ? 2 : 1);
  ensurePath(state);
  dropPassed(state);
}

/**
 * Handles a junction that the runner has reached: without the correct turn it falls, else it continues in the middle
 * lane.
 */
function passJunction(state: Draft, oldS: number, events: Tally): void {
  const corridor = state.corridors[state.corridorIndex];
  if (!corridor || !(oldS < corridor.endS && corridor.endS <= state.s)) return;
  if (corridor.turnDir === 0 || state.turnArmed !== corridor.turnDir) {
    state.isOver = true;
    state.endReason = 'fell';
    return;
  }
  state.corridorIndex += 1;
  state.lane = 1;
  state.laneFrom = 1;
  state.laneShift = 0;
  state.laneQueue = [];
  state.turnArmed = 0;
  state.turnsCleared += 1;
  state.rawScore += TURN_POINTS;
  leadBy(state, TURN_LEAD);
  events.turnCleared = true;
}

/** Removes passed objects, but only from a list that has grown long: those just behind the runner are still visible. */
function dropPassed(state: Draft): void {
  const from = state.s - KEPT_BEHIND;
  if (state.obstacles.length > 40) state.obstacles = state.obstacles.filter(({ s }) => s > from);
  if (state.coins.length > 80) state.coins = state.coins.filter(({ s, collected }) => s > from && !collected);
  if (state.powerups.length > 16) state.powerups = state.powerups.filter(({ s, taken }) => s > from && !taken);
  if (state.corridorIndex > 3) {
    state.corridors.splice(0, state.corridorIndex - 2);
    state.corridorIndex = 2;
  }
}
