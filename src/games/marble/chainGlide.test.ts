/*
 * Checks the glide by feeding it hand-shifted copies of one seeded board; each glide function
 * remembers the board it saw last, so the order of calls within a test matters.
 */
import { createChainGlide } from './chainGlide';
import { advance, createInitialState, type MarbleState } from './engine';

const start = createInitialState(0, 7);
const shifted = (state: MarbleState, by: number) => ({
  ...state,
  chain: state.chain.map((marble) => ({ ...marble, s: marble.s + by })),
});

test('the whole opening chain is drawn, and a creeping one exactly where it is', () => {
  const glide = createChainGlide();
  expect(glide(shifted(start, -1e-15))).toHaveLength(start.chain.length);
  // Two ticks move the head 0.0016, far below the 0.04 that counts as a jump, so no lag arises.
  const { state } = advance(start, 2);
  expect(glide(state)[0]?.s).toBeCloseTo(state.chain[0]?.s ?? NaN, 12);
  expect(createChainGlide()(shifted(start, -0.01))).toHaveLength(start.chain.length - 1);
});

test('a chain that is pushed back glides there; another board is shown at once', () => {
  const glide = createChainGlide();
  const head = (state: MarbleState) => (glide(state)[0]?.s ?? NaN) - (state.chain[0]?.s ?? NaN);
  glide(start);
  const pushed = shifted(start, -0.08);
  expect(head(pushed)).toBeCloseTo(0.08);
  // Four ticks keep 0.78^4, about 0.37, of the 0.08 lag, which leaves roughly 0.03.
  expect(head({ ...pushed, tickCount: 4 })).toBeCloseTo(0.03, 2);
  expect(head({ ...pushed, tickCount: 24 })).toBeCloseTo(0, 3);
  expect(head(shifted(createInitialState(0, 8), 0.5))).toBe(0);
});
