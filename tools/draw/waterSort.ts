/*
 * Draws the glass that lies over a tube of liquid, and a background of shelves with glowing
 * bottles. The glass is a fixed string, made once when the module loads, while the scene is built
 * for the width and height it is given. One seeded state runs through the whole scene, first for
 * the bottles shelf by shelf and then for the bubbles, so the order of the draws is part of the
 * picture. Bottles are fragments with their own clip path and glow, placed by the point they stand
 * on.
 */
import { draw } from '@/games/seeded/generator';

import { drawing, type Picture } from './paint';
import { scenePictures } from './scenePictures';
import { glow, sparkles } from './scenery';

/** The glass over a tube's liquid: shade at the walls, two reflections and a lip. Its middle is clear. */
const tube = drawing(
  58,
  202,
  `<defs><clipPath id="glass"><path d="M14 0H44Q58 0 58 14V180A22 22 0 0 1 36 202H22A22 22 0 0 1 0 180V14Q0 0 14 0Z"/></clipPath>
  <linearGradient id="round"><stop stop-color="#0A0630" stop-opacity=".42"/><stop offset=".22" stop-color="#0A0630" stop-opacity="0"/><stop offset=".64" stop-color="#0A0630" stop-opacity="0"/><stop offset="1" stop-color="#0A0630" stop-opacity=".5"/></linearGradient>
  <linearGradient id="shine" x2="0" y2="1"><stop stop-color="#FFFFFF" stop-opacity=".62"/><stop offset=".6" stop-color="#FFFFFF" stop-opacity=".26"/><stop offset="1" stop-color="#FFFFFF" stop-opacity=".04"/></linearGradient>
  <linearGradient id="lip"><stop stop-color="#DDE6FF" stop-opacity=".5"/><stop offset=".25" stop-color="#FFFFFF" stop-opacity=".72"/><stop offset="1" stop-color="#B9A4FF" stop-opacity=".36"/></linearGradient>
  <linearGradient id="foot" x2="0" y2="1"><stop stop-color="#0A0630" stop-opacity="0"/><stop offset="1" stop-color="#0A0630" stop-opacity=".34"/></linearGradient></defs>
  <g clip-path="url(#glass)"><rect width="58" height="202" fill="url(#round)"/><rect y="180" width="58" height="22" fill="url(#foot)"/>
  <rect x="8" y="16" width="6" height="160" rx="3" fill="url(#shine)"/><rect x="48.5" y="22" width="2" height="140" rx="1" fill="url(#shine)" opacity=".55"/>
  <path d="M14 191Q29 200 44 191" fill="none" stroke="#FFFFFF" stroke-opacity=".34" stroke-width="2" stroke-linecap="round"/>
  <rect width="58" height="6" fill="url(#lip)"/></g>`,
);

const POTIONS = ['#F0455A', '#F2B73A', '#3DD68C', '#34A8E8', '#A26BFF', '#FF7AB6'];

/** Outlines in a box of 100 by 150 that stands on its lower edge. */
const FLASKS = [
  'M38 14H62V62A46 46 0 1 1 38 62Z',
  'M39 20H61V66L94 134Q100 150 84 150H16Q0 150 6 134L39 66Z',
  'M34 0H66V134A16 16 0 0 1 34 134Z',
  'M36 44H64V62Q88 66 88 88V136Q88 150 74 150H26Q12 150 12 136V88Q12 66 36 62Z',
];

