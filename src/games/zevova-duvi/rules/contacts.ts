import { meetsBand } from '@/games/runner-kit/rules/laneRunner';

import type { Tally } from './advance';
import { catchRunner, leadBy } from './chaser';
import type { Draft, PowerKind, TempleDashState } from './state';

/** Collisions with what lies between the runner's previous position and its current one. */

export const ROOT_TOP = 1.4;
export const BEAM_BOTTOM = 1.3;
export const BEAM_TOP = 4.2;
export const WALL_TOP = 4.6;

export const BOOST_TICKS = 360;
export const MAGNET_TICKS = 600;
const SHIELD_CAP = 2;

const COIN_POINTS = 30;
const COIN_LEAD = 0.05;
/** Coins up to this height are taken at any height of a jump. */
const LOW_COIN = 1.2;

const ROOT_BAND = [0, ROOT_TOP] as const;
const BEAM_BAND = [BEAM_BOTTOM, BEAM_TOP] as const;
const WALL_BAND = [0, WALL_TOP] as const;

/** The range of heights that an obstacle fills. */
export function obstacleBand(kind: string): readonly [bottom: number, top: number] {
  if (kind === 'root') return ROOT_BAND;
  return kind === 'beam' ? BEAM_BAND : WALL_BAND;
}

export function bodyHits(state: Pick<TempleDashState, 'jumpY' | 'slide'>, kind: string): boolean {
  return meetsBand(state, obstacleBand(kind));
}

/** Checks the obstacles passed in this tick against the runner, stopping at one that ends the run. */
export function meetObstacles(state: Draft, oldS: number, lane: number, events: Tally): void {
  for (const obstacle of state.obstacles) {
    if (obstacle.resolved || !(oldS < obstacle.s && obstacle.s <= state.s)) continue;
    obstacle.resolved = true;
    if (obstacle.lane !== lane || !bodyHits(state, obstacle.kind)) continue;
    events.stumbledNow = true;
    applyStumble(state);
    if (state.isOver) return;
  }
}

/** A boost or a shield absorbs the hit; otherwise the golem catches the runner. */
function applyStumble(state: Draft): void {
  if (state.boost > 0) return;
  if (state.shield > 0) state.shield -= 1;
  else catchRunner(state);
}

export function collectCoins(state: Draft, oldS: number, lane: number, events: Tally): void {
  const hasMagnet = state.magnet > 0;
  for (const coin of state.coins) {
    if (coin.collected || !(oldS < coin.s && coin.s <= state.s)) continue;
    const isReached = hasMagnet
      ? Math.abs(coin.lane - lane) <= 1
      : coin.lane === lane && (Math.abs(coin.y - (state.jumpY + 0.7)) < 1.6 || coin.y <= LOW_COIN);
    if (!isReached) continue;
    coin.collected = true;
    state.coinsCollected += 1;
    state.rawScore += COIN_POINTS;
    leadBy(state, COIN_LEAD);
    events.coinsNow += 1;
  }
}

export function takePowerUps(state: Draft, oldS: number, lane: number, events: Tally): void {
  for (const powerup of state.powerups) {
    if (powerup.taken || powerup.lane !== lane || !(oldS < powerup.s && powerup.s <= state.s)) continue;
    powerup.taken = true;
    events.powerNow = powerup.kind;
    empower(state, powerup.kind);
  }
}

/** Applies a power-up. A second boost or magnet restarts its duration. */
function empower(state: Draft, kind: PowerKind): void {
  if (kind === 'boost') state.boost = BOOST_TICKS;
  else if (kind === 'magnet') state.magnet = MAGNET_TICKS;
  else state.shield = Math.min(SHIELD_CAP, state.shield + 1);
}
