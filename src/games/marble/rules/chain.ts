import { takeId } from '@/games/seeded/takeId';

import { colorsForLevel, drawColor } from './colors';
import type { ChainMarble, Draft, MarbleState } from './state';

/** @public */
export const MARBLE_R = 0.04;
/** The distance between the centres of two touching marbles. */
export const MARBLE_D = 0.08;

/** Neighbours with at most this gap between them count as touching. */
const CONTACT_EPS = 0.024;

const OPENING = 16;
const BASE_SPEED = 0.0008;
const TIME_RAMP = { ticks: 18000, max: 3 } as const;
const LEVEL_RAMP = { perLevel: 0.05, max: 1.6 } as const;

export function areInContact(ahead: ChainMarble, behind: ChainMarble): boolean {
  return ahead.s - behind.s <= MARBLE_D + CONTACT_EPS;
}

export function makeMarble(state: Draft, color: number, s: number): ChainMarble {
  state.fedCount += 1;
  return { id: takeId(state), color, s, kind: 'normal' };
}

/** Fills an empty chain: touching marbles, never three of one colour in a row. */
export function seedOpening(state: Draft): void {
  const colors: number[] = [];
  for (let k = 0; k < OPENING; k += 1) {
    const color = drawColor(state);
    const isThird = k >= 2 && colors[k - 1] === color && colors[k - 2] === color;
    colors.push(isThird ? (color + 1) % colorsForLevel(state.level) : color);
  }
  // The last colour drawn leads the chain.
  for (let k = OPENING - 1; k >= 0; k -= 1) state.chain.push(makeMarble(state, colors[k] ?? 0, k * MARBLE_D));
}

/** The distance that the head moves in one tick. It grows with time and with the level. */
export function currentSpeed(state: MarbleState): number {
  const time = Math.min(TIME_RAMP.max, 1 + state.tickCount / TIME_RAMP.ticks);
  const level = Math.min(LEVEL_RAMP.max, 1 + state.level * LEVEL_RAMP.perLevel);
  const speed = BASE_SPEED * time * level;
  return state.slowTicks > 0 ? speed * 0.5 : speed;
}

/**
 * One pass from head to tail: a marble that overlaps the one ahead is pushed back, and one behind a gap moves up by
 * `step`. Returns the marbles that came into contact.
 */
export function respace(chain: readonly ChainMarble[], step: number): ChainMarble[] {
  const joined: ChainMarble[] = [];
  let ahead: ChainMarble | null = null;
  for (const marble of chain) {
    if (ahead) {
      const touching: number = ahead.s - MARBLE_D;
      if (marble.s > touching) {
        marble.s = touching;
      } else if (touching - marble.s > CONTACT_EPS) {
        marble.s = Math.min(touching, marble.s + step);
        if (touching - marble.s <= CONTACT_EPS) joined.push(marble);
      }
    }
    ahead = marble;
  }
  return joined;
}

/** Adds a marble at the start of the track once the tail has made room. */
export function feed(state: Draft): void {
  const tail = state.chain.at(-1);
  if (tail && tail.s >= MARBLE_D) state.chain.push(makeMarble(state, drawColor(state), 0));
}
