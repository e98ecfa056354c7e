/*
 * Renders the coloured blocks of a falling-block game and a night city for its background. One
 * function turns an index into 3D parts, which are photographed alone for the tiles or joined into
 * whole pieces for the scene. Colours and file names come from the game's own table, and the
 * shapes of the pieces from its engine, so the pictures follow the game. The scene waits for the
 * photos of its pieces, then lays them blurred over three rows of seeded towers.
 */
import { draw } from '@/games/seeded/generator';
import { BLOCKS } from '@/games/vidur-uzazo/blocks';
import { pieceCells } from '@/games/vidur-uzazo/engine';
import { lighten } from '@/kit/theme/lighten';

import { put } from './models';
import { drawing, photo, type Picture } from './paint';
import { scenePictures } from './scenePictures';
import { glow, sparkles } from './scenery';
import { box, outlineOf, place, plate, type Point } from './solids';
import type { Part } from './studio';

const SIDE = 128;

/** Each colour has its own corners and its own raised sign, for eyes that don't tell the colours apart. */
const SHAPES = [
  { corner: 0.2, sign: '<rect x="22" y="22" width="56" height="56" rx="10"/>' },
  { corner: 0.42, sign: '<path d="M50 12L88 50L50 88L12 50Z"/>' },
  { corner: 0.56, sign: '<path d="M50 86C6 56 10 20 33 20Q45 20 50 33Q55 20 67 20C90 20 94 56 50 86Z"/>' },
  { corner: 0.3, sign: '<path d="M50 16L87 80H13Z"/>' },
  { corner: 0.64, sign: '<circle cx="50" cy="50" r="32"/>' },
  { corner: 0.26, sign: '<path d="M38 14H62V38H86V62H62V86H38V62H14V38H38Z"/>' },
] as const;

/** One block, two units wide. */
function block(index: number): Part[] {
  // SHAPES is matched to BLOCKS by position, so both must keep the same order. An index past the
  // end gets the first shape, and white if BLOCKS has no colour for it.
  const { corner, sign } = SHAPES[index] ?? SHAPES[0];
  const colour = BLOCKS[index]?.color ?? '#FFFFFF';
  const relief = place(plate(outlineOf(sign, 100, 100, 78), 0.8, 0.3, 0.09), [0, 0, 0.72]);
  // The body is 1.95 wide in a cell of 2, which leaves a thin gap between neighbours in a piece.
  return [
    [box(1.95, 1.95, 1.5, corner), { colour, rough: 0.2, glow: 0.04 }],
    [relief, { colour: lighten(colour, 0.38), rough: 0.2, glow: 0.2 }],
  ];
}

const blockPicture = async (index: number) =>
  drawing(SIDE, SIDE, await photo({ width: SIDE, height: SIDE, frame: 2, eye: 60, parts: block(index) }));

/** Shares of the picture's width and height, then pixels. */
type Drifting = readonly [type: number, colour: number, x: number, y: number, size: number, blur: number, turn: Point];
/**
 * On a picture 1000 wide the first piece is centred at 100 and is 330 wide, so it starts at -65
 * and is cut by the edge.
 */
const DRIFTING: readonly Drifting[] = [
  [2, 2, 0.1, 0.17, 330, 7, [22, 30, 24]],
  [3, 3, 0.92, 0.15, 360, 6, [18, -32, -28]],
  [1, 4, 0.72, 0.05, 150, 10, [30, 20, 20]],
  [6, 5, 0.05, 0.62, 260, 10, [-20, 26, -30]],
  [0, 0, 0.95, 0.56, 280, 10, [-24, -24, 62]],
];

