import { createBoosterBag } from './boosterBag';

function newBag() {
  const awards: string[] = [];
  const bag = createBoosterBag({ kinds: ['hammer', 'shuffle'], initial: { hammer: 1 } });
  return { bag, awards, reach: (level: number) => bag.reach(level, (kind, at) => awards.push(`${kind} ${at}`)) };
}

test('levels award in turn, each once, and the cap swallows what is too much', () => {
  const { bag, awards, reach } = newBag();
  for (const level of [1, 2, 7, 2, 7]) reach(level);
  expect(awards).toEqual(['hammer 3', 'shuffle 6']);
  reach(15);
  expect(awards.slice(2)).toEqual(['hammer 9', 'shuffle 12', 'hammer 15']);
  expect(bag.view().inventory).toEqual({ hammer: 3, shuffle: 2 });
  bag.reset();
  reach(3);
  expect(bag.view().inventory).toEqual({ hammer: 2 });
});

test('the last one is spent once, also before anything is drawn', () => {
  const { bag } = newBag();
  bag.arm('shuffle');
  expect(bag.view().armed).toBeNull();
  bag.arm('hammer');
  expect(bag.view().armed).toBe('hammer');
  expect([bag.spend('hammer'), bag.spend('hammer')]).toEqual([true, false]);
  expect(bag.getSnapshot().inventory.hammer).toBe(0);
});

test('a saved inventory is taken back once, and only what makes sense of it', () => {
  const { bag, awards, reach } = newBag();
  bag.hydrate({ inventory: { hammer: 5, shuffle: 0.7, blast: 2 }, awardedThrough: 9 });
  expect(bag.getSnapshot()).toEqual({ inventory: { hammer: 3 }, awardedThrough: 9 });
  bag.hydrate({ inventory: { shuffle: 3 }, awardedThrough: 1 });
  reach(9);
  expect([bag.view().inventory, awards]).toEqual([{ hammer: 3 }, []]);

  bag.reset();
  for (const broken of [undefined, 'text']) bag.hydrate(broken);
  expect(bag.view().inventory).toEqual({ hammer: 1 });
});
