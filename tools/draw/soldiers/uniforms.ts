/*
 * Builds the soldiers as lists of solids with materials, which soldierBytes.ts shifts and
 * photographs into sprites. One shared function makes body, face and rifle from a girth and a few
 * colours; each kind spreads that list into its own and adds its gear. Heights are the same for
 * all kinds, so gear can use fixed heights, while the body's sideways measures follow the girth.
 */
import type { OutpostKind } from '@/games/zirazud-uzuder/engine';

import { ball, box, cut, disc, melt, place, type Point, ring, rod, type Solid } from '../solids';
import type { Material, Part } from '../studio';

/**
 * The five soldiers, in metres at a rifleman's height, facing +z with the rifle at the shoulder. The head and the
 * muzzle are where the engine has them. From afar a soldier is 30 pixels tall, so each kind has one colour and one
 * headgear of its own.
 */
type Dress = {
  /** The body's width next to a rifleman's. */
  readonly girth: number;
  readonly skin: string;
  readonly jacket: string;
  readonly sleeves: string;
  readonly trousers: string;
  readonly pads: string;
};

/**
 * Moves the skull only: the jaw, eyes, nose, mouth and headgear have heights of their own and must
 * be changed with it.
 */
const HEAD_Y = 1.615;
const MUZZLE_Y = 1.54;
const LEATHER = '#2B2622';
const STEEL: Material = { colour: '#24272B', rough: 0.45, metal: 0.3 };
const GOLD: Material = { colour: '#FFC53D', rough: 0.4, glow: 0.25 };

const cloth = (solid: Solid, colour: string): Part => [solid, { colour, rough: 0.9, glow: 0.12 }];
const light = (solid: Solid, colour: string): Part => [solid, { colour, rough: 0.3, glow: 1.6 }];
/**
 * `round` may be at most half of the shortest side, or the box falls short of its full size. The
 * default just fits a side of 0.04; the eyes, 0.016 tall, pass 0.007.
 */
const block = (size: Point, at: Point, round = 0.02, turn?: Point) => place(box(...size, round), at, turn);
/**
 * To mirror a part, multiply its x and its turns about y and z by `side`; a turn about x stays as
 * it is.
 */
const pair = (make: (side: number) => readonly Part[]) => [...make(-1), ...make(1)];
/** A shell over the head, cut off level at `brow`. */
const dome = (radius: number, brow: number) =>
  cut(place(ball(radius), [0, 1.76 - radius, 0]), block([0.6, 0.4, 0.6], [0, brow - 0.2, 0]), 0.008);

/**
 * The girth widens trunk and limbs and spreads them sideways, but leaves heights and head alone.
 * Parts overlap freely, since the studio shows the nearest surface: the belt is visible because it
 * is 0.26 deep over a jacket of 0.23.
 */
function body({ girth, skin, jacket, sleeves, trousers, pads }: Dress): Part[] {
  const g = girth;
  // The rifle's distance from the middle, which both hands follow. Gear on the rifle repeats the
  // result as a number, 0.12 * 0.95 = 0.114 for the sniper and 0.12 * 1.2 = 0.144 for the heavy,
  // so a new girth there needs new numbers.
  const gun = 0.12 * g;
  const arm = (side: number, elbow: Point, hand: Point) => [
    cloth(rod([side * 0.2 * g, 1.39, 0], elbow, 0.076 * g, 0.062 * g), sleeves),
    cloth(rod(elbow, hand, 0.06 * g, 0.044), sleeves),
    cloth(place(ball(0.054), hand), LEATHER),
  ];
  // The jacket is two blocks, from 1.12 to 1.46 and from 0.88 to 1.22 in height, whose overlap
  // melts into a waist.
  const chest = block([0.42 * g, 0.34, 0.25], [0, 1.29, 0], 0.1);
  return [
    cloth(melt(0.06, chest, block([0.35 * g, 0.34, 0.23], [0, 1.05, 0], 0.09)), jacket),
    cloth(block([0.38 * g, 0.06, 0.26], [0, 0.94, 0], 0.028), LEATHER),
    cloth(block([0.36 * g, 0.16, 0.23], [0, 0.85, 0], 0.07), trousers),
    ...pair((side) => [
      cloth(rod([side * 0.1 * g, 0.85, 0], [side * 0.16 * g, 0.5, 0.08], 0.102 * g, 0.08 * g), trousers),
      cloth(rod([side * 0.16 * g, 0.5, 0.08], [side * 0.17 * g, 0.2, 0], 0.078 * g, 0.062), trousers),
      // A crouching soldier is the picture down to these pads, which then read as his raised knees.
      cloth(block([0.17 * g, 0.17, 0.12], [side * 0.15 * g, 0.76, 0.11], 0.058, [-12, 0, side * 12]), pads),
      cloth(rod([side * 0.17 * g, 0.24, 0], [side * 0.17 * g, 0.08, 0], 0.068), LEATHER),
      cloth(block([0.14, 0.1, 0.27], [side * 0.18 * g, 0.05, 0.05], 0.04, [0, side * 14, 0]), LEATHER),
    ]),
    cloth(rod([0, 1.44, 0], [0, 1.55, 0.01], 0.062), skin),
    cloth(melt(0.04, place(ball(0.112), [0, HEAD_Y + 0.015, 0.01]), place(ball(0.085), [0, 1.56, 0.035])), skin),
    cloth(rod([0, 1.62, 0.115], [0, 1.588, 0.13], 0.011, 0.019), skin),
    ...pair((side) => [
      cloth(block([0.04, 0.016, 0.02], [side * 0.044, 1.618, 0.11], 0.007), '#F4EFE6'),
      cloth(place(ball(0.01), [side * 0.042, 1.618, 0.118]), '#15110F'),
      cloth(block([0.056, 0.014, 0.02], [side * 0.044, 1.636, 0.116], 0.006, [0, 0, side * 14]), '#15110F'),
    ]),
    cloth(block([0.05, 0.008, 0.02], [0, 1.548, 0.114], 0.003), '#3A2018'),
    ...arm(1, [0.235 * g, 1.2, 0.14], [gun, 1.37, 0.27]),
    ...arm(-1, [-0.17 * g, 1.21, 0.22], [gun - 0.035, 1.44, 0.46]),
    [block([0.062, 0.1, 0.44], [gun, 1.47, 0.32], 0.014, [-6, 0, 0]), STEEL],
    [block([0.04, 0.18, 0.07], [gun, 1.35, 0.39], 0.01, [-14, 0, 0]), STEEL],
    [rod([gun, 1.51, 0.5], [gun, MUZZLE_Y, 0.72], 0.02), STEEL],
    [place(ring(0.022, 0.009), [gun, MUZZLE_Y, 0.74]), { colour: '#A9AFB6', metal: 0.6 }],
  ];
}

