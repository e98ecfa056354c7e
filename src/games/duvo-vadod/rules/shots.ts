import { centres, FIXED_DT, speed, stepFixed, wake } from '@/games/physics/engine';
import { clamp } from '@/games/seeded/clamp';
import { cos, sin } from '@/games/seeded/maths';
import { passMilestone } from '@/games/seeded/passMilestone';

import { applyFunnel, capturePotted, type PotEvent } from './pots';
import { finalizeShot, MILESTONES, type ShotSummary } from './scoring';
import { cloneState, cueBall, type Draft, objectCount, type PoolQuestState, pushLog } from './state';
import { WORLD_CONFIG } from './table';

export const MIN_POWER = 0.12;
/** The cue ball's speed at full power, in units per second. */
export const MAX_POWER_SPEED = 5.5;
/** The deceleration of a rolling ball, in units per second squared. */
export const ROLL_DECEL = 0.5;

export type PoolAdvanceResult = {
  /** The new state, or the same object when nothing was stepped. */
  readonly state: PoolQuestState;
  /** The potted balls, in the order in which they dropped. */
  readonly potted: readonly PotEvent[];
  /** The cue ball dropped during this call. */
  readonly scratchedNow: boolean;
  /** The shot came to rest during this call; its score is in `shotSummary`. */
  readonly settled: boolean;
  readonly shotSummary: ShotSummary | null;
  readonly streak: number;
  readonly comboMult: number;
  /** The highest milestone newly reached during this call. */
  readonly milestone: number | null;
};

export function canStrike(state: PoolQuestState): boolean {
  return !state.moving && !state.isOver && cueBall(state) !== undefined && objectCount(state) > 0;
}

/**
 * Shoots the cue ball. The angle is in radians: 0 toward +x, π/2 toward +y. A shot that is not allowed returns the same
 * state.
 */
export function strike(state: PoolQuestState, angle: number, power: number): PoolQuestState {
  if (!canStrike(state)) return state;
  const next = cloneState(state);
  const start = clamp(power, MIN_POWER, 1) * MAX_POWER_SPEED;
  next.world.bodies.forEach(wake);
  const cue = next.world.bodies.find(({ isCue }) => isCue);
  if (cue) {
    cue.vx = cos(angle) * start;
    cue.vy = sin(angle) * start;
  }
  next.moving = true;
  next.pottedThisShot = 0;
  next.scratchedThisShot = false;
  pushLog(next, { t: 'strike', tick: next.tickCount, angle, power });
  return next;
}

/** Runs a shot for at most `ticks` ticks; it stops at the tick at which the balls rest. */
export function advance(state: PoolQuestState, ticks: number): PoolAdvanceResult {
  const { streak, comboMult } = state;
  if (!(ticks > 0) || state.isOver || !state.moving) {
    return {
      state,
      potted: [],
      scratchedNow: false,
      settled: false,
      shotSummary: null,
      streak,
      comboMult,
      milestone: null,
    };
  }
  const next = cloneState(state);
  const potted: PotEvent[] = [];
  let shotSummary: ShotSummary | null = null;
  for (let tick = 0; tick < ticks && !shotSummary; tick += 1) {
    potted.push(...step(next));
    if (allAtRest(next)) shotSummary = finalizeShot(next);
  }
  const milestone = passMilestone(next, MILESTONES);
  return {
    state: next,
    potted,
    scratchedNow: potted.some(({ isCue }) => isCue),
    settled: shotSummary !== null,
    shotSummary,
    streak: next.streak,
    comboMult: next.comboMult,
    milestone,
  };
}

function step(state: Draft): PotEvent[] {
  const starts = centres(state.world);
  stepFixed(state.world, 1);
  applyRollingResistance(state);
  applyFunnel(state);
  state.tickCount += 1;
  const potted = capturePotted(state, starts);
  for (const { isCue } of potted) {
    if (isCue) state.scratchedThisShot = true;
    else state.pottedThisShot += 1;
  }
  return potted;
}

function applyRollingResistance(state: Draft): void {
  const loss = ROLL_DECEL * FIXED_DT;
  for (const ball of state.world.bodies) {
    if (ball.sleeping) continue;
    const current = speed(ball);
    if (current <= 1e-9) continue;
    if (loss >= current) {
      ball.vx = 0;
      ball.vy = 0;
    } else {
      const kept = (current - loss) / current;
      ball.vx *= kept;
      ball.vy *= kept;
    }
  }
}

function allAtRest(state: Draft): boolean {
  return state.world.bodies.every((ball) => ball.sleeping || speed(ball) < WORLD_CONFIG.sleepSpeed);
}
