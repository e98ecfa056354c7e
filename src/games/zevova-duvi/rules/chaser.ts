import type { Draft } from './state';

/** The golem behind the runner. */

export const CHASER_START = 13;
export const CHASER_MAX = 19;

/** How the runner's lead over the golem changes per tick: running, boosted and stumbling. */
const LEAD = 0.02;
const BOOST_LEAD = 7 / 120;
const STUMBLE_LOSS = 3.2 / 120;

export function leadBy(state: Draft, way: number): void {
  state.chaserDist = Math.min(CHASER_MAX, state.chaserDist + way);
}

/** One tick of the chase. */
export function chase(state: Draft): void {
  if (state.boost > 0) {
    leadBy(state, BOOST_LEAD);
  } else if (state.stumble > 0) {
    state.chaserDist -= STUMBLE_LOSS;
    if (state.chaserDist <= 0) catchRunner(state);
  } else {
    leadBy(state, LEAD);
  }
}

export function catchRunner(state: Draft): void {
  state.chaserDist = 0;
  state.isOver = true;
  state.endReason = 'caught';
}
