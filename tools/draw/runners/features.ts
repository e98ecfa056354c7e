/*
 * Makes the body parts that the costumes share. A solid is a field that is negative inside and
 * zero on the surface, with a centre and a reach around it; a part adds a material. Small eggs,
 * rods and rings are melted or intersected into faces, hands and shoes, all in the space of their
 * own joint. Mood picks the eyes, brows and mouth, and wind bends the streamers.
 */
import { put } from '../models';
import { ball, card, melt, place, plate, ring, rod, type Outline, type Point, type Solid } from '../solids';
import type { Material, Part } from '../studio';
import type { Mood, Pose } from './figure';

/** What the runners' costumes have in common. */

const INK: Material = { colour: '#1E1020', rough: 0.25 };
const WHITE: Material = { colour: '#FFFFFF', rough: 0.4, glow: 0.35 };

/**
 * `make` has to multiply its x offsets and sideways turns by `side`; whatever it leaves out lands
 * in the same place twice.
 */
export const mirrored = (make: (side: number) => readonly Part[]): Part[] => [...make(-1), ...make(1)];

export function egg(width: number, height: number, depth: number, at: Point = [0, 0, 0]): Solid {
  const least = Math.min(width, height, depth);
  // Scaling by the least radius keeps the value from ever exceeding the true distance to the
  // surface. Sizes are radii and must be above zero.
  const field = (x: number, y: number, z: number) =>
    (Math.sqrt((x / width) ** 2 + (y / height) ** 2 + (z / depth) ** 2) - 1) * least;
  return place({ at: [0, 0, 0], reach: Math.max(width, height, depth), field }, at);
}

/** A limb's length from `from` to `to` below its joint. */
export const bone = (from: number, to: number, radius: number, radiusAtEnd = radius): Solid =>
  rod([0, -from, 0], [0, -to, 0], radius, radiusAtEnd);

/** A ring around the upright axis. */
export const band = (y: number, radius: number, thickness: number): Solid =>
  place(ring(radius, thickness), [0, y, 0], [90, 0, 0]);

export const fist = (look: Material): Part => [
  melt(0.03, egg(0.078, 0.088, 0.085, [0, -0.27, 0]), rod([0, -0.23, 0.04], [0, -0.27, 0.085], 0.03)),
  look,
];

export const shoe = (upper: Material, sole: Material): Part[] => [
  [melt(0.08, egg(0.095, 0.085, 0.1, [0, 0, 0]), egg(0.098, 0.062, 0.12, [0, -0.03, 0.11])), upper],
  [place(plate(card(0.2, 0.345, 0.095), 0.2, 0.055, 0.022), [0, -0.078, 0.062], [90, 0, 0]), sole],
];

/** A head of radius 0.31 without its hair. */
export function face(skin: Material, mood: Mood): Part[] {
  const skull = melt(
    0.05,
    ball(0.31),
    egg(0.285, 0.21, 0.26, [0, -0.09, 0.035]),
    egg(0.046, 0.034, 0.04, [0, -0.06, 0.315]),
    egg(0.04, 0.062, 0.05, [-0.315, -0.04, 0]),
    egg(0.04, 0.062, 0.05, [0.315, -0.04, 0]),
  );
  const open = (side: number): Part[] => [
    [egg(0.066, 0.082, 0.03, [0, 0, 0.292]), WHITE],
    [egg(0.05, 0.066, 0.026, [-side * 0.012, 0, 0.306]), INK],
    [place(ball(0.014), [-side * 0.012 - 0.014, 0.026, 0.327]), { ...WHITE, glow: 2 }],
  ];
  // Two strokes that meet at the inner corner, as in an eye squeezed shut. Here `mirrored`
  // supplies up and down, not left and right.
  const shut = (side: number): Part[] =>
    mirrored((up) => [[rod([-side * 0.04, 0, 0.31], [side * 0.045, up * 0.036, 0.306], 0.014), INK]]);
  // Tilts the brow: hurt raises its inner end to 0.138 and drops the outer to 0.092, while keen
  // sets the inner end lower.
  const slant = { happy: -0.008, keen: 0.006, hurt: -0.02 }[mood];
  const eye = (side: number): Part[] => [
    ...(mood === 'hurt' ? shut(side) : open(side)),
    [rod([-side * 0.04, 0.118 - slant, 0.288], [side * 0.05, 0.112 + slant, 0.286], 0.015, 0.011), INK],
  ];
  // The mouth is painted on: a thin shell of the skull, as far as it lies inside an outline.
  const painted = (height: number, outline: Outline): Solid => ({
    at: [0, -0.15, 0.26],
    reach: 0.2,
    // The largest of the three values is an intersection: close to the skull, inside the outline,
    // and in front of z = 0.15, so the back of the head stays bare.
    field: (x, y, z) => Math.max(skull.field(x, y, z) - height, outline(x, y), 0.15 - z),
  });
  const lip = (x: number) => -0.132 + 2.4 * x * x;
  // Below the curve of the lip and inside a circle. The teeth are a strip of it, 0.028 deep, on a
  // thicker shell so that they cover the mouth.
  const smile: Outline = (x, y) => 0.8 * Math.max(y - lip(x), Math.hypot(x, y + 0.098) - 0.105);
  const teeth: Outline = (x, y) => Math.max(smile(x, y) + 0.005, 0.8 * (lip(x) - 0.028 - y));
  const gasp: Outline = (x, y) => Math.hypot(x, y + 0.165) - 0.045;
  return [
    [skull, skin],
    ...mirrored((side) => put(eye(side), [0, 0.015, 0], [0, side * 25, 0])),
    [painted(0.003, mood === 'hurt' ? gasp : smile), { colour: '#6E1428', rough: 0.6 }],
    ...(mood === 'hurt' ? [] : [[painted(0.005, teeth), WHITE] as const]),
  ];
}

/** Hair or cloth that streams back from `root`, with a wave that runs along it. One radius for each knot. */
export function streamer(root: Point, link: number, radii: readonly number[], [lift, wave]: Pose['wind']): Solid {
  let from = root;
  const links = radii.slice(1).map((radius, index) => {
    // Zero hangs straight down and 90 streams straight back. Both waves close after one whole turn
    // of `wave`, so a looped run has no jump.
    const angle = ((lift + 20 * Math.sin(4 * Math.PI * wave - 1.1 * index)) * Math.PI) / 180;
    const sway = 0.55 * Math.sin(2 * Math.PI * wave - 0.7 * index);
    const to: Point = [from[0] + link * sway, from[1] - link * Math.cos(angle), from[2] - link * Math.sin(angle)];
    const piece = rod(from, to, radii[index] ?? radius, radius);
    from = to;
    return piece;
  });
  return melt(0.02, ...links);
}
