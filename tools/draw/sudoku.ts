/*
 * Builds the pictures of a sudoku board as SVG strings: a plain tile, a selected tile and a lake
 * scene behind them. The list at the end pairs the tiles with a path, a width and a function that
 * draws on call, and hands the scene function to scenePictures. The scene first waits for its
 * rendered lanterns, then stacks sky, moon, mountains, water and lanterns in one drawing, where
 * later elements cover earlier ones. The mountains take their outlines from seeded draws.
 */
import { draw } from '@/games/seeded/generator';

import { drawing, photo, type Picture } from './paint';
import { scenePictures } from './scenePictures';
import { glow, sparkles } from './scenery';
import { box, place } from './solids';

/** A tile of slate, calm enough for 81 of them under digits; the selected one is lit from within. */
const cell = (top: string, bottom: string, rim: number, inner = '') =>
  drawing(
    96,
    96,
    `<defs><linearGradient id="face" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>
    <linearGradient id="rim" x2="0" y2="1"><stop stop-color="#FFFFFF" stop-opacity="${rim}"/><stop offset=".6" stop-color="#FFFFFF" stop-opacity="${rim / 5}"/></linearGradient></defs>
    <rect width="96" height="96" fill="#0B1233"/><rect x="1.5" y="1.5" width="93" height="93" rx="10" fill="url(#face)"/>${inner}
    <rect x="3" y="3" width="90" height="90" rx="9" fill="none" stroke="url(#rim)" stroke-width="3"/>`,
  );

/** Shares of the picture's width and height, then pixels. */
type Lantern = readonly [digit: number, x: number, y: number, size: number, blur: number, tilt: number];
/**
 * On a picture 1000 wide the 7 is centred at 70 and is 140 wide, so it spans 0 to 140 and just
 * touches the left edge.
 */
const LANTERNS: readonly Lantern[] = [
  [7, 0.07, 0.2, 140, 3, -9],
  [3, 0.93, 0.22, 110, 3, 10],
  [5, 0.27, 0.055, 80, 4, 6],
];

/** A lake between mountains under the moon, with paper lanterns that carry digits. */
async function scene(width: number, height: number): Promise<string> {
  const shore = height * 0.8;
  // Promise.all keeps the order of LANTERNS, whichever photo is ready first, so the stacking of
  // the lanterns is stable.
  const lanterns = await Promise.all(
    LANTERNS.map(async ([digit, across, down, size, blur, tilt], index) => {
      const [x, y] = [across * width, down * height];
      // The middle angle changes sign at half the width, so lanterns on the two sides turn towards
      // opposite ways.
      const paper = place(box(1.3, 1.55, 1.3, 0.3), [0, 0, 0], [-8, across < 0.5 ? 14 : -14, 0]);
      const shot = {
        width: size,
        height: size,
        frame: 2.3,
        parts: [[paper, { colour: '#FFA63D', rough: 0.8, glow: 0.9 }]] as const,
      };
      // Ids hold for the whole SVG, so the index keeps one lantern from taking another's halo or
      // blur. The digit is inside the blurred group with the paper, the halo outside it.
      return `${glow(`halo${index}`, x, y, size * 1.3, size * 1.3, '#FF9F3A', 0.34)}<filter id="f${index}"><feGaussianBlur stdDeviation="${blur}"/></filter>
      <g filter="url(#f${index})" opacity=".82" transform="rotate(${tilt} ${x} ${y})">${await photo(shot, x - size / 2, y - size / 2)}
      <text x="${x}" y="${y + size * 0.16}" text-anchor="middle" font-weight="900" font-size="${size * 0.46}" fill="#8A3A0C" fill-opacity=".75">${digit}</text></g>`;
    }),
  );
  // Back to front: the tallest and palest ridge, 0.2 of the height, is painted first, then 0.14
  // and 0.08. The joined string is used twice, upright and mirrored.
  const ridges = ['#1F4C8F', '#163773', '#0D2152']
    .map((colour, index) => ridge(width, shore, height * (0.2 - 0.06 * index), index + 2, colour))
    .join('');
  const [moonX, moonY] = [width * 0.76, height * 0.1];
  // The matrix maps y to 1.7 * shore - 0.7 * y. The shore stays where it is and a peak 100 above
  // it lands 70 below, so the reflection meets the mountains at the waterline. The lake goes over
  // it and hides more of it further down.
  return drawing(
    width,
    height,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#050C2E"/><stop offset=".55" stop-color="#11306E"/><stop offset="1" stop-color="#3E86C4"/></linearGradient>
    <linearGradient id="lake" x2="0" y2="1"><stop stop-color="#1C4E92" stop-opacity=".7"/><stop offset="1" stop-color="#050A2A"/></linearGradient>
    <filter id="haze"><feGaussianBlur stdDeviation="3"/></filter><filter id="water"><feGaussianBlur stdDeviation="14 4"/></filter></defs>
    <rect width="${width}" height="${height}" fill="#12306A"/><rect width="${width}" height="${shore}" fill="url(#sky)"/>${sparkles(width, shore * 0.8, 80, 9)}
    ${glow('moon', moonX, moonY, 440, 440, '#9CCBFF', 0.34)}<circle cx="${moonX}" cy="${moonY}" r="58" fill="#CFE4FF" fill-opacity=".3" filter="url(#haze)"/>
    <g filter="url(#haze)">${ridges}</g><g filter="url(#water)" transform="matrix(1 0 0 -.7 0 ${shore * 1.7})">${ridges}</g>
    <rect y="${shore}" width="${width}" height="${height - shore}" fill="url(#lake)"/>${glow('mist', width / 2, shore, width * 0.9, 90, '#A8D4FF', 0.26)}
    ${lanterns.join('')}`,
  );
}

function ridge(width: number, base: number, tallest: number, seed: number, colour: string): string {
  const holder = { state: seed };
  const peaks = Array.from({ length: 11 }, (_, index) => {
    // Tall and low points alternate, and the parity of the seed says which come first, so
    // neighbouring ridges don't peak at the same index.
    const share = index % 2 === seed % 2 ? 0.65 + 0.35 * draw(holder) : 0.25 + 0.3 * draw(holder);
    // The shift is at most 0.6 of a step, so points stay in order from left to right. The first
    // falls at or before the left edge and the last beyond the right one, which leaves no gap at
    // the sides.
    return `${((index + 0.6 * draw(holder) - 0.6) * width) / 9},${base - share * tallest}`;
  });
  return `<polygon points="-80,${base} ${peaks.join(' ')} ${width + 80},${base}" fill="${colour}"/>`;
}

export const sudokuPictures: readonly Picture[] = [
  {
    path: 'content/games/pieces/sudoku-cell.webp',
    width: 128,
    draw: () => cell('#1F2C63', '#17204D', 0.1),
    quality: 92,
  },
  {
    path: 'content/games/pieces/sudoku-cell-selected.webp',
    width: 128,
    // The glow goes between face and rim, so the bright rim stays on top of it.
    draw: () => cell('#8A55F5', '#6428D8', 0.85, glow('light', 48, 30, 56, 44, '#C9B8FF', 0.4)),
    quality: 92,
  },
  ...scenePictures('sudoku-scene', scene),
];
