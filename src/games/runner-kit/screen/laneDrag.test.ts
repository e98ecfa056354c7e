/*
 * Each row replays a list of finger positions through `readLaneDrag`, with moves that only write
 * down their names, and compares what fired with one string. Positions are totals from touch-down,
 * not increments, so [30, 0] followed by [0, 0] is a finger that came back.
 */
import { type DragRules, followFinger, readLaneDrag, swipePerStretch } from './laneDrag';

const FOLLOW: DragRules = { swipeMin: 20, sideways: followFinger };
const STRETCH: DragRules = { swipeMin: 22, sideways: swipePerStretch };

type Path = readonly (readonly [dx: number, dy: number])[];

// oxfmt-ignore
test.each<[string, DragRules, Path, number, string]>([
  ['a long drag moves two lanes and no more', FOLLOW, [[-30, 0], [-150, 0], [-200, 0]], -900, 'left left'],
  ['a finger that comes back takes the lanes back', FOLLOW, [[80, 0], [30, 0], [0, 0]], 0, 'right right left left'],
  ['a vertical swipe fires once', FOLLOW, [[0, -35], [0, -90], [0, 60]], 0, 'jump'],
  ['a lane and a slide fit into one drag', FOLLOW, [[30, 0], [30, 50]], 900, 'right slide'],
  ['a short flick counts at its release', FOLLOW, [[12, 0]], 900, 'right'],
  ['each further stretch is one more swipe', STRETCH, [[23, 0], [60, 0], [68, 0], [100, 0]], 900, 'right right'],
])('%s', (_, rules, path, releaseSpeed, expected) => {
  const fired: string[] = [];
  const drag = readLaneDrag(rules, {
    step: (dir) => fired.push(dir < 0 ? 'left' : 'right'),
    jump: () => fired.push('jump'),
    slide: () => fired.push('slide'),
  });
  for (const [dx, dy] of path) drag.move(dx, dy);
  // The finger lifts where it last was, with sideways speed only. An empty path would lift at its
  // starting point.
  drag.release(...(path.at(-1) ?? [0, 0]), releaseSpeed, 0);
  expect(fired.join(' ')).toBe(expected);
});
