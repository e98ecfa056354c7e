/*
 * Draws the square pictures of the swapping game: the gems, the slot and the rainbow piece as
 * plain SVG, the bomb and the rocket as rendered bodies with SVG light over them. One table of
 * stones feeds both the gems and the wedges of the rainbow piece. A single helper fixes path, size
 * and quality, and puts off the drawing until draw is called. Outlines run clockwise on the
 * screen, and the shading of the facets relies on that.
 */
import { lighten } from '@/kit/theme/lighten';

import { toy } from './catalogue/props';
import { materials, put } from './models';
import { drawing, photo, type Picture } from './paint';
import { glint, glow, shadowed } from './scenery';
import { ball, box, outlineOf, place, plate, ring, rod } from './solids';
import type { Part } from './studio';

/** The pieces of the swapping game. The studio has no glass, so the stones are drawn facet by facet, under its lamp. */

type Corner = readonly [x: number, y: number];

const SIDE = 192;
const MIDDLE = SIDE / 2;
/** The direction of the lamp, in radians, with y downward. */
const LAMP = Math.atan2(-0.86, -0.5);
/** The flat top, as a share of the outline. */
const TABLE = 0.56;

const regular = (sides: number, radius: number, turn = 0): Corner[] =>
  Array.from({ length: sides }, (_, index) => {
    // The first corner is at the top and the rest follow clockwise, as y points down: six sides of
    // radius 85 begin (0, -85), (73.6, -42.5). The turn counts in steps from corner to corner, not
    // in radians.
    const angle = (2 * Math.PI * (index + turn)) / sides;
    return [radius * Math.sin(angle), -radius * Math.cos(angle)];
  });

/** The right half of an outline from the top down, as x and y in turn; the left half mirrors it. */
function symmetric(...numbers: number[]): Corner[] {
  const right = numbers.flatMap((x, index): Corner[] => (index % 2 === 0 ? [[x, numbers[index + 1] ?? 0]] : []));
  // The mirrored half is reversed, so the outline runs on from the bottom back up to the top.
  // Points on the axis are not doubled: topaz has six points on the right, two of them at x = 0,
  // and so ten corners.
  return [...right, ...right.flatMap(([x, y]): Corner[] => (x === 0 ? [] : [[-x, y]])).reverse()];
}

/** In the colours of the theme's six gems, each with a cut of its own. */
const STONES = {
  sapphire: { colour: '#F0304C', cut: symmetric(48, -72, 72, -48, 72, 48, 48, 72) },
  amethyst: { colour: '#FFBE2E', cut: symmetric(0, -88, 40, -46, 76, 0, 40, 46, 0, 88) },
  tourmaline: { colour: '#22CC7C', cut: regular(6, 85) },
  aqua: { colour: '#22A2F0', cut: symmetric(0, -88, 42, -38, 68, 14, 62, 54, 28, 80) },
  emerald: { colour: '#9A58FF', cut: symmetric(14, -76, 84, 50, 70, 72) },
  topaz: { colour: '#FF6CB0', cut: symmetric(0, -46, 26, -72, 60, -70, 82, -38, 74, 6, 0, 80) },
};

function stone(colour: string, cut: readonly Corner[]): string {
  const centre = cut.reduce((sum, [, y]) => sum + y, 0) / cut.length;
  // Shrinks a corner towards (0, centre) and lifts it by 3: (48, -72) of sapphire, whose centre is
  // 0, becomes (26.88, -43.32).
  const inner = ([x, y]: Corner): Corner => [x * TABLE, centre + (y - centre) * TABLE - 3];
  const facet = (corners: readonly Corner[], light: number) => {
    // The stroke in the fill's own colour covers the hairline gaps between neighbouring facets.
    const fill = lighten(colour, light);
    return `<polygon points="${corners.join(' ')}" fill="${fill}" stroke="${fill}" stroke-width=".6"/>`;
  };
  const facets = cut.map((from, index) => {
    const to = cut[(index + 1) % cut.length] ?? from;
    // The cosine between the edge's outward normal and the lamp. A level top edge gives about 0.86
    // and so a light of 0.43, a level bottom edge -0.86 and -0.31. Corners in anticlockwise order
    // would swap light and shade.
    const facing = Math.cos(Math.atan2(from[0] - to[0], to[1] - from[1]) - LAMP);
    const light = facing * (facing > 0 ? 0.5 : 0.36);
    const half: Corner = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
    // Three triangles, split at the middle of the edge, fill the band between the edge and the
    // flat top without overlapping.
    return (
      facet([from, half, inner(from)], light + 0.1) +
      facet([half, inner(to), inner(from)], light - 0.06) +
      facet([half, to, inner(to)], light + 0.03)
    );
  });
  const [outline, table] = [cut.join(' '), cut.map(inner).join(' ')];
  // The glint sits on the corner of the flat top that lies furthest to the upper left, with height
  // weighing more than x.
  const [shineX, shineY] = inner(cut.reduce((a, b) => (b[0] + 1.3 * b[1] < a[0] + 1.3 * a[1] ? b : a)));
  return `<defs><linearGradient id="table" x2=".7" y2="1"><stop stop-color="${lighten(colour, -0.08)}"/><stop offset=".5" stop-color="${colour}"/><stop offset="1" stop-color="${lighten(colour, 0.5)}"/></linearGradient>
  <clipPath id="top"><polygon points="${table}"/></clipPath></defs><g transform="translate(${MIDDLE} ${MIDDLE - 2})" stroke-linejoin="round">
  <polygon points="${outline}" stroke="${lighten(colour, -0.5)}" stroke-width="7"/>${facets.join('')}
  <polygon points="${outline}" fill="none" stroke="#FFFFFF" stroke-opacity=".3" stroke-width="1.6"/>
  <polygon points="${table}" fill="url(#table)" stroke="#FFFFFF" stroke-opacity=".6" stroke-width="2"/>
  <path clip-path="url(#top)" d="M-70 44L44-70H18L-70 18ZM-70 62L62-70H54L-70 54Z" fill="#FFFFFF" fill-opacity=".26"/>${glint(shineX, shineY, 21, '#FFFFFF')}</g>`;
}

