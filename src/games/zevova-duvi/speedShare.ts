import { speedFraction } from '@/games/runner-kit/motion';

import { BASE_SPEED, MAX_SPEED, type TempleDashState, speedAt } from './engine';

/** From 0 to 1 with the distance alone; a boost and the final minute don't move it. */
export function speedShare({ distance }: TempleDashState): number {
  return speedFraction(speedAt(distance), BASE_SPEED, MAX_SPEED);
}
