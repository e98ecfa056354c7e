/*
 * Makes the 2048 pictures: six tiles, the empty cell and the background. `tile` models a tile once
 * for both uses, seen straight on as a game piece, or turned, blurred and scattered through the
 * scene. Photographed solids and plain SVG markup are joined by `drawing`.
 */
import { materials } from './models';
import { drawing, photo, type Picture } from './paint';
import { glow, sparkles } from './scenery';
import { box, cut, place, type Point, type Solid } from './solids';
import type { Material, Part } from './studio';

const SIDE = 288;

/** From ivory to midnight: the further a player gets, the deeper the colour. Digits on all but the first are white. */
const tiers: readonly Material[] = [
  { colour: '#FFF0C4', rough: 0.45, glow: 0.14 },
  { colour: '#EE7F22', rough: 0.4 },
  { colour: '#DB3B3A', rough: 0.4 },
  { colour: '#C22F8C', rough: 0.38 },
  { colour: '#7032E2', rough: 0.35 },
  { colour: '#2A1670', rough: 0.3 },
];

const block = box(1.98, 1.98, 0.9, 0.3);
/**
 * The bulge rises 0.2 above the block, so `reach` has to grow by as much to enclose it.
 */
const pillow: Solid = {
  ...block,
  reach: block.reach + 0.2,
  // Sampling the block at a lowered z lifts its front: by 0.2 in the middle, 0.15 at x 0.5, and
  // nothing at the edges. The bend makes the field steeper than a true distance, which the factor
  // 0.9 tempers.
  field: (x, y, z) => 0.9 * block.field(x, y, z - 0.2 * Math.max(0, (1 - x * x) * (1 - y * y))),
};

/** A soft pillow, two units wide; the highest tiers wear a frame. */
function tile(tier: number): Part[] {
  const body: Part = [pillow, tiers[tier] ?? materials.violet];
  // Tiers count from 0 here but from 1 in the file names, so the framed tiles are t5 and t6.
  if (tier < 4) return [body];
  const width = tier === 4 ? 0.09 : 0.14;
  // The inner box is deeper than the outer one, so it cuts right through and leaves only a border.
  // The frame's front, at z 0.65, is level with the top of the pillow.
  const frame = cut(box(1.99, 1.99, 1.3, 0.31), box(1.99 - 2 * width, 1.99 - 2 * width, 3, 0.24), 0.06);
  return [body, [frame, tier === 4 ? materials.lilac : materials.gold]];
}

/**
 * The frame of 2 matches the tile's width, so the tile fills the picture to its edges.
 */
const tilePicture = async (tier: number) =>
  drawing(SIDE, SIDE, await photo({ width: SIDE, height: SIDE, frame: 2, eye: 60, parts: tile(tier) }));

/** A shallow hollow in dark glass. */
const emptyCell = drawing(
  96,
  96,
  `<defs>
  <linearGradient id="in" x2="0" y2="1"><stop stop-color="#05031C" stop-opacity=".72"/><stop offset=".3" stop-color="#140C42" stop-opacity=".6"/><stop offset="1" stop-color="#2A1C74" stop-opacity=".5"/></linearGradient>
  <linearGradient id="rim" x2="0" y2="1"><stop offset=".55" stop-color="#B9A4FF" stop-opacity="0"/><stop offset="1" stop-color="#B9A4FF" stop-opacity=".42"/></linearGradient></defs>
  <rect width="96" height="96" rx="15" fill="url(#in)"/><rect x=".75" y=".75" width="94.5" height="94.5" rx="14.5" fill="none" stroke="url(#rim)" stroke-width="1.5"/>`,
);

/**
 * `x` and `y` are the centre in pixels of the scene, and `size` is the side of the square photo,
 * not of the tile in it.
 */
type Drifting = readonly [tier: number, x: number, y: number, size: number, blur: number, turn: Point];
const drifting: readonly Drifting[] = [
  [5, 150, 330, 300, 9, [24, 32, 16]],
  [4, 960, 210, 380, 6, [20, -34, -14]],
  [1, 905, 560, 130, 12, [30, 20, 24]],
  [4, 90, 1830, 400, 7, [-26, 30, -16]],
  [2, 950, 1750, 190, 12, [-30, -26, 18]],
  [5, 890, 2040, 330, 5, [-24, -30, 10]],
  [0, 380, 2060, 110, 14, [-20, 24, 30]],
];

/** The room of the game: tiles that drift in the night, calm where the board lies. */
async function scene(): Promise<string> {
  const [width, height] = [1080, 2160];
  const tiles = await Promise.all(
    drifting.map(async ([tier, x, y, size, blur, turn], index) => {
      // The photo is placed by its corner, hence the half size. The frame of 3.4 leaves room for a
      // turned tile, whose longest diagonal is about 3.1.
      const picture = await photo(
        {
          width: size,
          height: size,
          frame: 3.4,
          parts: tile(tier).map(([solid, look]) => [place(solid, [0, 0, 0], turn), look]),
        },
        x - size / 2,
        y - size / 2,
      );
      // All filters share one document, so each id carries the index. The region is widened by 30
      // percent on each side so that the blur is not cut off.
      return `<filter id="f${index}" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="${blur}"/></filter><g filter="url(#f${index})" opacity=".8">${picture}</g>`;
    }),
  );
  return drawing(
    width,
    height,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#0A0A38"/><stop offset=".5" stop-color="#241660"/><stop offset="1" stop-color="#10093C"/></linearGradient></defs>
    <rect width="${width}" height="${height}" fill="url(#sky)"/>${glow('heart', 540, 1080, 900, 860, '#6A35DE', 0.62)}${glow('dawn', 980, 120, 620, 520, '#EAA329', 0.2)}${glow('dusk', 80, 2060, 640, 520, '#8A3BE8', 0.4)}
    ${sparkles(width, height, 70, 20)}${tiles.join('')}`,
  );
}

/**
 * The tiles and the scene are drawn when asked for, the empty cell once on loading. Both scene
 * entries call the same function, so the small copy cannot drift from the large one.
 */
export const pictures2048: readonly Picture[] = [
  ...tiers.map((_, tier) => ({
    path: `content/games/pieces/2048-tile-t${tier + 1}.webp`,
    width: SIDE,
    draw: () => tilePicture(tier),
    quality: 88,
  })),
  { path: 'content/games/pieces/2048-tile-empty.webp', width: SIDE, draw: () => emptyCell, quality: 88 },
  { path: 'content/games/backgrounds/2048-scene.webp', width: 1080, draw: scene, quality: 90 },
  // A small bundled copy: it shows at once, and is the only one that slow phones use.
  { path: 'games/backgrounds/2048-scene-lo.webp', width: 540, draw: scene, quality: 84 },
];