const shot = (parts: readonly Part[]) => photo({ parts, width: SIDE, height: SIDE, eye: 20 });

/** The bomb and the rocket lie over a stone, and leave enough of it free to tell its colour. */
async function bomb(): Promise<string> {
  const parts: Part[] = [
    [ball(0.44), { colour: '#2A2248', rough: 0.14 }],
    [ring(0.45, 0.055), { ...materials.gold, glow: 0.3 }],
    [place(box(0.24, 0.2, 0.24, 0.05), [0, 0.5, 0.05]), materials.paleGold],
    [rod([0, 0.55, 0.05], [-0.05, 0.8, 0.05], 0.04), materials.cream],
  ];
  // The turn brings the end of the fuse to about (0.45, 0.62), which is pixel (140, 36) in a frame
  // two units wide. The spark below is placed there by hand, so it must move along with the fuse
  // or the turn.
  const body = await shot(put(parts, [0, -0.04, 0], [0, 0, -38]));
  return `${shadowed(body, 4)}${glow('spark', 140, 36, 36, 36, '#FFB020', 1)}${glint(140, 36, 28, '#FFF6C8')}`;
}

async function rocket(): Promise<string> {
  const arrows =
    '<path d="M4 50L25 31V43H75V31L96 50L75 69V57H25V69Z" stroke="#000" stroke-width="4" stroke-linejoin="round"/>';
  // Fifty drawing units make one unit of the model, so the arrows' field is two units wide. Adding
  // 0.06 to the outline's value further down pulls its edge inwards, which leaves a gold rim
  // around the white.
  const outline = outlineOf(arrows, 100, 100, 50);
  return shadowed(
    await shot([
      [plate(outline, 1.1, 0.2, 0.07), { ...materials.gold, colour: '#D98A14' }],
      [
        place(
          plate((x, y) => outline(x, y) + 0.06, 1.1, 0.2, 0.05),
          [0, 0, 0.05],
        ),
        { ...toy.white, glow: 0.6 },
      ],
    ]),
    4,
  );
}

function rainbow(): string {
  const rim = regular(12, 76);
  const colours = Object.values(STONES).map(({ colour }) => colour);
  const wedges = rim.map((from, index) => {
    // Two neighbouring wedges share a colour, the first lighter: 0 and 1 take the first stone, 10
    // and 11 the sixth. The order of the stones is thus the order around the wheel.
    const fill = lighten(colours[index >> 1] ?? '', index % 2 === 0 ? 0.2 : -0.04);
    return `<polygon points="0,0 ${from.join()} ${rim[(index + 1) % rim.length]?.join()}" fill="${fill}"/>`;
  });
  return `${glow('halo', MIDDLE, MIDDLE, 104, 104, '#FFFFFF', 1)}<g transform="translate(${MIDDLE} ${MIDDLE})">${wedges.join('')}
  <polygon points="${rim.join(' ')}" fill="none" stroke="#FFF1C2" stroke-width="6" stroke-linejoin="round"/><polygon points="${regular(12, 46).join(' ')}" fill="#FFFFFF" fill-opacity=".25" stroke="#FFFFFF" stroke-opacity=".7" stroke-width="2"/>
  ${glow('core', 0, 0, 52, 52, '#FFFFFF', 1)}${glint(0, 0, 56, '#FFFFFF')}</g>${glint(160, 34, 20, '#FFFFFF')}`;
}

const slot = () =>
  `<defs><linearGradient id="well" x2="0" y2="1"><stop stop-color="#0C0628" stop-opacity=".82"/><stop offset=".3" stop-color="#1E1454" stop-opacity=".78"/><stop offset="1" stop-color="#34247C" stop-opacity=".78"/></linearGradient>
  <linearGradient id="lip" x2="0" y2="1"><stop stop-color="#B4AAE8" stop-opacity=".08"/><stop offset="1" stop-color="#B4AAE8" stop-opacity=".34"/></linearGradient></defs>
  <rect x="2" y="2" width="188" height="188" rx="48" fill="url(#well)" stroke="url(#lip)" stroke-width="4"/>`;

const piece = (name: string, inner: () => string | Promise<string>): Picture => ({
  path: `content/games/pieces/vuriv-izure-${name}.webp`,
  width: SIDE,
  quality: 92,
  draw: async () => drawing(SIDE, SIDE, await inner()),
});

export const jewelPictures: readonly Picture[] = [
  ...Object.entries(STONES).map(([name, { colour, cut }]) =>
    piece(`gem-${name}`, () => shadowed(stone(colour, cut), 4)),
  ),
  piece('gem-bomb', bomb),
  piece('gem-line', rocket),
  piece('gem-rainbow', rainbow),
  piece('tile-slot', slot),
];
