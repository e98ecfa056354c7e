/*
 * Composes the splash pictures as SVG. The objects and the logo mark are each rendered on their
 * own, then layered by their order in the string: background, haze, sparkles, objects, warm glow,
 * mark and wordmark. Each entry of the exported list holds a `draw` function, so nothing is
 * rendered before that is called.
 */
import { wordmark } from './logo';
import { castMark } from './mark';
import { coin, controller, materials, naira, put, trophy } from './models';
import { drawing, photo, type Picture } from './paint';
import { glow, sparkles } from './scenery';
import { place, type Point } from './solids';
import type { Part } from './studio';

/** An object in the picture: its centre, its size in pixels and its blur. */
type Thing = readonly [parts: () => readonly Part[], x: number, y: number, size: number, blur: number, turn: Point];

async function floating([parts, x, y, size, blur, turn]: Thing, index: number): Promise<string> {
  const picture = await photo(
    { width: size, height: size, frame: 2, parts: put(parts(), [0, 0, 0], turn) },
    x - size / 2,
    y - size / 2,
  );
  if (blur === 0) return picture;
  // The index keeps the filter ids distinct within one SVG, since a repeated id could give an
  // object another one's blur. The margin of 20% gives a 300-pixel object 60 pixels on each side,
  // enough for a blur of 13.
  return `<filter id="soft${index}" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="${blur}"/></filter><g filter="url(#soft${index})">${picture}</g>`;
}

/** The splash picture: the gold logo mark on a dark background, with game objects around it. */
async function splash(width: number, height: number, things: readonly Thing[]): Promise<string> {
  const [x, y, size] = [width / 2, height * 0.46, 1000];
  // Starting 400 above `y` with a height of 640, the mark's photo is centred on y - 80, as is the
  // warm glow behind it.
  const markPhoto = await photo(
    {
      width: size,
      height: 640,
      frame: 1.28,
      parts: [[place(castMark(), [0, 0, 0], [-6, 12, 0], 1.42), materials.gold]],
    },
    x - size / 2,
    y - 400,
  );
  // The results keep the order of `things`, whichever finishes first, so later things lie over
  // earlier ones.
  const around = await Promise.all(things.map(floating));
  return drawing(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="#261863"/>
    ${glow('haze', x, y, 1250, 1150, '#7A3FF2', 0.8)}${sparkles(width, height, 60, 11)}${around.join('')}
    ${glow('warm', x, y - 80, 620, 420, '#F5C35A', 0.28)}${markPhoto}${wordmark(x, y + 420, 190)}`,
  );
}

const money = () => coin(naira);

export const splashPictures: readonly Picture[] = [
  {
    path: 'images/splash/splash-portrait-1290x2796.webp',
    width: 1290,
    quality: 90,
    draw: () =>
      splash(1290, 2796, [
        [money, 1040, 420, 550, 5, [-14, -28, -12]],
        [money, 190, 700, 310, 11, [18, 34, 14]],
        [controller, 300, 2290, 1070, 3, [-24, 24, 10]],
        [trophy, 1010, 2160, 830, 7, [8, -14, -10]],
        [money, 760, 2560, 300, 13, [10, 30, -12]],
      ]),
  },
  {
    path: 'images/splash/splash-landscape-2560x1440.webp',
    width: 2560,
    quality: 90,
    draw: () =>
      splash(2560, 1440, [
        [money, 2180, 300, 550, 5, [-14, -28, -12]],
        [money, 560, 260, 310, 11, [18, 34, 14]],
        [controller, 330, 1040, 1070, 3, [-24, 24, 10]],
        [trophy, 2130, 970, 860, 7, [8, -14, -10]],
      ]),
  },
];
