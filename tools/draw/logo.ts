/*
 * Makes the app's icons and logos from one mark, either flat as SVG or cast as a rendered gold
 * body. Most are composed on a square of 1024 with the mark centred over a chosen share of the
 * width. The two cropped and full logos use fields of their own, and the full one adds the name as
 * text.
 */
import { castMark, goldPaint, MARK, mark } from './mark';
import { materials } from './models';
import { drawing, photo, type Picture } from './paint';
import { glow } from './scenery';
import { place } from './solids';

const SIDE = 1024;

const night = `<defs><radialGradient id="night" cx=".5" cy=".42" r=".78"><stop offset="0" stop-color="#7A3BF0"/><stop offset=".5" stop-color="#4A22A8"/><stop offset="1" stop-color="#1A1052"/></radialGradient></defs>`;

/**
 * Both gradients are defined in every square, so the inner drawing can refer to them by id whether
 * it needs them or not.
 */
const square = (inner: string) => drawing(SIDE, SIDE, goldPaint + night + inner);

/** The flat mark in the middle of a square, over the given share of its width. */
const flat = (share: number, fill: string) => {
  // A share of 0.5 gives 512 / 1557 = 0.329, so the mark is 512 wide and 329 high and moves by 256
  // and about 348 to sit in the middle.
  const scale = (SIDE * share) / MARK.width;
  return `<g transform="translate(${(SIDE - MARK.width * scale) / 2} ${(SIDE - MARK.height * scale) / 2}) scale(${scale})">${mark(fill)}</g>`;
};
/**
 * The cast mark is one unit wide and the frame two, hence the doubled share.
 */
const cast = (share: number) =>
  photo({ width: SIDE, height: SIDE, parts: [[place(castMark(), [0, 0, 0], [0, 0, 0], 2 * share), materials.gold]] });

export const logoPictures: readonly Picture[] = [
  {
    path: 'images/logo/icon.png',
    width: SIDE,
    // At a share of 0.78 the mark is about 513 high and ends near y = 768, where the shadow lies.
    // Another share needs another height for the shadow.
    draw: async () =>
      square(
        `<rect width="${SIDE}" height="${SIDE}" fill="url(#night)"/>${glow('shadow', 512, 770, 330, 60, '#0B0530', 0.6)}${await cast(0.78)}`,
      ),
  },
  // Android's launcher crops the outer third, and its splash screen crops to a circle.
  { path: 'images/logo/adaptive-foreground.png', width: 512, draw: async () => square(await cast(0.5)) },
  { path: 'images/logo/adaptive-monochrome.png', width: 512, draw: () => square(flat(0.5, '#fff')) },
  // Android leaves no room around it in the status bar.
  { path: 'images/logo/notification-icon.png', width: 96, draw: () => square(flat(0.92, '#fff')) },
  { path: 'images/logo/splash-icon.png', width: 660, draw: async () => square(await cast(0.72)) },
  {
    path: 'images/logo/favicon.png',
    width: 64,
    draw: () =>
      square(`<rect width="${SIDE}" height="${SIDE}" rx="230" fill="url(#night)"/>${flat(0.84, 'url(#gold)')}`),
  },
  {
    path: 'images/logo/logo-cropped.png',
    width: 623,
    draw: () => drawing(MARK.width, MARK.height, goldPaint + mark('url(#gold)')),
  },
  {
    path: 'images/logo/logo.png',
    width: 900,
    // The mark is moved by 122, about half of 1800 - 1557, to centre it above the name. The
    // wordmark is declared further down, which works because draw runs after the module has
    // loaded.
    draw: () =>
      drawing(
        1800,
        1500,
        `${goldPaint}<g transform="translate(122 40)">${mark('url(#gold)')}</g>${wordmark(900, 1400, 330)}`,
      ),
  },
];

/** The name, its baseline centred on (x, y). */
export const wordmark = (x: number, y: number, size: number): string =>
  `<text x="${x}" y="${y}" text-anchor="middle" font-family="Inter" font-weight="800" font-size="${size}" letter-spacing="${-0.024 * size}" fill="#F4C04F">Brevanto</text>`;
