/*
 * Paints the jungle backdrops as SVG, one for each biome. A scene is a stack of layers from back
 * to front: sky, hills, rows of plants with mist between them, the trail, and leaves that frame
 * the view. Distance is shown by colour alone, from the pale haze to the dark wood. One seeded
 * dice serves the whole scene, so a roll added or moved changes whatever is rolled after it.
 */
import { drawing } from '../paint';
import { glow } from '../scenery';
import * as land from './landscape';

const { blend, blurred, dice, fern, foliage, frond, ramp, ridge, times, wash } = land;

/** As wide as the widest phone, so that only its sides are ever cut off and the trail stays under the runner. */
const WIDTH = 2000;
const HEIGHT = 900;
/**
 * The height of the trail, 648, where the rows of plants have their feet.
 */
const TRAIL = 0.72 * HEIGHT;

/**
 * Colours have to be written as #RRGGBB, because they are blended channel by channel.
 */
type Biome = {
  readonly sky: string;
  /** The haze behind the trail: always light, so that obstacles stand out against it. */
  readonly haze: string;
  /**
   * The darkest plant colour, which layers approach as they come nearer.
   */
  readonly wood: string;
  readonly earth: string;
  readonly sun: readonly [x: number, y: number, colour: string];
  readonly plant: land.Plant;
  /**
   * Takes the place of the second ridge. The scene then makes the far row lower, 150 instead of
   * 250, and keeps the plants of the middle row to the sides, so that the landmark stays in view.
   */
  readonly landmark?: (roll: land.Dice, fill: string) => string;
};

// oxfmt-ignore
const BIOMES: readonly Biome[] = [
  { sky: '#1F9E9A', haze: '#F4F6C4', wood: '#0B4A3C', earth: '#B9803F', sun: [1320, 300, '#FFFBD6'], plant: land.broadleaf },
  { sky: '#2A82D8', haze: '#D6F8F2', wood: '#0A4752', earth: '#B08E5C', sun: [560, 190, '#FFFFFF'], plant: land.palm,
    landmark: (roll, fill) => land.waterfall(roll, 1230, 640, 410, fill) },
  { sky: '#58A85A', haze: '#FAF7CE', wood: '#1C4A22', earth: '#A8894A', sun: [900, 220, '#FFFFE6'], plant: land.bamboo },
  { sky: '#C2457A', haze: '#FFDD96', wood: '#4E1C38', earth: '#C46A38', sun: [1150, 380, '#FFF3C4'], plant: land.acacia },
  { sky: '#2A1C7A', haze: '#C6C2FF', wood: '#1E1258', earth: '#6A52A8', sun: [700, 230, '#E6FFFA'], plant: land.toadstool },
  { sky: '#2E7F92', haze: '#FFE9B8', wood: '#223E34', earth: '#B89A66', sun: [1420, 250, '#FFF4CE'], plant: land.palm,
    landmark: (_, fill) => land.temple(1090, 610, 400, fill, '#FFE9A6') + land.temple(620, 610, 230, fill, '#FFE9A6') },
  { sky: '#4A1440', haze: '#FFC49A', wood: '#300F2A', earth: '#8A4A40', sun: [560, 300, '#FFD9A8'], plant: land.palm,
    landmark: (roll, fill) => land.volcano(roll, 1200, 630, 370, blend(fill, '#300F2A', 0.4)) },
  { sky: '#0A1450', haze: '#A9D2F2', wood: '#081A3C', earth: '#4E6490', sun: [1240, 250, '#F4FAFF'], plant: land.broadleaf },
];

