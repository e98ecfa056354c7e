/*
 * Builds the toy scenes for puzzle games as flat lists of parts. Each group is modelled around its
 * own origin, then `put` moves, turns and scales it as a whole, so proportions inside a group
 * survive any change of placement. Pictures made of a grid are written as rows of letters, which
 * `cells` turns into placed parts.
 */
import { materials, put } from '../models';
import { ball, box, cut, disc, melt, place, ring, rod, type Point } from '../solids';
import type { Material, Part } from '../studio';
import { drum, gem, numberTile, sphere, star, toy } from './props';

const { gold, paleGold, violet, night, lilac, cream } = materials;
const { red, orange, yellow, green, blue, purple, pink, white } = toy;

/** The cells of a picture written as rows of letters, `step` apart around the origin. Blanks are left out. */
function cells(rows: readonly string[], step: number, make: (letter: string) => Part[]): Part[] {
  return rows.flatMap((row, y) =>
    row.split('').flatMap((letter, x) => {
      // Each row is centred by its own length, and y is flipped because the first row is the top
      // one. In 'p   y' with a step of 0.32, the `p` lands at x -0.64.
      const at: Point = [(x - (row.length - 1) / 2) * step, ((rows.length - 1) / 2 - y) * step, 0];
      // The step is also the scale, so `make` builds for a cell one unit wide.
      return letter === ' ' ? [] : put(make(letter), at, [0, 0, 0], step);
    }),
  );
}

const BY_LETTER: Readonly<Record<string, Material>> = {
  r: red,
  o: orange,
  y: yellow,
  g: green,
  b: blue,
  v: purple,
  p: pink,
};
const lookOf = (letter: string) => BY_LETTER[letter] ?? white;

export const tiles = (): Part[] => [
  ...put(
    numberTile('2048', { colour: '#FFB524', rough: 0.3, glow: 0.08 }, { colour: '#34178F' }),
    [0, -0.03, 0.3],
    [-10, -16, 6],
    1.22,
  ),
  ...put(numberTile('8', pink, white), [-0.68, 0.62, -0.4], [8, 24, 16], 0.5),
  ...put(numberTile('2', cream, violet), [0.7, 0.66, -0.4], [12, -28, -16], 0.4),
  ...put(numberTile('64', red, white), [0.68, -0.62, 0.85], [-14, -24, -12], 0.42),
];

export function blocks(): Part[] {
  const cube = (letter: string): Part[] => [[box(0.97, 0.97, 0.97, 0.15), lookOf(letter)]];
  // The gap in the top two rows, three cells and then one, has just the shape of the falling piece
  // below; change both together.
  const stack = cells(['p   y', 'pp yy', 'pbbby'], 0.32, cube);
  const falling = cells(['ggg', ' g '], 0.32, cube);
  return put([...put(stack, [0, -0.4, 0]), ...put(falling, [0.02, 0.46, 0.1], [0, 0, -8])], [0, 0, 0], [16, -20, 0]);
}

export function digits(): Part[] {
  // A dot stands for an empty tile, since `cells` would leave out a blank altogether. The 7 is
  // lifted by 0.3 of a cell, and the scale of 0.92 leaves gaps between tiles.
  const tile = (digit: string) =>
    put(
      digit === '7' ? numberTile(digit, yellow, night) : numberTile(digit === '.' ? '' : digit, white, violet),
      [0, 0, digit === '7' ? 0.3 : 0],
      [0, 0, 0],
      0.92,
    );
  // The pencil runs along y from its tip at -0.65 to 0.61. Neighbouring pieces overlap by about
  // 0.01 where the barrel meets them, so no gap shows.
  const pencil: Part[] = [
    [drum(0.085, 0.8, 0.02), orange],
    [rod([0, -0.39, 0], [0, -0.58, 0], 0.08, 0.03), cream],
    [rod([0, -0.58, 0], [0, -0.65, 0], 0.032, 0.012), night],
    [drum(0.09, 0.08, 0.02, 0.43), paleGold],
    [drum(0.085, 0.16, 0.05, 0.53), pink],
  ];
  const board: Part[] = [
    [place(box(1.56, 1.56, 0.2, 0.1), [0, 0, -0.12]), night],
    ...cells(['4.9', '.72', '81.'], 0.47, tile),
  ];
  return [...put(board, [-0.08, 0.04, 0], [-14, 14, 6]), ...put(pencil, [0.66, -0.1, 0.5], [10, 0, -22], 0.85)];
}

