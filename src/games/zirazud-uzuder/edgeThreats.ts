import { aimAt, FOV, type OutpostEnemy, type OutpostState } from './engine';
import type { Angles } from './lookInput';

export type Side = 'left' | 'right';

/** What is out of view on one side. */
export const THREAT = { none: 0, soldier: 1, aiming: 2 } as const;

/** A soldier further from the view's middle than this counts as out of view. */
const EDGE_RAD = (0.92 * FOV.H) / 2;
const CHEST_HEIGHT_M = 1.15;

export function edgeThreats(state: OutpostState): Record<Side, number> {
  const isFought = state.intermission <= 0 && !state.isOver;
  const levelOf = (side: Side) => {
    const soldier = isFought ? worstOn(state, side) : undefined;
    if (!soldier) return THREAT.none;
    return soldier.phase === 'aim' ? THREAT.aiming : THREAT.soldier;
  };
  return { left: levelOf('left'), right: levelOf('right') };
}

/** Where an edge arrow turns the view to. It may lie beyond the aim's limits. */
export function edgeTarget(state: OutpostState, side: Side): Angles | null {
  const soldier = worstOn(state, side);
  return soldier ? aimAt(state, soldier.x, soldier.y + CHEST_HEIGHT_M, soldier.z) : null;
}

/** Of the soldiers out of view on that side: one that aims before the others, then the nearest to the view. */
function worstOn({ enemies, px, yaw }: OutpostState, side: Side): OutpostEnemy | undefined {
  let worst: OutpostEnemy | undefined;
  let lowest = Infinity;
  for (const soldier of enemies) {
    const outward = (Math.atan2(soldier.x - px, -soldier.z) - yaw) * (side === 'left' ? -1 : 1);
    const cost = outward + (soldier.phase === 'aim' ? 0 : 10);
    if (soldier.phase === 'down' || outward <= EDGE_RAD || cost >= lowest) continue;
    worst = soldier;
    lowest = cost;
  }
  return worst;
}
