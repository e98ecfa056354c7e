import { speedFraction } from '@/games/runner-kit/motion';

import { BASE_SPEED, MAX_SPEED, type NovaRushState, speedAt } from './engine';

/** From 0 to 1 with the distance alone; surge, slow time and levels don't move it. */
export function speedShare({ distance }: NovaRushState): number {
  return speedFraction(speedAt(distance), BASE_SPEED, MAX_SPEED);
}