/** A city of stacked blocks at night, with pieces that fall on it. */
async function scene(width: number, height: number): Promise<string> {
  const pieces = await Promise.all(
    DRIFTING.map(async ([type, colour, x, y, size, blur, turn], index) => {
      // Cells are two units apart, as wide as a block. Rows count downwards while y points up,
      // hence the minus: rows 0 and 1 land at 1 and -1, on either side of the point that the piece
      // turns about.
      const blocks = pieceCells(type, 0, 0, 0).flatMap(([row, col]) =>
        put(block(colour), [2 * col - 2.5, 1 - 2 * row, 0]),
      );
      // Turn and scale are applied to the joined piece, after its blocks have their places, so
      // they move as one body.
      const shot = { width: size, height: size, frame: 3.2, parts: put(blocks, [0, 0, 0], turn, 0.3) };
      const picture = await photo(shot, x * width - size / 2, y * height - size / 2);
      // The default filter area adds 10% a side and could cut a wide blur. With 30%, a piece of
      // 150 has 45 pixels of room for a blur of 10.
      return `<filter id="f${index}" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="${blur}"/></filter><g filter="url(#f${index})" opacity=".62">${picture}</g>`;
    }),
  );
  // The towers go from far to near: cells grow from 36 to 72 while heights shrink from 0.36 to
  // 0.13, so the rows behind still show. The dark fade covers the city's foot but not the pieces,
  // which come after it.
  return drawing(
    width,
    height,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#060A2E"/><stop offset=".5" stop-color="#0E2A66"/><stop offset=".82" stop-color="#16639A"/><stop offset="1" stop-color="#1FA2B4"/></linearGradient>
    <linearGradient id="calm" x2="0" y2="1"><stop offset=".6" stop-color="#060A2E" stop-opacity="0"/><stop offset=".9" stop-color="#060A2E" stop-opacity=".62"/></linearGradient>
    <filter id="haze"><feGaussianBlur stdDeviation="4"/></filter></defs>
    <rect width="${width}" height="${height}" fill="url(#sky)"/>${sparkles(width, height * 0.7, 60, 5)}
    ${glow('dawn', width * 0.8, height * 0.8, 760, 560, '#FF6FB0', 0.42)}${glow('lamp', width * 0.12, height * 0.78, 700, 520, '#2FD6B8', 0.36)}
    <g filter="url(#haze)">${skyline(width, height, 36, 0.36, '#17427F', 0.16, 1)}${skyline(width, height, 54, 0.25, '#101F57', 0.22, 2)}${skyline(width, height, 72, 0.13, '#080C30', 0.1, 3)}</g>
    <rect width="${width}" height="${height}" fill="url(#calm)"/>${pieces.join('')}`,
  );
}

/** Towers of square cells, some of them lit; `tallest` is a share of the picture's height. */
function skyline(
  width: number,
  height: number,
  cell: number,
  tallest: number,
  colour: string,
  lit: number,
  seed: number,
) {
  const holder = { state: seed };
  const shapes: string[] = [];
  // Starts half a cell outside, so the first tower is cut by the edge. A tower moves `left` on by
  // at least two cells, which ends the loop.
  for (let left = -cell / 2; left < width;) {
    const columns = 2 + Math.floor(draw(holder) * 2);
    // With a height of 1000, a share of 0.36 and cells of 36, a tower has from about 4 to 10
    // floors.
    const floors = Math.ceil(((0.4 + 0.6 * draw(holder)) * tallest * height) / cell);
    const top = height - floors * cell;
    // The rectangle is as tall as the picture, so its lower end and round corners fall outside.
    // The 3 taken off the width leave a seam between towers.
    shapes.push(
      `<rect x="${left}" y="${top}" width="${columns * cell - 3}" height="${height}" rx="8" fill="${colour}"/>`,
    );
    for (let index = 0; index < columns * floors; index += 1) {
      const isLit = draw(holder) < lit;
      // A lit window takes a second draw for its colour, so a change of `lit` also alters the
      // towers that follow.
      const fill = isLit ? BLOCKS[Math.floor(draw(holder) * BLOCKS.length)]?.color : '#FFFFFF';
      // Windows run row by row from the top: with 3 columns, index 7 is in column 1 of floor 2,
      // both counted from 0.
      const [x, y] = [left + ((index % columns) + 0.2) * cell, top + (Math.floor(index / columns) + 0.24) * cell];
      shapes.push(
        `<rect x="${x}" y="${y}" width="${cell * 0.56}" height="${cell * 0.56}" rx="${cell * 0.12}" fill="${fill}" fill-opacity="${isLit ? 0.42 : 0.04}"/>`,
      );
    }
    left += columns * cell;
  }
  return shapes.join('');
}

export const vidurUzazoPictures: readonly Picture[] = [
  ...BLOCKS.map(({ picture }, index) => ({
    path: `content/games/pieces/${picture}.webp`,
    width: SIDE,
    draw: () => blockPicture(index),
    quality: 90,
  })),
  ...scenePictures('vidur-uzazo-scene-v2', scene, { wide: true }),
];
