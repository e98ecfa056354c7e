/*
 * Composes a palace hall at night as one SVG string for a given width and height, and lists it in
 * the sizes and folders that need it. Positions are worked out from the middle outwards, so the
 * hall stays symmetrical at any width. The helpers for windows, columns and drapes return
 * fragments that refer by id to gradients and a pattern defined in the scene, so they can't be
 * used in a drawing without those. The hall itself is blurred, while the dark corners and the
 * sparkles go over it sharp.
 */
import { drawing, type Picture } from './paint';
import { scenePictures } from './scenePictures';
import { glow, sparkles } from './scenery';

/** From one column to the next. */
const BAY = 460;

/** The king's hall at night: tall windows between gilded columns, and a red carpet. Nothing dims it, so it is drawn dark. */
function scene(width: number, height: number): string {
  const [middle, floor] = [width / 2, 0.8 * height];
  // Rounding up puts the outer bays at or beyond the edges. At a width of 2160 the middle is 1080,
  // so there are 3 bays a side and 7 in total, centred from -300 to 2460.
  const sides = Math.ceil(middle / BAY);
  const bays = Array.from({ length: 2 * sides + 1 }, (_, index) => middle + (index - sides) * BAY);
  // Perspective of the floor: 25 lines stand 130 apart at the wall and 300 apart at the lower
  // edge, so they fan out towards the viewer. The cross lines at 0.14, 0.36 and 0.66 of the depth
  // lie further apart as they come nearer.
  const seams = Array.from({ length: 25 }, (_, index) => index - 12)
    .map((step) => `M${middle + 130 * step} ${floor}L${middle + 300 * step} ${height}`)
    .concat([0.14, 0.36, 0.66].map((share) => `M0 ${floor + share * (height - floor)}H${width}`));
  // The inset counts double at the near end, where the carpet is wider: 18 narrows it from 340 to
  // 304 at the wall and from 800 to 728 in front. The near end lies 20 below the picture, which
  // hides the closing stroke of the gold line.
  const carpet = (inset: number) =>
    `M${middle - 170 + inset} ${floor}H${middle + 170 - inset}L${middle + 400 - 2 * inset} ${height + 20}H${middle - 400 + 2 * inset}Z`;
  // The order is the depth: windows, floor, carpet, columns, drapes. Columns reach 24 below the
  // floor line, so they stand on the floor and not at its edge, and drapes come last to cover
  // their tops.
  return drawing(
    width,
    height,
    `<defs><linearGradient id="wall" x2="0" y2="1"><stop stop-color="#1A0F48"/><stop offset=".4" stop-color="#341C82"/><stop offset="1" stop-color="#1C1052"/></linearGradient>
    <linearGradient id="glass" x2="0" y2="1"><stop stop-color="#2A2A9C"/><stop offset=".35" stop-color="#6A3CD8"/><stop offset="1" stop-color="#C0489C"/></linearGradient>
    <pattern id="lead" width="56" height="84" x="${middle}" patternUnits="userSpaceOnUse"><path d="M0 0L56 84M56 0L0 84" stroke="#160C40" stroke-opacity=".4" stroke-width="4"/></pattern>
    <linearGradient id="marble"><stop stop-color="#221460"/><stop offset=".35" stop-color="#5A3EB8"/><stop offset="1" stop-color="#190E4A"/></linearGradient>
    <linearGradient id="gilt"><stop stop-color="#8A5A1C"/><stop offset=".35" stop-color="#F2C05A"/><stop offset="1" stop-color="#6E4414"/></linearGradient>
    <linearGradient id="ground" x2="0" y2="1"><stop stop-color="#38228C"/><stop offset="1" stop-color="#120A36"/></linearGradient>
    <linearGradient id="velvet" x2="0" y2="1"><stop stop-color="#A81C52"/><stop offset="1" stop-color="#4E0C30"/></linearGradient>
    <radialGradient id="corners" r=".75"><stop offset=".45" stop-color="#0A0524" stop-opacity=".12"/><stop offset="1" stop-color="#0A0524" stop-opacity=".78"/></radialGradient>
    <filter id="haze"><feGaussianBlur stdDeviation="3.5"/></filter></defs>
    <rect width="${width}" height="${height}" fill="url(#wall)"/><g filter="url(#haze)">${bays.map((x) => archedWindow(x, 0.16 * height, floor - 90)).join('')}
    <rect y="${floor}" width="${width}" height="${height - floor}" fill="url(#ground)"/><path d="${seams.join('')}" stroke="#9C84F0" stroke-opacity=".2" stroke-width="4"/>
    <path d="${carpet(0)}" fill="url(#velvet)"/><path d="${carpet(18)}" fill="none" stroke="#E0A848" stroke-opacity=".7" stroke-width="7"/>
    ${bays.map((x, index) => column(index, x + BAY / 2, 0.27 * height, floor + 24)).join('')}${bays.map(drape).join('')}</g>
    <rect width="${width}" height="${height}" fill="url(#corners)"/>${sparkles(width, height, 44, 6)}`,
  );
}

