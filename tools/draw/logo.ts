import { photo, type Picture } from './paint';
import { outlineOf, place, plate } from './solids';

/** The mark: a B so fast that it leaves streaks behind. It fills 1557 × 1000 and leans forward. */
export const MARK = { width: 1557, height: 1000 } as const;
const streakEnds = [300, 130, 255] as const;
const outside = `M72 0H1195A255 255 0 0 1 1327 473A270 270 0 0 1 1245 1000${streakEnds.map((x) => `H${x}a72.5 72.5 0 0 1 0 -145H640a70 70 0 0 0 0 -140`).join('')}H72a72.5 72.5 0 0 1 0 -145Z`;
const holes = 'M905 190a35 35 0 0 0 -35 35v135a35 35 0 0 0 35 35h250a102.5 102.5 0 0 0 0 -205ZM905 590a35 35 0 0 0 -35 35v150a35 35 0 0 0 35 35h290a110 110 0 0 0 0 -220Z';
export const mark = (paint: string): string => `<path transform="translate(141) skewX(-8)" d="${outside}${holes}" fill="${paint}"/>`;

export const gold =
  '<linearGradient id="gold" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="1000"><stop offset="0" stop-color="#FBF0B0"/><stop offset=".38" stop-color="#F4C04F"/><stop offset="1" stop-color="#DE8C1B"/></linearGradient>';
const night =
  '<radialGradient id="night" cx=".5" cy=".4" r=".75"><stop offset="0" stop-color="#7A3BF0"/><stop offset=".5" stop-color="#45209F"/><stop offset="1" stop-color="#170E4A"/></radialGradient>';

const flat = (side: number, share: number, fill: string) => {
  const scale = (side * share) / MARK.width;
  return `<g transform="translate(${(side - MARK.width * scale) / 2} ${(side - MARK.height * scale) / 2}) scale(${scale})">${mark(fill)}</g>`;
};
const square = (inner: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1024 1024"><defs>${gold}${night}</defs>${inner}</svg>`;

/** The mark cast in gold, as wide as a frame of 2 × 2 allows. */
const cast = (share: number) => {
  const outline = outlineOf(mark('#000'), MARK.width, MARK.height, MARK.width);
  return photo({
    width: 1024,
    height: 1024,
    parts: [[place(plate(outline, 0.62, 0.13, 0.032), [0, 0, 0], [0, 0, 0], 2 * share), { colour: '#F4B436', metal: 0.8, rough: 0.28 }]],
  });
};

const iconOf = async (rounding: number) =>
  square(`<rect width="1024" height="1024" rx="${rounding}" fill="url(#night)"/>${await cast(0.7)}`);

export const logoPictures: readonly Picture[] = [
  { path: 'images/logo/icon.png', width: 1024, draw: () => iconOf(0) },
  { path: 'images/logo/adaptive-foreground.png', width: 1024, draw: async () => square(await cast(0.5)) },
  { path: 'images/logo/adaptive-monochrome.png', width: 1024, draw: () => square(flat(1024, 0.5, '#fff')) },
  { path: 'images/logo/splash-icon.png', width: 1024, draw: async () => square(await cast(0.7)) },
  { path: 'images/logo/favicon.png', width: 64, draw: () => square(`<rect width="1024" height="1024" rx="230" fill="url(#night)"/>${flat(1024, 0.8, 'url(#gold)')}`) },
  {
    path: 'images/logo/logo-cropped.png',
    width: 623,
    draw: () => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${MARK.width} ${MARK.height}"><defs>${gold}</defs>${mark('url(#gold)')}</svg>`,
  },
  {
    path: 'images/logo/logo.png',
    width: 900,
    draw: () =>
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1800 1500"><defs>${gold}</defs><g transform="translate(122 40)">${mark('url(#gold)')}</g><text x="900" y="1400" text-anchor="middle" font-family="Inter" font-weight="800" font-size="330" letter-spacing="-8" fill="#F4C04F">Brevanto</text></svg>`,
  },
];
