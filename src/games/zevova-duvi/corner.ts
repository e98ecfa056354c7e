import { clamp } from '@/games/seeded/clamp';

import {
  commitWindowAt,
  currentCorridor,
  distanceToJunction,
  leanWindowAt,
  type TempleDashState,
  turnWindowAt,
} from './engine';

/** What the screen says about the coming corner. */
export type CornerPrompt = {
  readonly turn: -1 | 1;
  /** "now": any swipe only sets the turn. */
  readonly stage: 'ahead' | 'now' | 'set';
  /** From 0 where the corner is first announced to 1 at the corner. */
  readonly proximity: number;
};

export function cornerPrompt(state: TempleDashState): CornerPrompt | null {
  const turn = currentCorridor(state)?.turnDir;
  const ahead = distanceToJunction(state);
  const window = turnWindowAt(state.distance);
  if (!turn || ahead > window) return null;
  const unset = ahead <= commitWindowAt(state.distance) ? 'now' : 'ahead';
  return {
    turn,
    stage: state.turnArmed === turn ? 'set' : unset,
    proximity: 1 - clamp(ahead / Math.max(1, window), 0, 1),
  };
}

/** How far the hero leans into the turn that is set, from -1 to 1 in tenths. */
export function cornerLean(state: TempleDashState): number {
  const ahead = distanceToJunction(state);
  if (state.turnArmed === 0 || ahead < 0) return 0;
  return Math.round(10 * state.turnArmed * clamp(1 - ahead / leanWindowAt(state.distance), 0, 1)) / 10;
}
