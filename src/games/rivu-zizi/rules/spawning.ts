import { pick, shuffleLanes } from '@/games/runner-kit/rules/draws';
import { inFinalMinute } from '@/games/runner-kit/rules/finalMinute';
import { ALL_LANES } from '@/games/runner-kit/rules/laneRunner';
import { drawRng } from '@/games/seeded/generator';
import { pow, sin } from '@/games/seeded/maths';
import { takeId } from '@/games/seeded/takeId';

import type { Demand, Draft, ObstacleKind } from './state';

/**
 * How far ahead of the runner obstacle rows and stardust spawn.
 * @public
 */
export const SPAWN_Z = 34;

/**
 * The seconds that the player gets for each kind of move: at the highest levels, and at the start.
 * @public
 */
export const EVENT_FLOOR_SECONDS = { jump: 1.35, slide: 0.8, lane: 0.5 } as const;
const EVENT_START_SECONDS = { jump: 1.5, slide: 1.25, lane: 1.1 } as const;

const OBSTACLE_DEPTH = 0.6;
/** Rows that spawn before this distance are easy. */
const EASY_DISTANCE = 14;
const MIN_GAP = 14;
const JITTER = { start: 3.4, floor: 1.2 } as const;

const MOTE_CHANCE = { start: 0.42, floor: 0.06 } as const;
const MOTE_COUNT = 5;
const MOTE_SPACING = 1.5;

type Pattern = 'wall1' | 'wall2' | 'low' | 'high' | 'wallShard';

/** 1 at the first level, falling toward 0 as the levels get harder. */
function ease(level: number): number {
  return pow(0.7, Math.max(0, level));
}

export function stardustChanceFor(level: number): number {
  return MOTE_CHANCE.floor + (MOTE_CHANCE.start - MOTE_CHANCE.floor) * ease(level);
}

export function eventSecondsFor(level: number, demand: Demand): number {
  return EVENT_FLOOR_SECONDS[demand] + (EVENT_START_SECONDS[demand] - EVENT_FLOOR_SECONDS[demand]) * ease(level);
}

export function hardStep(level: number): number {
  return Math.max(0, level - 2);
}

/** Spawns a cluster of stardust or a row of obstacles. */
export function spawnNext(state: Draft): void {
  if (drawRng(state) < stardustChanceFor(state.level)) spawnMotes(state);
  else spawnRow(state);
}

/** Spawns five motes in one lane, flat or in an arc. */
export function spawnMotes(state: Draft): void {
  const lane = pick(state, ALL_LANES);
  const isArc = drawRng(state) < 0.4;
  for (let i = 0; i < MOTE_COUNT; i += 1) {
    const y = isArc ? 0.7 + sin((i / (MOTE_COUNT - 1)) * Math.PI) * 1.1 : 0.95;
    state.motes.push({ id: takeId(state), lane, z: SPAWN_Z + i * MOTE_SPACING, y, collected: false });
  }
  state.lastDemand = 'lane';
}

export function spawnRow(state: Draft): void {
  const isEasy = state.distance < EASY_DISTANCE;
  const pattern = isEasy ? easyPattern(drawRng(state)) : normalPattern(drawRng(state), state.level);
  state.lastDemand = 'lane';
  if (pattern === 'wall1') {
    addObstacle(state, 'wall', pick(state, ALL_LANES));
  } else if (pattern === 'wall2') {
    const open = pick(state, ALL_LANES);
    for (const lane of ALL_LANES) if (lane !== open) addObstacle(state, 'wall', lane);
  } else if (pattern === 'wallShard') {
    const [first = 0, second = 0] = shuffleLanes(state, ALL_LANES);
    addObstacle(state, 'wall', first);
    addObstacle(state, 'shard', second);
  } else {
    const isLow = pattern === 'low';
    const size = isEasy ? 1 : rowSize(state, isLow);
    for (const lane of shuffleLanes(state, ALL_LANES).slice(0, size))
      addObstacle(state, isLow ? 'shard' : 'beam', lane);
    // Only a row across all lanes forces a jump or a slide.
    if (size === ALL_LANES.length) state.lastDemand = isLow ? 'jump' : 'slide';
  }
}

function easyPattern(drawn: number): Pattern {
  if (drawn < 0.45) return 'wall1';
  return drawn < 0.85 ? 'low' : 'high';
}

/** Picks a row pattern from a draw. With each level, single walls get rarer and double walls more common. */
function normalPattern(drawn: number, level: number): Pattern {
  const lost = 0.26 - 0.26 * ease(level);
  if (drawn < 0.26 - lost) return 'wall1';
  if (drawn < 0.44 + 0.5 * lost) return 'wall2';
  if (drawn < 0.7) return 'low';
  return drawn < 0.84 ? 'high' : 'wallShard';
}

function rowSize(state: Draft, isLow: boolean): number {
  const hard = hardStep(state.level);
  const least = isLow ? Math.min(3, 1 + Math.floor(hard / 2)) : Math.min(2, 1 + Math.floor(hard / 3));
  return Math.max(least, 1 + Math.floor(drawRng(state) * 3));
}

/** The distance to the next spawn at the given speed. It advances the state's generator. */
export function gapFor(state: Draft, speed: number): number {
  const { level, lastDemand } = state;
  const jitter = inFinalMinute(state.tickCount)
    ? 0
    : drawRng(state) * (JITTER.floor + (JITTER.start - JITTER.floor) * ease(level));
  const least = lastDemand === 'jump' ? MIN_GAP : MIN_GAP * 0.55;
  return Math.max(least, speed * eventSecondsFor(level, lastDemand)) + jitter;
}

function addObstacle(state: Draft, kind: ObstacleKind, lane: number): void {
  state.obstacles.push({
    id: takeId(state),
    kind,
    lane,
    z: SPAWN_Z,
    depth: OBSTACLE_DEPTH,
    passed: false,
    smashed: false,
  });
}