function archedWindow(x: number, top: number, sill: number): string {
  // The sides are straight up to 230 below the top, where two curves rise and meet in a point.
  const outline = `M${x - 140} ${sill}V${top + 230}Q${x - 140} ${top + 70} ${x} ${top}Q${x + 140} ${top + 70} ${x + 140} ${top + 230}V${sill}Z`;
  // A path takes one fill, so the same outline is drawn twice: the coloured glass, then the lead
  // pattern and the frame.
  return `<path d="${outline}" fill="url(#glass)"/><path d="${outline}" fill="url(#lead)" stroke="#B8843C" stroke-opacity=".75" stroke-width="12" stroke-linejoin="round"/>`;
}

/**
 * `candle` is the height of the gold band that the candle stands on, and `foot` is the lower end
 * of the column. The index serves to keep the id of the glow unique.
 */
function column(index: number, x: number, candle: number, foot: number): string {
  const band = (y: number, half: number, high: number) =>
    `<rect x="${x - half}" y="${y}" width="${2 * half}" height="${high}" rx="10" fill="url(#gilt)"/>`;
  return `<rect x="${x - 46}" width="92" height="${foot}" fill="url(#marble)"/>${band(foot - 74, 56, 24)}${band(foot - 46, 68, 46)}
  ${glow(`candle${index}`, x, candle - 70, 190, 210, '#FFB454', 0.5)}${band(candle, 56, 22)}<rect x="${x - 10}" y="${candle - 56}" width="20" height="56" rx="5" fill="#FFF1C2"/>
  <path d="M${x} ${candle - 112}q24 36 0 50q-24-14 0-50" fill="#FFD86A"/>`;
}

function drape(x: number): string {
  // A quadratic curve gets halfway to its control point, so the cloth hangs less deep than `sag`:
  // 250 gives a lowest point of 120, and 170 gives 80. The ends are half a bay to either side,
  // where the columns stand, so neighbouring drapes meet there, above the picture's edge.
  const swag = (sag: number) => `M${x - BAY / 2} -10Q${x} ${sag} ${x + BAY / 2} -10`;
  return `<path d="${swag(250)}" fill="#6E1240" stroke="#B8843C" stroke-width="9"/><path d="${swag(170)}${swag(90)}" fill="none" stroke="#3C0826" stroke-opacity=".6" stroke-width="12"/>`;
}

export const throneHallPictures: readonly Picture[] = [
  ...scenePictures('vuriv-izure-scene', scene),
  // The wide scene has no small twin: it ships whole.
  ...['games', 'content/games'].map((folder) => ({
    path: `${folder}/backgrounds/vuriv-izure-scene-wide.webp`,
    width: 1920,
    draw: () => scene(2160, 1080),
  })),
];
