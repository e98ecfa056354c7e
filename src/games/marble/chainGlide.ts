import type { MarbleRecord, MarbleState } from './engine';

/** Rounding puts the opening chain's tail just below 0, but it still counts as on the track. */
const TRACK_START = -0.000001;
/** The share of a jump that is still to be shown after each tick: it is over in about a tenth of a second. */
const KEPT_PER_TICK = 0.78;
/** No marble creeps or closes a gap faster; more than this in a tick is a jump. */
const MOST_PER_TICK = 0.02;

/**
 * The marbles to draw for each new board. The engine moves a part of the chain at once when a marble is pushed in or a
 * run pops; on screen those marbles glide to their new places.
 */
export function createChainGlide() {
  let last: MarbleState | null = null;
  let shown = new Map<number, { readonly s: number; readonly lag: number }>();

  return (state: MarbleState): MarbleRecord[] => {
    const ticks = state.tickCount - (last?.tickCount ?? 0);
    // No tick follows the end, so nothing may be left to glide.
    const glides = last?.seed === state.seed && ticks >= 0 && !state.isOver;
    const earlier = shown;
    last = state;
    shown = new Map();
    const drawn: MarbleRecord[] = [];
    for (const marble of state.chain) {
      const before = glides ? earlier.get(marble.id) : undefined;
      const step = marble.s - (before?.s ?? marble.s);
      const jump = step < 0 || step > MOST_PER_TICK * ticks ? step : 0;
      const lag = before ? (before.lag + jump) * KEPT_PER_TICK ** ticks : 0;
      shown.set(marble.id, { s: marble.s, lag });
      const s = marble.s - lag;
      if (s >= TRACK_START) drawn.push({ ...marble, s });
    }
    return drawn;
  };
}
