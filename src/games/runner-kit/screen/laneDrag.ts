import { LANES } from '@/games/runner-kit/rules/laneRunner';
import {
  flickForRelease,
  lanesForDrag,
  NEXT_LANE_PT,
  swipeStepForDrag,
  verticalForDrag,
} from '@/games/runner-kit/swipes';

export type LaneMoves = { step(dir: -1 | 1): void; jump(): void; slide(): void };

/** The sideways steps of one drag. `steps` gives those that are due now, negative to the left. */
export type SidewaysRule = { steps(dx: number, dy: number): number; hasFired(): boolean };

/** How a game reads a drag: the least travel of a swipe in points, and a fresh sideways rule for each drag. */
export type DragRules = { readonly swipeMin: number; readonly sideways: (swipeMin: number) => SidewaysRule };

/** The runner follows the finger from lane to lane, also back again. */
export function followFinger(): SidewaysRule {
  let applied = 0;
  return {
    steps(dx, dy) {
      const due = lanesForDrag(dx, dy, applied, NEXT_LANE_PT, LANES - 1) - applied;
      applied += due;
      return due;
    },
    hasFired: () => applied !== 0,
  };
}

/** One swipe for each stretch of travel. */
export function swipePerStretch(swipeMin: number): SidewaysRule {
  let lastDx = NaN;
  return {
    steps(dx, dy) {
      const dir = swipeStepForDrag(dx, dy, lastDx, swipeMin);
      if (dir !== 0) lastDx = dx;
      return dir;
    },
    hasFired: () => !Number.isNaN(lastDx),
  };
}

/** Reads one drag, from the finger's first move to its release. Moves fire while the finger is still down. */
export function readLaneDrag({ swipeMin, sideways }: DragRules, moves: LaneMoves) {
  const rule = sideways(swipeMin);
  let hasVertical = false;
  return {
    move(dx: number, dy: number): void {
      const vertical = hasVertical ? 0 : verticalForDrag(dx, dy, swipeMin);
      if (vertical !== 0) {
        hasVertical = true;
        return act(moves, vertical < 0 ? 'jump' : 'slide');
      }
      const steps = rule.steps(dx, dy);
      for (let left = Math.min(LANES, Math.abs(steps)); left > 0; left -= 1) moves.step(steps < 0 ? -1 : 1);
    },
    release(dx: number, dy: number, vx: number, vy: number): void {
      act(moves, flickForRelease(dx, dy, vx, vy, hasVertical || rule.hasFired()));
    },
  };
}

export function act(moves: LaneMoves, action: 'left' | 'right' | 'jump' | 'slide' | null): void {
  if (action === 'left' || action === 'right') moves.step(action === 'left' ? -1 : 1);
  else if (action) moves[action]();
}
