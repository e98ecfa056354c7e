/*
 * Applies the three boosters to a game state. Each works on a clone and leaves the given state as
 * it was; once the game is over, that state itself comes back. A blast takes out a run, closes the
 * hole and lets the runs that meet there pop, then refills an emptied chain and settles level-ups.
 * The other two only set the slow time or the loaded colour.
 */
import { nearestMarble } from './aim';
import { MARBLE_D } from './chain';
import { levelColors, pickColor, presentColors } from './colors';
import { applyLevelUps } from './levels';
import { type BoardPoint, pointAt } from './path';
import { popAround, pullBack, renewEmptyChain, runAround, runPoints } from './pops';
import { addScore, cloneState, type Draft, type MarbleState } from './state';

const BOOSTER_SLOW_TICKS = 600;

export type MarbleBlastResult = {
  readonly state: MarbleState;
  /** Marbles removed; 0 when none was in reach. */
  readonly cleared: number;
  /** The centre of the marble that was blasted. */
  readonly landing: BoardPoint | null;
  /**
   * The whole score change, including pops after the blast, the bonus for an emptied chain and
   * level bonuses.
   */
  readonly scoreAdded: number;
  readonly fullClear: boolean;
  readonly leveledUp: boolean;
  readonly levelBonus: number;
  readonly level: number;
};

/** Removes the run of the marble nearest (u, v), whatever its length. */
export function boosterBlast(state: MarbleState, u: number, v: number): MarbleBlastResult {
  const nothing = {
    cleared: 0,
    landing: null,
    scoreAdded: 0,
    fullClear: false,
    leveledUp: false,
    levelBonus: 0,
    level: state.level,
  };
  if (state.isOver) return { state, ...nothing };
  const next = cloneState(state);
  const index = nearestMarble(next.chain, u, v);
  const target = next.chain[index];
  // Out of reach, the index is -1 and `target` is undefined; the result then carries the clone,
  // not the given object.
  if (!target) return { state: next, ...nothing };
  const centre = pointAt(target.s);
  const cleared = blastAt(next, index);
  // Refilling comes before the level-ups, so the new chain is dealt with the old level's colours.
  const fullClear = renewEmptyChain(next);
  const { leveledUp, bonus } = applyLevelUps(next);
  return {
    state: next,
    cleared,
    landing: { u: centre.u, v: centre.v },
    scoreAdded: next.score - state.score,
    fullClear,
    leveledUp,
    levelBonus: bonus,
    level: next.level,
  };
}

function blastAt(state: Draft, index: number): number {
  const { chain } = state;
  const { first, last } = runAround(chain, index);
  const count = last - first + 1;
  addScore(state, runPoints(count));
  state.marblesCleared += count;
  chain.splice(first, count);

  const ahead = chain[first - 1];
  const behind = chain[first];
  // With the head's run gone, or the chain empty, no marble is in front to move back.
  if (!ahead) return count;
  if (!behind) {
    pullBack(chain, count);
    return count;
  }
  const gap = ahead.s - behind.s - MARBLE_D;
  // Marbles at 3 and 2.92 with the next at 2.76 leave a gap of 0.08, so the front two move to 2.92
  // and 2.84.
  if (gap > 0) for (const marble of chain.slice(0, first)) marble.s -= gap;
  return count + popAround(state, first);
}

/** Halves the chain's speed for a time. A second use restarts that time. */
export function boosterSlow(state: MarbleState): MarbleState {
  if (state.isOver) return state;
  return { ...cloneState(state), slowTicks: Math.max(state.slowTicks, BOOSTER_SLOW_TICKS) };
}

/** Loads another colour, preferring one that is in the chain. */
export function boosterColorSwap(state: MarbleState): MarbleState {
  if (state.isOver) return state;
  const next = cloneState(state);
  const isOther = (color: number) => color !== state.current;
  const shown = presentColors(next).filter(isOther);
  // When the chain holds only the loaded colour, or nothing, the level's other colours are used.
  const candidates = shown.length > 0 ? shown : levelColors(next).filter(isOther);
  if (candidates.length > 0) next.current = pickColor(next, candidates);
  return next;
}
