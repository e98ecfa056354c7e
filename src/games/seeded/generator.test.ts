/*
 * Pins the hash and both generator variants to exact numbers, because a stored game continues the
 * same way only while these stay unchanged.
 */
import { draw, nextRng, seedFrom, shuffle } from './generator';
import { hash32 } from './hash32';

test('hash32 mixes whole UTF-16 units', () => {
  expect(['', 'abc', '\u20ac', 'attempt-1'].map(hash32)).toEqual([2166136261, 440920331, 2839424075, 2753493784]);
});

test('both variants follow their published sequences', () => {
  const holder = { state: 1 };
  // Multiplying by 2³² restores the whole number behind the fraction. The second state is negative
  // because the counter wraps to a signed 32-bit value.
  const counter = [0, 1, 2].map(() => [draw(holder) * 4294967296, holder.state]);
  expect(counter).toEqual([
    [2693262067, 1831565814],
    [11749833, -631835669],
    [2265367787, 1199730144],
  ]);

  let rng = 1;
  const mixed = [0, 1, 2].map(() => {
    const next = nextRng(rng);
    rng = next.rng;
    return [next.value * 4294967296, rng];
  });
  // The first value equals the counter variant's, since both mix the same sum; the sequences part
  // because this one carries the mixed word on.
  expect(mixed).toEqual([
    [2693262067, 2693097702],
    [2847611924, 2847521522],
    [775016241, 774993908],
  ]);
});

test('seeds are read as unsigned 32-bit numbers and stored signed states continue', () => {
  // NaN is not a missing seed, so it becomes 0 instead of a random one.
  expect([-1, 4294967296, 1.9, NaN, Infinity].map(seedFrom)).toEqual([4294967295, 0, 1, 0, 0]);
  expect(draw({ state: -5 })).toBe(draw({ state: 4294967291 }));
});

test('a shuffle takes one draw for each item but the first', () => {
  const holder = { state: 7 };
  expect(shuffle(['only'], holder)).toEqual(['only']);
  expect(holder.state).toBe(7);
  const drawn = { state: 7 };
  draw(drawn);
  draw(drawn);
  expect(shuffle([1, 2, 3], holder).toSorted()).toEqual([1, 2, 3]);
  expect(holder.state).toBe(drawn.state);
});