/** The studio has no glass, so a tube is its back wall and its rim, with the water standing in front of the wall. */
function tube(layers: string): Part[] {
  const glass: Material = { colour: '#D6F3FF', rough: 0.1, glow: 0.2 };
  // The first box takes away all in front of z 0.02, and the second all above y 0.64, where the
  // rim sits.
  const wall = cut(
    cut(rod([0, -0.5, 0], [0, 0.8, 0], 0.225), place(box(1, 3, 1, 0.01), [0, 0, 0.52])),
    place(box(1, 1, 1, 0.01), [0, 1.14, 0]),
  );
  const water = layers.split('').map((letter, index): Part => {
    // Letters fill the tube from the bottom up. The lowest layer is swapped for a rounded one that
    // ends at y -0.39, where the next begins. Four layers reach 0.45; a fifth would rise above the
    // rim.
    const layer = drum(0.195, 0.28, 0.012, -0.53 + 0.28 * index);
    return [
      index === 0 ? melt(0.001, place(ball(0.195), [0, -0.5, 0]), drum(0.195, 0.13, 0.012, -0.455)) : layer,
      lookOf(letter),
    ];
  });
  return [
    [cut(wall, rod([0, -0.5, 0], [0, 1, 0], 0.195)), glass],
    [place(ring(0.225, 0.04), [0, 0.64, 0], [90, 0, 0]), glass],
    [rod([-0.1, -0.42, 0.175], [-0.1, 0.5, 0.175], 0.014), white],
    ...water,
  ];
}

export const tubes = (): Part[] => [
  ...put(tube('ybpb'), [-0.56, -0.12, -0.1], [12, 0, 11]),
  ...put(tube('ppp'), [0, -0.14, 0.25], [12, 0, 0], 1.04),
  ...put(tube('gyvo'), [0.56, -0.12, -0.1], [12, 0, -11]),
  [melt(0.05, place(ball(0.085), [0, 0.7, 0.35]), rod([0, 0.72, 0.35], [0, 0.86, 0.35], 0.06, 0.008)), pink],
];

export function sweet(look: Material): Part[] {
  // Three rods fan out from the ball and widen as they go; the outer two end a little shorter, at
  // 0.788 instead of 0.84. `side` mirrors the fan.
  const wrapper = (side: number): Part => [
    melt(
      0.04,
      ...[-0.26, 0, 0.26].map((y) => rod([side * 0.44, 0, 0], [side * (0.84 - Math.abs(y) * 0.2), y, 0], 0.05, 0.13)),
    ),
    look,
  ];
  // The root keeps the middle of the ring 0.458 from the ball's centre whatever `x` is, so each
  // stripe stands just proud of the 0.5 ball.
  const stripe = (x: number): Part => [place(ring(Math.sqrt(0.21 - x * x), 0.06), [x, 0, 0], [0, 90, 0]), white];
  return [[ball(0.5), look], wrapper(-1), wrapper(1), ...[-0.25, 0, 0.25].map(stripe)];
}

export function candies(): Part[] {
  const link: Material = { colour: '#FFF7DA', glow: 0.7 };
  const corners: readonly Point[] = [
    [-0.5, 0.5, 0],
    [-0.5, -0.44, 0],
    [0.5, -0.44, 0],
  ];
  // Each sweet is linked to the next corner. The last has none, so its link is a stub 0.01 long
  // that vanishes inside the sweet; the lolly takes the fourth corner.
  const linked = corners.flatMap((at, index): Part[] => [
    ...put(sweet(red), at, [10, 14, [28, -38, 24][index] ?? 0], 0.54),
    [place(rod(at, corners[index + 1] ?? [0.5, -0.43, 0], 0.055), [0, 0, -0.08]), link],
  ]);
  const lolly: Part[] = [
    [disc(0.34, 0.18, 0.08), yellow],
    [place(ring(0.23, 0.045), [0, 0, 0.07]), blue],
    [place(ring(0.1, 0.045), [0, 0, 0.08]), white],
    [rod([0, -0.3, 0], [0, -0.62, 0], 0.035), white],
  ];
  return [...linked, ...put(lolly, [0.44, 0.46, 0], [-8, -20, -30], 1.12), sphere(0.09, [-0.1, 0.02, 0.1], green)];
}

export function jewels(): Part[] {
  // One point is modelled at the front of the crown and turned about the upright axis in steps of
  // 45 degrees.
  const points = Array.from({ length: 8 }, (_, index) =>
    put(
      [[rod([0, 0, 0.46], [0, 0.56, 0.62], 0.17, 0.025), gold], sphere(0.07, [0, 0.6, 0.63], paleGold)],
      [0, 0, 0],
      [0, index * 45, 0],
    ),
  );
  const crown: Part[] = [
    [drum(0.6, 0.3, 0.05, -0.08), gold],
    [place(ring(0.6, 0.06), [0, -0.22, 0], [90, 0, 0]), paleGold],
    sphere(0.44, [0, 0.08, 0], { colour: '#B3184A', rough: 0.7 }),
    ...points.flat(),
    [place(gem(6), [0, 0.02, 0.63], [0, 0, 0], 0.15), red],
  ];
  return [
    ...put(crown, [0, 0.22, -0.2], [12, 0, 7], 1.02),
    [place(gem(6), [-0.58, -0.48, 0.5], [-6, 18, 10], 0.29), green],
    [place(gem(8), [0.02, -0.54, 0.8], [-10, -6, 8], 0.32), blue],
    [place(gem(5), [0.62, -0.42, 0.5], [-6, -20, -12], 0.26), pink],
    star(0.08, [0.8, 0.72, 0], [0, -20, -14]),
    sphere(0.035, [-0.82, 0.2, 0], lilac),
  ];
}
