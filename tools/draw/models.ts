/*
 * Builds the models as lists of parts, each a solid with its material, for other files to render.
 * Flat signs start as SVG on a field of 100 × 100, become outlines and are then raised into
 * plates. Solids are joined, cut out of one another and placed in model space, where a larger z is
 * nearer to the viewer. Whole models can be moved by one helper, which is how the open wallet
 * reuses the coin.
 */
import { castMark } from './mark';
import {
  ball,
  box,
  card,
  cut,
  disc,
  lathe,
  melt,
  outlineOf,
  place,
  plate,
  ring,
  rod,
  type Outline,
  type Point,
} from './solids';
import type { Material, Part } from './studio';

/** The 3D models in the pictures, each about one unit high, centred and facing the viewer. */
export const materials = {
  gold: { colour: '#F2AC33', metal: 0.8, rough: 0.32 },
  paleGold: { colour: '#FBD27A', metal: 0.55, rough: 0.35 },
  violet: { colour: '#8350F2', rough: 0.3 },
  deep: { colour: '#4A2BB0', rough: 0.35 },
  night: { colour: '#21155E', rough: 0.4 },
  lilac: { colour: '#C9B8FF', rough: 0.35 },
  cream: { colour: '#FFF1C2', rough: 0.4 },
  rose: { colour: '#FF86B4', rough: 0.3 },
} as const satisfies Record<string, Material>;
const { gold, paleGold, violet, deep, night, lilac, cream, rose } = materials;

/** Moves, rotates and scales all parts of a model. */
export const put = (parts: readonly Part[], at: Point, turn: Point = [0, 0, 0], scale = 1): Part[] =>
  parts.map(([solid, look]) => [place(solid, at, turn, scale), look]);