const pouches = (girth: number, colour: string) =>
  [-1, 0, 1].map((at) => cloth(block([0.09 * girth, 0.13, 0.07], [at * 0.105 * girth, 1.07, 0.15]), colour));

/**
 * The vest is deeper than the jacket but narrower, so green stays visible at the sides. The ring,
 * turned 90 degrees to lie level, covers the helmet's cut edge: at its height of 1.657 the dome's
 * radius is about 0.14 too.
 */
function rifleman(): Part[] {
  const green = '#7C9444';
  return [
    ...body({ girth: 1, skin: '#A8714C', jacket: green, sleeves: green, trousers: '#64793A', pads: '#3D4A28' }),
    cloth(block([0.33, 0.4, 0.29], [0, 1.2, 0], 0.05), '#3D4A28'),
    ...pouches(1, '#C2B078'),
    cloth(dome(0.146, 1.648), '#6F8A3C'),
    cloth(place(ring(0.14, 0.014), [0, 1.657, 0], [90, 0, 0]), '#3D4A28'),
    ...pair((side) => [
      cloth(block([0.04, 0.1, 0.13], [side * 0.122, 1.61, -0.01]), '#6F8A3C'),
      [block([0.066, 0.04, 0.03], [side * 0.04, 1.7, 0.115], 0.014, [-28, 0, 0]), STEEL],
    ]),
  ];
}

/**
 * The gold pieces step 0.036 sideways for each 0.054 up, a slope of about 34 degrees, which keeps
 * them on the slanted strap. Passing the skin colour as sleeves makes the arms bare.
 */
function rusher(): Part[] {
  const [skin, red] = ['#B07A52', '#F0362B'];
  return [
    ...body({ girth: 0.96, skin, jacket: '#FF8A1F', sleeves: skin, trousers: '#A6814E', pads: '#5A4026' }),
    cloth(block([0.07, 0.58, 0.28], [0, 1.19, 0], 0.025, [0, 0, -34]), '#4A3020'),
    ...[-2, -1, 0, 1].map((at): Part => [
      block([0.075, 0.03, 0.03], [at * 0.036, 1.19 + at * 0.054, 0.145], 0.012, [0, 0, -34]),
      GOLD,
    ]),
    cloth(dome(0.124, 1.655), red),
    cloth(rod([-0.1, 1.69, -0.02], [-0.2, 1.62, -0.04], 0.024, 0.012), red),
    cloth(rod([-0.1, 1.69, -0.02], [-0.21, 1.71, -0.04], 0.022, 0.01), red),
    cloth(place(ring(0.075, 0.03), [0, 1.475, 0.02], [104, 0, 0]), red),
  ];
}

/**
 * The lens must stay at the front of the scope: the tube's round end reaches z 0.554, and the
 * lens, 0.02 deep around 0.552, comes out to 0.562.
 */
