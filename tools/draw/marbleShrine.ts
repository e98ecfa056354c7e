/*
 * Lists the pictures of the marble game: the poses of a frog drawn elsewhere, and a night scene
 * composed here. The scene is built from back to front: flagstones, coloured glows, two layers of
 * fronds, a dusk that darkens top and bottom, and sparkles. Flagstones and fronds take their
 * variation from one shared dice.
 */
import { FROG_SIDE, frogPicture } from './frog';
import { drawing, type Picture } from './paint';
import { blend, blurred, dice, type Dice, frond, times, wash } from './runners/landscape';
import { glow, sparkles } from './scenery';

const [WIDTH, HEIGHT] = [1080, 2160];

/** Rings of mossy flagstones around the middle, darker the further out they lie. */
function flagstones(roll: Dice): string {
  // Nine rings reach a radius of 1346, beyond the furthest corner of the picture, which is about
  // 1234 from the middle.
  return times(9, (row) => {
    const [inner, outer] = [row * 150 + 4, (row + 1) * 150 - 4];
    const count = 6 + row * 5;
    // A random part of one stone's width turns the whole ring, so that the joints of neighbouring
    // rings do not line up.
    const shift = roll(0, 1);
    return times(count, (index) => {
      const [from, to] = [index + shift, index + 1 + shift].map((at) => (at / count) * 2 * Math.PI);
      const point = (radius: number, angle = 0) =>
        `${(540 + radius * Math.cos(angle)).toFixed(1)} ${(1110 + radius * Math.sin(angle)).toFixed(1)}`;
      const stone = blend(blend('#0E4A40', '#17604C', roll(0, 1)), '#041C1E', Math.min(0.8, 0.3 + row * 0.055));
      // The path follows the inner arc forwards and the outer arc back. Both use the small arc,
      // which is right because a stone spans at most 60 degrees. The joints darken quickly
      // outwards: 0.12 in the first ring, 0.76 in the fifth, 0.9 from the sixth on.
      return `<path d="M${point(inner, from)}A${inner} ${inner} 0 0 1 ${point(inner, to)}L${point(outer, to)}A${outer} ${outer} 0 0 0 ${point(outer, from)}Z" fill="${stone}" stroke="#031617" stroke-opacity="${Math.min(0.9, 0.12 + row * row * 0.04)}" stroke-width="7" stroke-linejoin="round"/>`;
    });
  });
}

/** Fronds that reach in from the four corners. */
function fronds(roll: Dice, length: number, dark: string, light: string): string {
  // Each entry holds x, y and a heading in degrees. The starting points lie 60 outside the
  // picture, which hides where the stems begin.
  const corners = [
    [-60, 150, 0],
    [WIDTH + 60, 200, 165],
    [-60, HEIGHT - 60, -50],
    [WIDTH + 60, HEIGHT - 40, -135],
  ] as const;
  return corners
    .map(([x, y, heading]) =>
      times(6, (index) =>
        frond(
          x,
          y + roll(-150, 150),
          length * roll(0.75, 1.1),
          heading + (index - 2.5) * 22 + roll(-6, 6),
          blend(dark, light, roll(0, 1)),
        ),
      ),
    )
    .join('');
}

/** A round court in the jungle at night, seen from above; calm where the spiral lies. */
function shrine(): string {
  // Flagstones, dark fronds and light fronds draw from this dice in turn, so an added or dropped
  // roll changes everything that comes after it.
  const roll = dice(29);
  return drawing(
    WIDTH,
    HEIGHT,
    `<rect width="${WIDTH}" height="${HEIGHT}" fill="#06282A"/>${blurred('court', 2.5, flagstones(roll))}
    ${glow('heart', 540, 1110, 860, 860, '#16D9A3', 0.16)}${glow('moon', 60, 420, 700, 700, '#6A35DE', 0.3)}${glow('torch', 1060, 1800, 520, 520, '#EAA329', 0.2)}
    ${blurred('under', 9, fronds(roll, 560, '#020F12', '#052620'))}${blurred('over', 2, fronds(roll, 440, '#073D2C', '#14794A'))}
    ${wash('dusk', [0, '#05081F', 0.72], [560, '#05081F', 0], [1640, '#05081F', 0], [HEIGHT, '#05081F', 0.62])}
    <g opacity=".6">${sparkles(WIDTH, HEIGHT, 40, 6)}</g>`,
  );
}

const POSES = ['idle', 'aim', 'cheer', 'oops'] as const;

export const marblePictures: readonly Picture[] = [
  ...POSES.map((pose) => ({
    path: `content/games/characters/deza-${pose}.webp`,
    width: FROG_SIDE,
    draw: () => frogPicture(pose),
    quality: 88,
  })),
  { path: 'content/games/backgrounds/marble-scene.webp', width: WIDTH, draw: shrine, quality: 84 },
  { path: 'games/backgrounds/marble-scene-lo.webp', width: WIDTH / 2, draw: shrine, quality: 76 },
];
