import { type JungleDashState, type JungleObstacle, obstacleVisual } from './engine';

/** Something on the trail, in the engine's units. `at` is its left edge along the whole run, so it never changes. */
export type WorldItem = Pick<JungleObstacle, 'id' | 'w' | 'h' | 'bottom'> & {
  readonly look: 'log' | 'rock' | 'vine' | 'star' | 'gem';
  readonly at: number;
};

export type World = {
  readonly seed: number;
  readonly obstacles: readonly WorldItem[];
  readonly pickups: readonly WorldItem[];
};

export function worldOf({ seed, distance, obstacles, pickups }: JungleDashState): World {
  const item = ({ id, x, w, h, bottom }: Omit<JungleObstacle, 'kind' | 'passed'>, look: WorldItem['look']) => ({
    id,
    look,
    at: x + distance,
    w,
    h,
    bottom,
  });
  return {
    seed,
    obstacles: obstacles.map((obstacle) => item(obstacle, obstacleVisual(obstacle))),
    pickups: pickups.filter(({ taken }) => !taken).map((pickup) => item(pickup, pickup.kind)),
  };
}

/** Scrolling changes nothing: the world is laid out again only when something enters or leaves it. */
export function isSameWorld(a: World, b: World): boolean {
  return a.seed === b.seed && haveSameIds(a.obstacles, b.obstacles) && haveSameIds(a.pickups, b.pickups);
}

/**
 * The obstacles to draw now. The engine drops one while its tail is still in view, the more so in a window wider
 * than the stage, so the last one that left is drawn on until the next one leaves.
 */
export function withLastDropped(drawn: readonly WorldItem[], obstacles: readonly WorldItem[]): readonly WorldItem[] {
  const firstId = obstacles[0]?.id ?? 0;
  return [...drawn.filter(({ id }) => id < firstId).slice(-1), ...obstacles];
}

function haveSameIds(a: readonly WorldItem[], b: readonly WorldItem[]): boolean {
  return a.length === b.length && a.every(({ id }, index) => id === b[index]?.id);
}
