/*
 * Models six candies and photographs each with a soft shadow on a square of 192. A candy is a list
 * of solids with their materials, posed as a whole. Mint, hoop and swirl pass a stripe pattern to
 * the icing helper, which adds a second solid over the body. A pattern is a field as well,
 * negative where the icing lies.
 */
import { draw } from '@/games/seeded/generator';

import { toy } from './catalogue/props';
import { sweet } from './catalogue/puzzleScenes';
import { put } from './models';
import { drawing, photo, type Picture } from './paint';
import { egg } from './runners/features';
import { shadowed } from './scenery';
import { box, cut, type Field, melt, place, plate, ring, rod, type Solid } from './solids';
import type { Material, Part } from './studio';

/** The six candies of the linking game. Each has an outline of its own, so colour is never the only clue. */

const SIDE = 192;

const sugar = (colour: string): Material => ({ colour, rough: 0.1, glow: 0.36 });

/** White icing: a thin shell of the body, wherever `pattern` is negative. */
function iced(body: Solid, colour: string, pattern: Field): Part[] {
  // The larger of two fields is their overlap. Taking 0.012 off the body's distance swells it by
  // that much, so the icing stands just proud of the sugar, and the reach grows by 0.02 to hold
  // it.
  const field: Field = (x, y, z) => Math.max(body.field(x, y, z) - 0.012, pattern(x, y, z));
  return [
    [body, sugar(colour)],
    [{ at: body.at, reach: body.reach + 0.02, field }, toy.white],
  ];
}

/** The distance to the nearest of some lines that lie `step` apart. */
const offLine = (value: number, step: number) => Math.abs(value - Math.round(value / step) * step);

function gumdrop(): Part[] {
  const body = cut(egg(0.8, 1.3, 0.8, [0, -0.55, 0]), place(box(3, 2, 3, 0.01), [0, -1.66, 0]), 0.25);
  const holder = { state: 5 };
  const grains = Array.from({ length: 22 }, (_, index): Part => {
    // Heights climb evenly from -0.5 to 0.62. Steps of 0.618 scatter the angles within 1.35
    // radians either side of the front, so no grain is placed on the back.
    const y = -0.5 + (1.12 * index) / 21;
    const angle = (((index * 0.618) % 1) - 0.5) * 2.7;
    let reach = 1;
    // Moves in or out by the distance to the body until that is close to zero, which puts the
    // grain on the skin at this height and angle.
    for (let step = 0; step < 20; step += 1) reach -= body.field(reach * Math.sin(angle), y, reach * Math.cos(angle));
    const grain = box(0.075, 0.075, 0.075, 0.02);
    return [
      place(grain, [reach * Math.sin(angle), y, reach * Math.cos(angle)], [90 * draw(holder), 90 * draw(holder), 0]),
      { colour: '#FFE6C4', glow: 0.4 },
    ];
  });
  return put([[body, sugar('#FF7A1C')], ...grains], [0, 0.04, 0], [10, 0, 0], 1.04);
}

function lemon(): Part[] {
  // The rod ends at 0.86, beyond the egg's 0.76, so melting the two together leaves a lemon's
  // nubs.
  const tips = rod([-0.86, 0, 0], [0.86, 0, 0], 0.12);
  const leaf = place(egg(0.25, 0.11, 0.06), [0.52, 0.42, 0.3], [0, 0, -42]);
  return put(
    [
      [melt(0.22, egg(0.76, 0.6, 0.56), tips), sugar('#FFD92E')],
      [leaf, sugar('#8FD43A')],
    ],
    [0, 0, 0],
    [0, 0, 36],
    1.04,
  );
}

function mint(): Part[] {
  // Diagonal stripes lie 0.5 apart and 0.11 wide. At x = y = 0.4 the diagonal distance is 0.566,
  // 0.066 from a line, so there is no icing.
  const pillow = melt(0.3, box(1.36, 1.36, 0.4, 0.2), egg(0.55, 0.55, 0.42));
  return put(
    iced(pillow, '#25CF7E', (x, y) => offLine(Math.SQRT1_2 * (x + y), 0.5) - 0.055),
    [0, 0, 0],
    [-6, 6, 6],
  );
}

function hoop(): Part[] {
  // Five stripes fit the full turn exactly, so the jump of atan2 from pi to -pi leaves no seam.
  // The radius turns the angle into a length along the ring.
  const stripes: Field = (x, y, z) =>
    0.8 * Math.hypot(x, y) * offLine(Math.atan2(y, x) + 1.1 * Math.hypot(x, y) + 0.3 * z, (2 * Math.PI) / 5) - 0.035;
  return put(iced(ring(0.54, 0.29), '#2F78F5', stripes), [0, 0, 0], [-10, 6, 0]);
}

function swirl(): Part[] {
  // The outline's radius runs from 0.64 to 0.9, and measuring the angle from the y axis points one
  // petal straight up.
  const petals = plate(
    (x, y) => 0.8 * (Math.hypot(x, y) - 0.77 - 0.13 * Math.cos(5 * Math.atan2(x, y))),
    0.95,
    0.4,
    0.18,
  );
  // One turn shifts the line by its own spacing of 0.27, so the rings join into one spiral. The
  // second term ends it at radius 0.56.
  const spiral: Field = (x, y) => {
    const radius = Math.hypot(x, y);
    return Math.max(0.9 * offLine(radius - (0.27 * Math.atan2(y, x)) / (2 * Math.PI), 0.27) - 0.04, radius - 0.56);
  };
  return put(iced(melt(0.2, petals, egg(0.55, 0.55, 0.36)), '#A25CFF', spiral), [0, -0.03, 0]);
}

/**
 * The keys become file names. The hoop has another name in code because ring is the imported
 * solid.
 */
const CANDIES = {
  grape: () => put(sweet(sugar('#F02C48')), [0, 0, 0], [6, 12, 45], 1.13),
  gumdrop,
  lemon,
  mint,
  ring: hoop,
  swirl,
};

export const candyPictures: readonly Picture[] = Object.entries(CANDIES).flatMap(([name, parts]) =>
  ['games', 'content/games'].map((folder) => ({
    path: `${folder}/pieces/candy-${name}.webp`,
    width: SIDE,
    quality: 92,
    draw: async () =>
      drawing(SIDE, SIDE, shadowed(await photo({ parts: parts(), width: SIDE, height: SIDE, eye: 20 }), 4)),
  })),
);