function scene({ sky, haze, wood, earth, sun: [sunX, sunY, sun], plant, landmark }: Biome, seed: number): string {
  // Shafts, roof, verge and ruts are rolled before the layers are put together, although they are
  // painted late.
  const roll = dice(seed);
  // At 0 halfway between haze and sky, at 1 pure wood.
  const tone = (near: number) => blend(blend(haze, sky, 0.5), wood, near);
  // Veils what is already painted, thickest at the trail, so a layer pales with each mist that
  // follows it.
  const mist = (id: string, top: number, opacity: number) => wash(id, [top, haze, 0], [TRAIL, haze, opacity]);
  // Each plant keeps to its own slot of the width, so a row has neither large holes nor heaps.
  const row = (count: number, height: number, near: number) =>
    times(count, (index) =>
      plant(roll, ((index + roll(0.1, 0.9)) * WIDTH) / count, TRAIL, height * roll(0.75, 1.15), tone(near)),
    );
  // The beams spread from a point 260 above the sun and lean to the left: their feet lie between
  // about 920 left and 460 right of it.
  const shafts = times(7, (index) => {
    const foot = sunX + (index - 4) * 230 + roll(-60, 60);
    return `<path d="M${sunX} ${sunY - 260}L${foot} ${TRAIL}h${roll(50, 130)}Z" fill="${sun}" fill-opacity=".1"/>`;
  });
  const roof = times(13, (index) => {
    const x = (index * WIDTH) / 12;
    // The leaves hang lower toward the sides: y is -40 in the middle and 90 at both edges, which
    // leaves the centre open.
    const y = -40 + 130 * ((x - WIDTH / 2) / 1000) ** 2;
    const liana = `<path d="M${x} ${y}q${roll(50, 90)} ${roll(120, 240)} ${roll(150, 210)} -30" fill="none" stroke="${tone(0.88)}" stroke-width="4"/>`;
    return (
      liana + foliage(roll, x, y, 120, 56, tone(0.88)) + frond(x, y + 10, roll(110, 170), roll(20, 160), tone(0.96))
    );
  });
  // The blades are rooted at 634 and the earth, painted after them, begins at 630, so only their
  // tips show.
  const verge = times(420, (index) => {
    const x = (index * WIDTH) / 420;
    return `<path d="M${x - 6} ${TRAIL - 14}q4 -8 ${roll(-2, 14)} ${-roll(8, 22)}q0 12 6 26Z" fill="${tone(0.42)}"/>`;
  });
  // The ground stands still while the game scrolls its marks, so it has only streaks along the way.
  const ruts = times(
    46,
    () =>
      `<ellipse cx="${roll(0, WIDTH)}" cy="${roll(TRAIL, TRAIL + 150)}" rx="${roll(120, 380)}" ry="${roll(2, 6)}" fill="${roll(0, 1) < 0.5 ? haze : wood}" fill-opacity=".1"/>`,
  );
  const undergrowth = (count: number, size: number, fill: string) =>
    times(count, (index) => {
      // Rooted below the lower edge, and up to 1.7 times as large at the sides as in the middle.
      const x = ((index + roll(0, 1)) * WIDTH) / count;
      return fern(roll, x, HEIGHT + 24, size * (1 + 0.7 * ((x - WIDTH / 2) / 1000) ** 2), fill);
    });
  // Judged by the green channel of the sky alone: #2A1C7A has 1C and gets stars, #C2457A has 45
  // and does not.
  const isNight = parseInt(sky.slice(3, 5), 16) < 0x30;
  return drawing(
    WIDTH,
    HEIGHT,
    [
      wash('sky', [0, sky], [340, blend(sky, haze, 0.52)], [580, haze]),
      isNight ? land.stars(roll, 160, WIDTH, 380) : '',
      glow('halo', sunX, sunY, 560, 460, sun, 0.62),
      `<circle cx="${sunX}" cy="${sunY}" r="62" fill="${sun}"/>`,
      land.clouds(roll, 'clouds', WIDTH, 130, 380, sun),
      ridge(roll, WIDTH, 450, 70, 0.8, tone(0.06)),
      mist('far', 330, 0.9),
      landmark?.(roll, tone(0.3)) ?? ridge(roll, WIDTH, 500, 44, 0.2, tone(0.16)),
      row(16, landmark ? 150 : 250, 0.24),
      mist('middle', 400, 0.7),
      landmark
        ? [300, 400, 1720].map((x) => plant(roll, x, TRAIL, roll(300, 430), tone(0.5))).join('')
        : row(5, 400, 0.5),
      times(22, (index) => foliage(roll, index * 95, TRAIL - 26, 70, roll(26, 50), tone(0.36))),
      blurred('shafts', 10, shafts),
      mist('near', 380, 0.52),
      [90, WIDTH - 60].map((x) => plant(roll, x, TRAIL, 620, tone(0.74))).join(''),
      verge,
      ramp('earth', [TRAIL - 18, blend(earth, haze, 0.42)], [TRAIL + 50, earth], [HEIGHT, blend(earth, wood, 0.8)]),
      `<rect y="${TRAIL - 18}" width="${WIDTH}" height="300" fill="url(#earth)"/>`,
      ruts,
      roof,
      undergrowth(15, 150, tone(0.8)),
      blurred('front', 3, undergrowth(11, 115, blend(wood, '#000000', 0.4))),
    ].join(''),
  );
}

/**
 * The seed comes from the position in the list, so a biome inserted before others gives those a
 * new layout. Nothing is drawn until the function is called.
 */
export const jungleScenes = BIOMES.map((biome, index) => () => scene(biome, 11 + index));
