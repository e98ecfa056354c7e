/*
 * Builds two Lottie animations as data: a looping loader and a success mark that plays over 80
 * frames. Each is a list of layers whose position, scale and opacity are keyed by frame, and
 * earlier layers lie on top of later ones. So the chips come before their shadows, and the tick
 * before the coin and the sparks.
 */
import { disc, document, fill, group, layer, line, lit, moving, still } from './lottie';

const chips = [
  ['#C4A6FF', '#6427DB'],
  ['#FFDF8C', '#E18F1A'],
  ['#FFFCEB', '#EBC45C'],
] as const;
const FRAMES = 84;
const GROUND = 182;
/**
 * Gives 86, 150 and 214. Chips and shadows both use it, which keeps them in line.
 */
const column = (index: number) => 86 + index * 64;
/**
 * Gives frames 9, 19 and 29. The earliest key is then 9 - 6 = 3 and the last 29 + 45 = 74, so all
 * chips are at rest when the 84 frames start over.
 */
const takeOff = (index: number) => 9 + index * 10;

/** Three chips that hop one after another for as long as something takes. */
export const loader = document('loader', FRAMES, [
  ...chips.map(([light, deep], index) => {
    // The anchor is 23 below the chip's middle, so squash and stretch work from the point that
    // rests on the ground.
    const [x, t] = [column(index), takeOff(index)];
    return layer(
      index + 1,
      FRAMES,
      {
        a: still([0, 23, 0]),
        p: moving([
          [0, [x, GROUND, 0]],
          [t, [x, GROUND, 0], 'rise'],
          [t + 16, [x, GROUND - 72, 0], 'fall'],
          [t + 32, [x, GROUND, 0]],
        ]),
        s: moving([
          [t - 6, [100, 100, 100]],
          [t, [112, 84, 100]],
          [t + 6, [94, 108, 100]],
          [t + 16, [100, 100, 100]],
          [t + 31, [95, 106, 100]],
          [t + 36, [114, 82, 100]],
          [t + 45, [100, 100, 100]],
        ]),
      },
      [group(disc(12, 7, -8, -12), fill('#FFFFFF', 55)), group(disc(46), lit(light, deep, 46))],
    );
  }),
  ...chips.map((_, index) => {
    // The shadow's keys match the hop's: at t + 16, when the chip is highest, it is smallest and
    // faintest. A change to the hop's timing belongs here too.
    const t = takeOff(index);
    return layer(
      index + 4,
      FRAMES,
      {
        p: still([column(index), GROUND + 3, 0]),
        s: moving([
          [t, [100, 100, 100], 'rise'],
          [t + 16, [55, 55, 100], 'fall'],
          [t + 32, [100, 100, 100]],
        ]),
        o: moving([
          [t, [34], 'rise'],
          [t + 16, [14], 'fall'],
          [t + 32, [34]],
        ]),
      },
      [disc(44, 10), fill('#7032E2')],
    );
  }),
]);

const sparks = ['#7032E2', '#EAA329', '#C4A6FF', '#F5C35A'] as const;

/** A golden coin that lands, its tick drawn once, sparks around it. */
export const success = document('success', 80, [
  layer(1, 80, {}, [
    {
      ty: 'sh',
      ks: {
        a: 0,
        k: {
          i: [
            [0, 0],
            [0, 0],
            [0, 0],
          ],
          o: [
            [0, 0],
            [0, 0],
            [0, 0],
          ],
          v: [
            [-36, 3],
            [-10, 28],
            [38, -25],
          ],
          c: false,
        },
      },
    },
    {
      ty: 'tm',
      s: still(0),
      e: moving([
        [22, [0]],
        [42, [100]],
      ]),
      o: still(0),
      m: 1,
    },
    line('#2A1766', 17),
  ]),
  layer(
    2,
    80,
    {
      s: moving([
        [0, [0, 0, 100], 'rise'],
        [18, [114, 114, 100]],
        [28, [96, 96, 100]],
        [38, [100, 100, 100]],
      ]),
    },
    [group(disc(132), line('#FFF3C4', 4, 70)), group(disc(164), lit('#FFE08A', '#E0901C', 164))],
  ),
  ...Array.from({ length: 12 }, (_, index) => {
    // Twelve sparks stand 30 degrees apart, turned by 0.2 radians. The first starts at 150 + 60
    // cos 0.2 = 209 across and 162 down.
    const angle = (index * Math.PI) / 6 + 0.2;
    const at = (distance: number) => [
      Math.round(150 + distance * Math.cos(angle)),
      Math.round(150 + distance * Math.sin(angle)),
      0,
    ];
    // Odd sparks are smaller and fly farther, 136 against 118. They start at frame 16, just before
    // the coin is at its largest.
    return layer(
      index + 3,
      80,
      {
        p: moving([
          [16, at(60), 'rise'],
          [48, at(index % 2 ? 136 : 118)],
        ]),
        s: moving([
          [16, [0, 0, 100]],
          [24, [100, 100, 100]],
          [56, [0, 0, 100]],
        ]),
      },
      [disc(index % 2 ? 9 : 14), fill(sparks[index % 4] ?? sparks[0])],
    );
  }),
]);
