/*
 * Exercises the bag without React, using two kinds, one hammer at the start and the default rules:
 * a cap of 3 and an award every third level from level 3.
 */
import { createBoosterBag } from './boosterBag';

function newBag() {
  const awards: string[] = [];
  const bag = createBoosterBag({ kinds: ['hammer', 'shuffle'], initial: { hammer: 1 } });
  return { bag, awards, reach: (level: number) => bag.reach(level, (kind, at) => awards.push(`${kind} ${at}`)) };
}

test('levels award the kinds in rotation, each level once, and never beyond the cap', () => {
  const { bag, awards, reach } = newBag();
  // The jump to 7 passes levels 3 and 6, so both awards come at once; the repeated 2 and 7 add
  // nothing.
  for (const level of [1, 2, 7, 2, 7]) reach(level);
  expect(awards).toEqual(['hammer 3', 'shuffle 6']);
  reach(15);
  expect(awards.slice(2)).toEqual(['hammer 9', 'shuffle 12', 'hammer 15']);
  // Hammers go from 1 to 2 to 3, and the award at level 15 is still reported although the cap
  // leaves the count at 3.
  expect(bag.view().inventory).toEqual({ hammer: 3, shuffle: 2 });
  bag.reset();
  reach(3);
  expect(bag.view().inventory).toEqual({ hammer: 2 });
});

test('the last booster can be spent only once, even before a render', () => {
  const { bag } = newBag();
  bag.arm('shuffle');
  expect(bag.view().armed).toBeNull();
  bag.arm('hammer');
  expect(bag.view().armed).toBe('hammer');
  expect([bag.spend('hammer'), bag.spend('hammer')]).toEqual([true, false]);
  expect(bag.getSnapshot().inventory.hammer).toBe(0);
});

test('a saved inventory is restored once, and its invalid values are ignored', () => {
  const { bag, awards, reach } = newBag();
  // 5 is cut to the cap, 0.7 rounds down to nothing, and blast isn't a kind of this bag.
  bag.hydrate({ inventory: { hammer: 5, shuffle: 0.7, blast: 2 }, awardedThrough: 9 });
  expect(bag.getSnapshot()).toEqual({ inventory: { hammer: 3 }, awardedThrough: 9 });
  bag.hydrate({ inventory: { shuffle: 3 }, awardedThrough: 1 });
  reach(9);
  expect([bag.view().inventory, awards]).toEqual([{ hammer: 3 }, []]);

  bag.reset();
  for (const broken of [undefined, 'text']) bag.hydrate(broken);
  expect(bag.view().inventory).toEqual({ hammer: 1 });
});
