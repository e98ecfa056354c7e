import { pick, shuffleLanes } from '@/games/runner-kit/rules/draws';
import { ALL_LANES } from '@/games/runner-kit/rules/laneRunner';
import { drawRng } from '@/games/seeded/generator';
import { takeId } from '@/games/seeded/takeId';

import type { Draft, ObstacleKind, TempleCorridor } from './state';

/** Rows up to this distance are easy. */
const EASY_DISTANCE = 110;

/** One row of obstacles, as the corridor's layout needs it. */
export type Row = {
  readonly pos: number;
  /** The obstacle in each lane, or null. */
  readonly kinds: readonly (ObstacleKind | null)[];
  /** Lanes without an obstacle, and lanes without a wall. */
  readonly free: readonly number[];
  readonly safe: readonly number[];
};

type Pattern = 'wall1' | 'wall2' | 'roots' | 'beams' | 'pit' | 'duck' | 'wallRoot';

/** Each pattern with the draw below which it is chosen. */
const EASY_PATTERNS: readonly (readonly [number, Pattern])[] = [
  [0.5, 'wall1'],
  [0.8, 'roots'],
  [1, 'beams'],
];
const PATTERNS: readonly (readonly [number, Pattern])[] = [
  [0.2, 'wall1'],
  [0.34, 'wall2'],
  [0.52, 'roots'],
  [0.68, 'beams'],
  [0.8, 'pit'],
  [0.9, 'duck'],
  [1, 'wallRoot'],
];

/**
 * Lays one row of obstacles. `safe` are the lanes that the runner may arrive in, and `reach` is how many lanes it can
 * cross on the way. If only one lane stays open, it is within that reach.
 */
export function spawnRow(
  state: Draft,
  corridor: TempleCorridor,
  pos: number,
  safe: readonly number[] = ALL_LANES,
  reach = 2,
): Row {
  const isEasy = state.distance + (pos - state.s) < EASY_DISTANCE;
  const drawn = drawRng(state);
  const pattern = (isEasy ? EASY_PATTERNS : PATTERNS).find(([below]) => drawn < below)?.[1];
  const kinds: (ObstacleKind | null)[] = [null, null, null];
  const lay = (kind: ObstacleKind, lanes: readonly number[]) => {
    for (const lane of lanes) {
      state.obstacles.push({ id: takeId(state), kind, corridorId: corridor.id, lane, s: pos, resolved: false });
      kinds[lane] = kind;
    }
  };
  const someLanes = () => {
    const count = isEasy ? 1 : 1 + Math.floor(drawRng(state) * 3);
    return shuffleLanes(state, ALL_LANES).slice(0, count);
  };
  const allButOne = () => {
    const open = pick(
      state,
      ALL_LANES.filter((lane) => safe.some((from) => Math.abs(from - lane) <= reach)),
    );
    return ALL_LANES.filter((lane) => lane !== open);
  };

  if (pattern === 'wall1') lay('wall', [pick(state, ALL_LANES)]);
  else if (pattern === 'wall2') lay('wall', allButOne());
  else if (pattern === 'roots') lay('root', someLanes());
  else if (pattern === 'beams') lay('beam', someLanes());
  else if (pattern === 'pit') lay('root', ALL_LANES);
  else if (pattern === 'duck') lay('beam', ALL_LANES);
  else {
    const order = shuffleLanes(state, allButOne());
    lay('wall', order.slice(0, 1));
    lay('root', order.slice(1));
  }
  return {
    pos,
    kinds,
    free: ALL_LANES.filter((lane) => kinds[lane] === null),
    safe: ALL_LANES.filter((lane) => kinds[lane] !== 'wall'),
  };
}