function sniper(): Part[] {
  const [blue, pale] = ['#4F7FB8', '#B5D2EE'];
  const hood = melt(0.05, place(ball(0.142), [0, 1.612, 0]), place(ball(0.04), [0, 1.712, 0]));
  return [
    ...body({ girth: 0.95, skin: '#8D5A3C', jacket: blue, sleeves: blue, trousers: '#3A5378', pads: '#27364E' }),
    cloth(cut(hood, place(ball(0.105), [0, 1.6, 0.1])), pale),
    cloth(block([0.17, 0.08, 0.1], [0, 1.55, 0.085], 0.035), '#1C2636'),
    ...pair((side) => [
      cloth(rod([side * 0.06, 1.44, 0.03], [side * 0.2, 1.37, 0.02], 0.09, 0.088), pale),
      cloth(block([0.2, 0.72, 0.06], [side * 0.14, 1.02, -0.13], 0.028, [0, 0, side * 6]), '#7FA6D1'),
    ]),
    ...pouches(0.9, '#27364E'),
    [rod([0.114, 1.59, 0.25], [0.114, 1.61, 0.52], 0.034), STEEL],
    light(place(disc(0.028, 0.02, 0.008), [0.114, 1.612, 0.552]), '#5CF0FF'),
  ];
}

/**
 * The helmet box swallows the face: its front at z 0.16 lies before the nose, which ends at 0.149.
 * Only the slit and its light, reaching 0.17 and 0.177, stand out from it.
 */
function heavy(): Part[] {
  const [grey, plate, yellow] = ['#4A4D54', '#9298A2', '#FFD21F'];
  return [
    ...body({ girth: 1.2, skin: '#6E432B', jacket: grey, sleeves: grey, trousers: '#3E4046', pads: plate }),
    cloth(block([0.44, 0.3, 0.34], [0, 1.29, 0], 0.07), plate),
    ...[1.09, 1.01].map((y, row) => cloth(block([0.38, 0.07, 0.31], [0, y, 0], 0.03), row ? plate : yellow)),
    ...pair((side) => [
      cloth(block([0.19, 0.16, 0.26], [side * 0.255, 1.42, 0.01], 0.06, [0, 0, side * -22]), yellow),
      cloth(block([0.04, 0.17, 0.27], [side * 0.26, 1.42, 0.01], 0.018, [0, 0, side * -22]), LEATHER),
      cloth(block([0.14, 0.28, 0.08], [side * 0.2, 0.38, 0.1], 0.035), plate),
    ]),
    cloth(block([0.27, 0.28, 0.3], [0, 1.62, 0.01], 0.095), plate),
    cloth(block([0.21, 0.07, 0.05], [0, 1.635, 0.145]), '#15171A'),
    light(block([0.17, 0.026, 0.03], [0, 1.635, 0.162], 0.01), '#FFB020'),
    [place(disc(0.085, 0.09, 0.02), [0.144, 1.34, 0.44]), STEEL],
  ];
}

/**
 * Jacket, sleeves and skirts share one crimson, so they read as a long coat, and the turn by
 * `side` * 9 flares the skirts at the hem. The cap's crown is 4 degrees off level, which lifts its
 * front.
 */
function boss(): Part[] {
  const [crimson, dark] = ['#C4202F', '#7A1420'];
  return [
    ...body({ girth: 1.15, skin: '#9A6442', jacket: crimson, sleeves: crimson, trousers: '#2A2428', pads: dark }),
    ...pair((side) => [
      cloth(block([0.17, 0.56, 0.2], [side * 0.2, 0.68, -0.01], 0.05, [0, 0, side * 9]), crimson),
      [block([0.15, 0.05, 0.18], [side * 0.24, 1.47, 0.01], 0.022, [0, 0, side * -14]), GOLD],
      ...[1.2, 1.11, 1.02].map((y): Part => [place(ball(0.018), [side * 0.07, y, 0.125]), GOLD]),
      cloth(block([0.05, 0.13, 0.16], [side * 0.1, 1.5, 0], 0.02, [0, 0, side * -18]), dark),
    ]),
    [block([0.09, 0.07, 0.03], [0, 0.94, 0.135], 0.012), GOLD],
    [place(disc(0.034, 0.02, 0.008), [-0.11, 1.36, 0.13]), GOLD],
    ...pair((side) => [cloth(rod([0, 1.572, 0.122], [side * 0.06, 1.545, 0.105], 0.015, 0.011), '#E4DFD6')]),
    cloth(place(disc(0.165, 0.05, 0.022), [0, 1.728, 0], [86, 0, 0]), crimson),
    cloth(place(disc(0.122, 0.06, 0.012), [0, 1.684, 0.005], [90, 0, 0]), '#1A1618'),
    [block([0.2, 0.014, 0.09], [0, 1.66, 0.12], 0.006, [12, 0, 0]), GOLD],
    [place(disc(0.026, 0.02, 0.008), [0, 1.712, 0.16]), GOLD],
  ];
}

/**
 * Holds functions, so shapes are built on call. The type demands an entry for each kind, as does
 * the table of sizes in soldierBytes.ts.
 */
export const uniforms: Readonly<Record<OutpostKind, () => Part[]>> = { rifleman, rusher, sniper, heavy, boss };
