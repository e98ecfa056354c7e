import { outlineOf, plate, type Solid } from './solids';

/** The mark: a B so fast that it leaves streaks behind. It fills 1557 × 1000 and leans forward. */
export const MARK = { width: 1557, height: 1000 } as const;

const streakEnds = [300, 130, 255] as const;
const outside = `M72 0H1195A255 255 0 0 1 1327 473A270 270 0 0 1 1245 1000${streakEnds
  .map((x) => `H${x}a72.5 72.5 0 0 1 0 -145H640a70 70 0 0 0 0 -140`)
  .join('')}H72a72.5 72.5 0 0 1 0 -145Z`;
const holes =
  'M905 190a35 35 0 0 0 -35 35v135a35 35 0 0 0 35 35h250a102.5 102.5 0 0 0 0 -205ZM905 590a35 35 0 0 0 -35 35v150a35 35 0 0 0 35 35h290a110 110 0 0 0 0 -220Z';
export const mark = (paint: string): string =>
  `<path transform="translate(141) skewX(-8)" d="${outside}${holes}" fill="${paint}"/>`;

/** The gradient `url(#gold)` of the flat mark. */
export const goldPaint =
  '<defs><linearGradient id="gold" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="1000"><stop offset="0" stop-color="#F9D970"/><stop offset=".4" stop-color="#F1B13B"/><stop offset="1" stop-color="#DB8417"/></linearGradient></defs>';

/** The mark as a body, one unit wide. */
export const castMark = (depth = 0.13): Solid =>
  plate(outlineOf(mark('#000'), MARK.width, MARK.height, MARK.width), 0.62, depth, 0.032);
