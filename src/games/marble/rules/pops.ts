import { areInContact, MARBLE_D, respace, seedOpening } from './chain';
import { addScore, CHAIN_WINDOW, type ChainMarble, type Draft } from './state';

/** @public */
export const FULL_CLEAR_BONUS = 5000;

/** How far one pass moves a marble up to the one ahead. */
export const GAP_CLOSE = 0.006;

const POINTS = { marble: 100, extraMarble: 60 } as const;
const SHORTEST_POP = 3;
const COMBO_TABLE = [1, 1.5, 2, 3, 4, 5] as const;
const JUNCTION_PASSES = 12;

export function multForCombo(combo: number): number {
  return COMBO_TABLE[Math.min(COMBO_TABLE.length - 1, combo)] ?? 1;
}

/** The points for a run of this length, before the combo multiplier. */
export function runPoints(count: number): number {
  return POINTS.marble * count + POINTS.extraMarble * Math.max(0, count - SHORTEST_POP);
}

/** The index range of the touching marbles of one colour around `index`. */
export function runAround(
  chain: readonly ChainMarble[],
  index: number,
): { readonly first: number; readonly last: number } {
  const joins = (ahead: ChainMarble | undefined, behind: ChainMarble | undefined) =>
    ahead !== undefined && behind !== undefined && ahead.color === behind.color && areInContact(ahead, behind);
  let first = index;
  let last = index;
  while (joins(chain[first - 1], chain[first])) first -= 1;
  while (joins(chain[last], chain[last + 1])) last += 1;
  return { first, last };
}

/** Pops the run around `index` if it is long enough. Returns the number of marbles removed. */
export function popAround(state: Draft, index: number): number {
  const { chain } = state;
  if (!chain[index]) return 0;
  const { first, last } = runAround(chain, index);
  const count = last - first + 1;
  if (count < SHORTEST_POP) return 0;
  state.combo = state.tickCount - state.lastClearTick <= CHAIN_WINDOW ? state.combo + 1 : 1;
  state.maxCombo = Math.max(state.maxCombo, state.combo);
  state.lastClearTick = state.tickCount;
  addScore(state, Math.round(runPoints(count) * multForCombo(state.combo)));
  state.marblesCleared += count;
  chain.splice(first, count);
  pullBack(chain, count);
  return count;
}

/** Moves the whole chain back by the length of the removed marbles. The gap stays and closes later. */
export function pullBack(chain: readonly ChainMarble[], count: number): void {
  for (const marble of chain) marble.s = Math.max(0, marble.s - count * MARBLE_D);
}

/** Closes gaps by one step and pops the runs that meet, repeating while pops bring others together. */
export function resolveJunctions(state: Draft): number {
  let total = 0;
  for (let pass = 0; pass < JUNCTION_PASSES; pass += 1) {
    let popped = 0;
    for (const marble of respace(state.chain, GAP_CLOSE)) popped += popAround(state, state.chain.indexOf(marble));
    total += popped;
    if (popped === 0 || state.chain.length === 0) break;
  }
  return total;
}

/** If the chain is empty, awards the bonus, deals a new one and returns true. */
export function renewEmptyChain(state: Draft): boolean {
  if (state.chain.length > 0) return false;
  addScore(state, FULL_CLEAR_BONUS);
  state.fullClears += 1;
  seedOpening(state);
  return true;
}
