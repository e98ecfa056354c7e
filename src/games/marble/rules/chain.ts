import { takeId } from '@/games/seeded/takeId';

import { colorsForLevel, drawColor } from './colors';
import type { ChainMarble, Draft, MarbleState } from './state';

/** @public */
export const MARBLE_R = 0.04;
/** The way between the centres of two marbles that touch. */
export const MARBLE_D = 0.08;

/** Neighbours with no more room than this between them are in contact. */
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

/** The way of the head in one tick: faster with time and with levels. */
export function currentSpeed(state: MarbleState): number {
  const time = Math.min(TIME_RAMP.max, 1 + state.tickCount / TIME_RAMP.ticks);
  const level = Math.min(LEVEL_RAMP.max, 1 + state.level * LEVEL_RAMP.perLevel);
  const speed = BASE_SPEED * time * level;
  return state.slowTicks > 0 ? speed * 0.5 : speed;
}

/**
 * One walk from the head to the tail: marbles that overlap the one ahead are pushed back, marbles out of
 * contact move up by `step`. Answers those that came into contact.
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

/** A new marble enters once the tail has made room. */
export function feed(state: Draft): void {
  const tail = state.chain.at(-1);
  if (tail && tail.s >= MARBLE_D) state.chain.push(makeMarble(state, drawColor(state), 0));
}