const stroke = (path: string, width: number) =>
  `<path d="${path}" fill="none" stroke="#000" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
const letter = (text: string) =>
  `<text x="50" y="86" text-anchor="middle" font-weight="900" font-size="100">${text}</text>`;
/**
 * A hundred drawing units become one unit of the model, so a sign fills a unit square before it is
 * scaled.
 */
const sign = (drawing: string): Outline => outlineOf(drawing, 100, 100, 100);
const both = (make: (side: 1 | -1) => Part): Part[] => [make(-1), make(1)];

export const naira = stroke('M32 80V20L68 80V20M14 41H86M14 59H86', 11);
/**
 * The replacement fills the star and relies on the exact text that stroke writes. If that
 * attribute changes there, only the star's outline remains.
 */
export const starSign = stroke('M50 18L59 40L83 42L65 57L71 80L50 67L29 80L35 57L17 42L41 40Z', 8).replace(
  'fill="none"',
  'fill="#000"',
);
const tick = stroke('M26 52L43 69L75 33', 15);

export function coin(drawing: string): Part[] {
  // The smaller disc sits forward and hollows out just the front, leaving a rim of 0.5 - 0.395 =
  // 0.105 around the sign.
  return [
    [cut(disc(0.5, 0.15, 0.045), place(disc(0.395, 0.1, 0.03), [0, 0, 0.095])), gold],
    [place(plate(sign(drawing), 0.7, 0.16, 0.022), [0, 0, 0.02], [0, 0, 0], 0.62), paleGold],
  ];
}

export function controller(): Part[] {
  const grip = (side: 1 | -1) => rod([side * 0.46, 0.04, 0], [side * 0.62, -0.37, 0.04], 0.2, 0.15);
  // Offsets count from (0.42, 0.08), the mirror image of the cross on the left, so the four
  // buttons form a diamond around that point.
  const button = (x: number, y: number, look: Material): Part => [
    place(disc(0.052, 0.09, 0.03), [0.42 + x, 0.08 + y, 0.215]),
    look,
  ];
  return [
    [melt(0.24, box(1.02, 0.46, 0.3, 0.14), grip(-1), grip(1)), violet],
    ...both((side) => [place(box(0.32, 0.17, 0.22, 0.08), [side * 0.4, 0.24, -0.06], [0, 0, side * -7]), lilac]),
    [place(melt(0.02, box(0.26, 0.085, 0.09, 0.03), box(0.085, 0.26, 0.09, 0.03)), [-0.42, 0.08, 0.205]), cream],
    ...both((side) => [place(disc(0.125, 0.08, 0.03), [side * 0.17, -0.12, 0.15]), night]),
    ...both((side) => [
      place(cut(disc(0.09, 0.14, 0.045), place(ball(0.16), [0, 0, 0.2]), 0.03), [side * 0.17, -0.12, 0.22]),
      lilac,
    ]),
    button(0, 0.1, gold),
    button(0, -0.1, lilac),
    button(-0.1, 0, cream),
    button(0.1, 0, rose),
    [place(box(0.16, 0.05, 0.06, 0.025), [0, 0.1, 0.15]), { ...cream, glow: 0.5 }],
  ];
}

export function trophy(): Part[] {
  // The profile is drawn around x = 100 at 240 units to one, and the lathe turns it about that
  // axis. The cup's edge at x = 154 gives a radius of 54 / 240 = 0.225, and its top at y = 16 a
  // height of 0.433, which is where the rounded lip is placed.
  const profile = (drawing: string) => outlineOf(drawing, 200, 240, 240);
  const cup =
    '<path d="M46 16H154C154 84 138 122 110 134V166C112 180 136 180 140 196V218H60V196C64 180 88 180 90 166V134C62 122 46 84 46 16Z"/>';
  // The bowl starts above the cup's top, so the cut leaves it open. It is 12 units narrower on
  // each side, which makes walls of 0.05, and it ends at 118, above the stem.
  const bowl = '<path d="M58 -20H142V20C142 78 128 108 100 118C72 108 58 78 58 20Z"/>';
  const shining = { ...gold, glow: 0.16 };
  return [
    [
      melt(
        0.05,
        cut(lathe(profile(cup), 0.65), lathe(profile(bowl), 0.8), 0.03),
        place(
          lathe((r, y) => Math.hypot(r - 0.225, y) - 0.022, 0.3),
          [0, 0.43, 0],
        ),
      ),
      shining,
    ],
    ...both((side) => [place(ring(0.125, 0.026), [side * 0.235, 0.25, 0]), shining]),
    [place(plate(sign(starSign), 0.6, 0.12, 0.03), [0, 0.21, 0.215], [13, 0, 0], 0.27), { ...cream, glow: 0.35 }],
    [place(box(0.46, 0.11, 0.46, 0.03), [0, -0.46, 0]), night],
  ];
}

export function podium(): Part[] {
  // Each box is raised by half its height, so all three stand on y = 0: the middle one is centred
  // at 0.42 and has its digit at 0.62. Steps 0.58 wide at a distance of 0.57 overlap slightly and
  // leave no gap.
  const step = (x: number, height: number, digit: string, look: Material): Part[] => [
    [place(box(0.58, height, 0.56, 0.06), [x, height / 2, 0]), look],
    [place(plate(sign(letter(digit)), 0.7, 0.14, 0.03), [x, height - 0.22, 0.27], [0, 0, 0], 0.3), gold],
  ];
  return [...step(-0.57, 0.56, '2', deep), ...step(0, 0.84, '1', violet), ...step(0.57, 0.42, '3', deep)];
}

export function wallet(): Part[] {
  // The cutter is wider than the wallet but starts at z = 0.05, so it makes a groove across the
  // front and does not cut through the back.
  return [
    [place(plate(card(0.86, 0.5, 0.06), 0.55, 0.03, 0.012), [0.02, 0.2, -0.02], [0, 0, 4]), cream],
    [place(plate(card(0.86, 0.5, 0.06), 0.55, 0.03, 0.012), [-0.02, 0.15, 0.03], [0, 0, -2]), gold],
    [cut(box(1.08, 0.74, 0.3, 0.1), place(box(2, 0.022, 1, 0.01), [0, 0.235, 0.55]), 0.03), violet],
    [place(box(0.42, 0.24, 0.16, 0.07), [0.4, -0.03, 0.13]), deep],
    [place(disc(0.062, 0.09, 0.03), [0.3, -0.03, 0.2]), gold],
  ];
}

/** The wallet with its mouth to the viewer and coins in it. */
export function openWallet(): Part[] {
  const money = coin(naira);
  // The layers go from back to front. The pocket's top at y = 0.11 is above the lower edge of the
  // coins, about 0.07 for the first, so they seem to stick out of it.
  return [
    [place(plate(card(1.22, 0.9, 0.16), 0.8, 0.13, 0.05), [0, 0.12, -0.22], [-8, 0, 0]), deep],
    [place(plate(card(1.06, 0.74, 0.1), 0.7, 0.05, 0.02), [0, 0.12, -0.14], [-8, 0, 0]), night],
    ...put(money, [-0.3, 0.3, -0.02], [-6, 10, 14], 0.46),
    ...put(money, [0.3, 0.27, -0.03], [-6, -12, -10], 0.44),
    ...put(money, [0.01, 0.38, 0.05], [-6, 0, -4], 0.52),
    [
      melt(0.1, place(box(1.28, 0.62, 0.24, 0.11), [0, -0.2, 0.14]), place(box(1.2, 0.2, 0.5, 0.09), [0, -0.42, 0])),
      violet,
    ],
    [place(box(0.3, 0.3, 0.1, 0.05), [0, -0.03, 0.27]), deep],
    [place(disc(0.075, 0.1, 0.03), [0, -0.08, 0.32]), gold],
  ];
}

export function bankCard(): Part[] {
  const line = (x: number, y: number, width: number): Part => [
    place(box(width, 0.042, 0.03, 0.014), [x, y, 0.03]),
    cream,
  ];
  // The short lines and the long one share a left edge: -0.38 - 0.075 and -0.3 - 0.155 are both
  // -0.455.
  return [
    [plate(card(1.1, 0.7, 0.09), 0.7, 0.055, 0.02), { colour: '#4A27BE', rough: 0.25 }],
    [place(plate(card(0.2, 0.15, 0.035), 0.15, 0.05, 0.015), [-0.36, 0.07, 0.02]), gold],
    [place(castMark(0.16), [0.35, 0.2, 0.02], [0, 0, 0], 0.26), gold],
    ...[-0.38, -0.17, 0.04].map((x) => line(x, -0.12, 0.15)),
    line(-0.3, -0.23, 0.31),
  ];
}

export function shield(): Part[] {
  // The drawing shrinks around its middle, (50, 50), so the smaller violet shield stays centred
  // and the gold one shows as a rim around it.
  const drawing = (inset: number) =>
    `<path transform="translate(50 50) scale(${1 - inset}) translate(-50 -50)" d="M50 8L86 20V48C86 70 70 85 50 94C30 85 14 70 14 48V20Z" stroke="#000" stroke-width="8" stroke-linejoin="round"/>`;
  return [
    [plate(sign(drawing(0)), 0.7, 0.17, 0.055), gold],
    [place(plate(sign(drawing(0.24)), 0.7, 0.14, 0.03), [0, 0, 0.035]), violet],
    [place(plate(sign(tick), 0.7, 0.14, 0.03), [0, 0.01, 0.07], [0, 0, 0], 0.72), cream],
  ];
}

export function padlock(): Part[] {
  // The legs end at y = 0 and the ring's lower arc stays below 0.07, both hidden in the body,
  // whose top is at 0.1. What shows is a plain arch.
  return [
    [
      place(
        melt(
          0,
          ring(0.19, 0.055),
          rod([-0.19, 0, 0], [-0.19, -0.2, 0], 0.055),
          rod([0.19, 0, 0], [0.19, -0.2, 0], 0.055),
        ),
        [0, 0.2, 0],
      ),
      lilac,
    ],
    [place(box(0.66, 0.52, 0.26, 0.1), [0, -0.16, 0]), gold],
    [
      place(melt(0.02, disc(0.06, 0.06, 0.02), place(box(0.05, 0.16, 0.06, 0.02), [0, -0.08, 0])), [0, -0.12, 0.12]),
      night,
    ],
  ];
}