/** An alchemist's shelves. The room dims this scene by 0.7, so it is drawn bright. */
function scene(width: number, height: number): string {
  // A bottle takes two draws, place and then size, and the bubbles go on from there. At a width of
  // 1080 there are 7 bottles on each of 2 shelves, so 28 draws come before the first bubble, and
  // another width gives other bubbles.
  const holder = { state: 11 };
  // A wide picture has its upper shelf lower down, at 0.34 of the height instead of 0.2, which
  // leaves room for the bottles above it. A square one counts as upright.
  const shelves = (width > height ? [0.34, 0.92] : [0.2, 0.93]).map((share, row) => {
    const y = share * height;
    const count = Math.round(width / 165);
    const flasks = Array.from({ length: count }, (_, index) => {
      // A bottle stays in the middle fifth of its slot, so the row looks uneven but keeps its
      // order. With 7 on 1080 a slot is 154 wide, and the first stands between 62 and 93.
      const x = ((index + 0.4 + 0.2 * draw(holder)) * width) / count;
      // Steps of 5 through 6 colours visit them all before one repeats: 0, 5, 4, 3, 2, 1. The
      // second shelf starts at 2, so bottles above each other differ.
      const colour = POTIONS[(index * 5 + row * 2) % POTIONS.length] ?? '';
      return flask(
        `${row}-${index}`,
        FLASKS[(index + row) % FLASKS.length] ?? '',
        x,
        y,
        1.15 + 0.45 * draw(holder),
        colour,
      );
    });
    // The board comes after the bottles and covers whatever glow falls below their feet. The shade
    // starts under the board and fades out over 90.
    return `${flasks.join('')}<rect y="${y + 30}" width="${width}" height="90" fill="url(#shade)"/><rect y="${y}" width="${width}" height="30" fill="#8A4A3A"/><rect y="${y}" width="${width}" height="8" fill="#E0A070"/>`;
  });
  const bubbles = Array.from({ length: 34 }, () => {
    // Squaring favours small bubbles: a draw of 0.5 gives a radius of 15.5, not 23.
    const [x, y, r] = [draw(holder) * width, draw(holder) * height, 8 + 30 * draw(holder) ** 2];
    return `<circle cx="${x}" cy="${y}" r="${r}" fill="#FFFFFF" fill-opacity=".08" stroke="#FFFFFF" stroke-opacity=".4" stroke-width="3"/><circle cx="${x - r * 0.35}" cy="${y - r * 0.35}" r="${r * 0.2}" fill="#FFFFFF" fill-opacity=".7"/>`;
  });
  // Wall and shelves are blurred, bubbles and sparkles stay sharp in front. In the second row of
  // the stone pattern both stones are cut by the tile's edge, and the halves join up with the next
  // tile as in a brick wall.
  return drawing(
    width,
    height,
    `<defs><linearGradient id="wall" x2="0" y2="1"><stop stop-color="#4A34E0"/><stop offset=".5" stop-color="#3560FF"/><stop offset="1" stop-color="#6A34E8"/></linearGradient>
    <linearGradient id="shade" x2="0" y2="1"><stop stop-color="#10083C" stop-opacity=".55"/><stop offset="1" stop-color="#10083C" stop-opacity="0"/></linearGradient>
    <pattern id="stones" width="240" height="200" patternUnits="userSpaceOnUse"><g fill="#FFFFFF" fill-opacity=".07"><rect x="5" y="5" width="230" height="90" rx="16"/><rect x="-115" y="105" width="230" height="90" rx="16"/><rect x="125" y="105" width="230" height="90" rx="16"/></g></pattern>
    <filter id="haze"><feGaussianBlur stdDeviation="4"/></filter></defs>
    <rect width="${width}" height="${height}" fill="url(#wall)"/>${glow('heart', width / 2, height * 0.54, 820, 820, '#2F8BFF', 0.9)}
    <g filter="url(#haze)"><rect width="${width}" height="${height}" fill="url(#stones)"/>${shelves.join('')}</g>${bubbles.join('')}${sparkles(width, height, 40, 3)}`,
  );
}

/**
 * `x` and `shelf` are the middle of the bottle's foot, and `id` must be unique in the drawing,
 * since the clip path and the glow are found by it.
 */
function flask(id: string, outline: string, x: number, shelf: number, scale: number, colour: string): string {
  // The glow is outside the scaled group, so it multiplies by the scale itself. The group moves
  // point 50, 150 of the outline onto the shelf: at a scale of 1.2 that is 60 to the left and 180
  // up. The liquid is a plain rectangle from 88 down, cut to the shape of the glass.
  return `${glow(`glow${id}`, x, shelf - 50 * scale, 120 * scale, 120 * scale, colour, 0.6)}
  <g transform="translate(${x - 50 * scale} ${shelf - 150 * scale}) scale(${scale})"><clipPath id="in${id}"><path d="${outline}"/></clipPath>
  <path d="${outline}" fill="#FFFFFF" fill-opacity=".2"/><g clip-path="url(#in${id})"><rect y="88" width="100" height="70" fill="${colour}"/><rect y="88" width="100" height="6" fill="#FFFFFF" fill-opacity=".5"/></g>
  <path d="${outline}" fill="none" stroke="#FFFFFF" stroke-opacity=".7" stroke-width="3.5" stroke-linejoin="round"/></g>`;
}

/**
 * The width of 174 is three times the 58 units of the drawing.
 */
export const waterSortPictures: readonly Picture[] = [
  { path: 'content/games/pieces/water-tube.webp', width: 174, draw: () => tube, quality: 92 },
  ...scenePictures('water-sort-scene-v2', scene, { wide: true }),
];
