import { hypot } from '@/games/seeded/maths';

import { solidsOf } from './geometry';
import { wayMeets } from './rays';
import { STATIONS } from './stations';

/** A soldier's half width, which it keeps as its distance from obstacles. */
const MARGIN = 0.35;
/** Corners are walked round at this distance. */
const CORNER = 0.55;
const CORNER_SIGNS = [
  [-1, -1],
  [-1, 1],
  [1, -1],
  [1, 1],
] as const;
const SIDE_LIMIT = 23;
/** Routes may not go further back than this z, so that nobody walks behind the player. */
const BACK_LIMIT = 2;

type Corner = {
  readonly x: number;
  readonly z: number;
  readonly ways: { readonly to: number; readonly length: number }[];
};

/** A corner during one search: the shortest way to it so far, and the corner before it. */
type Step = { readonly corner: Corner; way: number; before: Step | null; isDone: boolean };

/** Each station's graph of corners, built on first use and then cached. */
const networks = STATIONS.map((): Corner[] | null => null);

/**
 * Counts, for the whole process, the routes that found no way round and went straight.
 * @public
 */
export const routeFallbacks = { n: 0 };

/** @public */
export function pathClear(station: number, x0: number, z0: number, x1: number, z1: number): boolean {
  return solidsOf(station).every(({ box }) => !wayMeets(x0, z0, x1, z1, box, MARGIN));
}

/** The shortest way round the covers as x, z, x, z, …; it ends with the goal. */
export function routeBetween(station: number, x0: number, z0: number, x1: number, z1: number): number[] {
  if (pathClear(station, x0, z0, x1, z1)) return [x1, z1];
  const steps = cornersOf(station).map((corner): Step => {
    const way = pathClear(station, x0, z0, corner.x, corner.z) ? hypot(corner.x - x0, corner.z - z0) : Infinity;
    return { corner, way, before: null, isDone: false };
  });
  let last: Step | null = null;
  let shortest = Infinity;
  for (let step = nextStep(steps); step && step.way < shortest; step = nextStep(steps)) {
    step.isDone = true;
    const { x, z, ways } = step.corner;
    const whole = step.way + hypot(x1 - x, z1 - z);
    if (whole < shortest && pathClear(station, x, z, x1, z1)) {
      last = step;
      shortest = whole;
    }
    for (const { to, length } of ways) {
      const neighbour = steps[to];
      if (!neighbour || step.way + length >= neighbour.way) continue;
      neighbour.way = step.way + length;
      neighbour.before = step;
    }
  }
  if (!last) routeFallbacks.n += 1;
  const route = [x1, z1];
  for (let step = last; step; step = step.before) route.unshift(step.corner.x, step.corner.z);
  return route;
}

/** The nearest step that has not been visited; the first one on a tie. */
function nextStep(steps: readonly Step[]): Step | null {
  let next: Step | null = null;
  for (const step of steps) {
    if (!step.isDone && step.way < (next?.way ?? Infinity)) next = step;
  }
  return next;
}

function cornersOf(station: number): readonly Corner[] {
  return (networks[station] ??= buildNetwork(station));
}

function buildNetwork(station: number): Corner[] {
  const solids = solidsOf(station);
  const isFree = (x: number, z: number) =>
    solids.every(
      ({ cover }) => Math.abs(x - cover.x) >= cover.w / 2 + MARGIN || Math.abs(z - cover.z) >= cover.d / 2 + MARGIN,
    );
  const corners = solids
    .flatMap(({ cover: { x, z, w, d } }) =>
      CORNER_SIGNS.map(([sx, sz]): Corner => ({
        x: x + sx * (w / 2 + CORNER),
        z: z + sz * (d / 2 + CORNER),
        ways: [],
      })),
    )
    .filter(({ x, z }) => Math.abs(x) <= SIDE_LIMIT && z < BACK_LIMIT && isFree(x, z));
  corners.forEach((a, i) => {
    corners.slice(0, i).forEach((b, j) => {
      if (!pathClear(station, b.x, b.z, a.x, a.z)) return;
      const length = hypot(a.x - b.x, a.z - b.z);
      a.ways.push({ to: j, length });
      b.ways.push({ to: i, length });
    });
  });
  return corners;
}
