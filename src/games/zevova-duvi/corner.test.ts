/*
 * Steps a seeded run toward its first corner, then swipes both ways from the spot it reached.
 */
import { cornerLean, cornerPrompt } from './corner';
import { advance, createInitialState, currentCorridor, swipe } from './engine';

test('a corner is announced, then demanded, and a swipe the wrong way is not shown as set', () => {
  let state = createInitialState(0, 3);
  const turn = currentCorridor(state)?.turnDir === 1 ? 1 : -1;
  const stages = new Set<string | undefined>();
  while (state.s < 58) {
    stages.add(cornerPrompt(state)?.stage);
    state = advance(state, 6).state;
  }
  // A set keeps insertion order, so this also checks that no stage comes early. A wrong swipe
  // still arms a turn, just not this corner's.
  expect([...stages]).toEqual([undefined, 'ahead', 'now']);
  expect(cornerPrompt(swipe(state, turn === 1 ? -1 : 1))).toMatchObject({ turn, stage: 'now' });
  expect(cornerPrompt(swipe(state, turn))).toMatchObject({ turn, stage: 'set' });
  expect([cornerLean(state), Math.sign(cornerLean(swipe(state, turn)))]).toEqual([0, turn]);
});
