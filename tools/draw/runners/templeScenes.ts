/*
 * Paints tall jungle backdrops with a landmark on the horizon, one for each entry of a table of
 * biomes. A scene is a stack of SVG layers, from sky and sun through ridges, landmark and fog to
 * the forest, fireflies and hanging fronds. The layers share one seeded dice, and the order of
 * rolls is not the order of painting: forest, fronds and fireflies are rolled first, though they
 * are painted last. Moving one of those blocks therefore changes the whole scene.
 */
import { drawing } from '../paint';
import { glow } from '../scenery';
import * as land from './landscape';

const { blend, blurred, dice, foliage, frond, ridge, temple, times, wash } = land;

const WIDTH = 1080;
const HEIGHT = 2160;
/** Where the camera has its horizon. The causeway fades into the fog's colour just below it. */
const HORIZON = 0.4 * HEIGHT;
/**
 * Far layers are mixed towards this colour and the mist between the tree rows ends in it, so the
 * parts of the scene meet without an edge.
 */
const FOG = '#231A33';

type Biome = {
  readonly sky: string;
  readonly dusk: string;
  readonly sun: readonly [x: number, y: number, radius: number, colour: string];
  readonly plant: land.Plant;
  /**
   * Gets the scene's own dice, so the number of rolls a landmark makes shifts all that is rolled
   * after it, such as the plants along the horizon.
   */
  readonly landmark: (roll: land.Dice, fill: string) => string;
};

/**
 * The landmark's base, at 904. The fog painted over it thickens from 814 to full at 924, so the
 * base is nearly hidden and needs no clean lower edge.
 */
const FOOT = HORIZON + 40;
const shrine = (x: number, height: number, lamp: string) => (_: land.Dice, fill: string) =>
  temple(x, FOOT, height, fill, lamp);
/**
 * The tallest temple comes last, so it stands in front of the two at its sides.
 */
const city = (lamp: string) => (_: land.Dice, fill: string) =>
  temple(220, FOOT, 250, fill, lamp) + temple(880, FOOT, 280, fill, lamp) + temple(540, FOOT, 370, fill, lamp);

// oxfmt-ignore
const BIOMES: readonly Biome[] = [
  { sky: '#3A1C66', dusk: '#FF9A4A', sun: [540, 600, 170, '#FFE9A8'], plant: land.palm, landmark: shrine(540, 350, '#FFD27A') },
  { sky: '#0C3450', dusk: '#6FE0C4', sun: [830, 470, 70, '#F0FFF6'], plant: land.broadleaf,
    landmark: (roll, fill) => land.waterfall(roll, 480, FOOT, 340, fill) },
  { sky: '#0C0E40', dusk: '#6A7CE8', sun: [380, 540, 140, '#EEF2FF'], plant: land.palm, landmark: city('#7CF0E6') },
  { sky: '#2C0A24', dusk: '#F2542E', sun: [210, 540, 60, '#FFC89A'], plant: land.acacia,
    landmark: (roll, fill) => land.volcano(roll, 600, FOOT, 340, fill) },
  { sky: '#123A30', dusk: '#C8E070', sun: [700, 560, 110, '#FBFFD2'], plant: land.bamboo, landmark: shrine(420, 320, '#F4FFB0') },
  { sky: '#24105A', dusk: '#E266D2', sun: [760, 520, 100, '#FFE2FA'], plant: land.toadstool, landmark: shrine(500, 330, '#8CFFF0') },
  { sky: '#54284A', dusk: '#FFC85A', sun: [330, 630, 130, '#FFF6D2'], plant: land.acacia, landmark: city('#FFF0B0') },
  { sky: '#0A0618', dusk: '#B8304E', sun: [540, 560, 190, '#FF8A6A'], plant: land.broadleaf, landmark: shrine(540, 400, '#FF6A3A') },
];

function scene({ sky, dusk, sun: [sunX, sunY, radius, sun], plant, landmark }: Biome, seed: number): string {
  const roll = dice(seed);
  // `near` is the share of FOG in a layer's colour. It rises from 0.08 at the far ridge to 0.82 at
  // the plants beside the landmark, which sets the layers apart.
  const tone = (near: number) => blend(blend(dusk, sky, 0.45), FOG, near);
  // The forest lies far below the causeway: rows of crowns with mist between them.
  const canopy = times(7, (row) => {
    // The square spreads the rows as they come closer: the first lies at 954, the second at 988
    // and the seventh at 2178, just past the lower edge.
    const y = HORIZON + 90 + 34 * row * row;
    const crowns = times(9 - row, (index) => {
      // Each crown stays in the middle of its own slot, so a row has no large holes. The first row
      // has 9 slots of 120 pixels, and its first crown falls between 24 and 96.
      const x = ((index + roll(0.2, 0.8)) * WIDTH) / (9 - row);
      // The share of green grows from 0.3 in the farthest row to 0.78 in the nearest.
      const leaves = blend(blend(FOG, '#1A6A58', 0.3 + 0.08 * row), dusk, 0.07);
      return foliage(roll, x, y + roll(-1, 1) * (10 + 9 * row), 70 + 26 * row, 26 + 16 * row, leaves);
    });
    // The mist goes over its own row and under the next. For the first row it runs from 934 to
    // 978, so it is solid before the second row at 988.
    return crowns + wash(`mist${row}`, [y - 20 - 12 * row, FOG, 0], [y + 24 + 16 * row, FOG]);
  });
  const overhang = [0, WIDTH].map((x) =>
    times(6, (index) => {
      // Lower fronds turn further, from about 5 to 50 degrees. The right side uses 180 minus the
      // angle, which mirrors it, but with rolls of its own.
      const angle = 5 + index * 9 + roll(-10, 10);
      return frond(
        x,
        -40 + index * 44,
        roll(240, 380) - index * 16,
        x === 0 ? angle : 180 - angle,
        blend(sky, '#05030C', 0.62),
      );
    }),
  );
  const fireflies = times(36, () => {
    const [x, y] = [roll(0, WIDTH), roll(HORIZON + 60, 1500)];
    return `<circle cx="${x}" cy="${y}" r="${roll(2, 4.5)}" fill="${sun}" fill-opacity="${roll(0.3, 0.8)}"/>`;
  });
  return drawing(
    WIDTH,
    HEIGHT,
    [
      wash('sky', [0, blend(sky, '#05030C', 0.4)], [300, sky], [560, blend(sky, dusk, 0.5)], [780, dusk]),
      land.stars(roll, 130, WIDTH, 480),
      glow('halo', sunX, sunY, 380 + radius, 300 + radius, sun, 0.5),
      `<circle cx="${sunX}" cy="${sunY}" r="${radius}" fill="${sun}"/>`,
      land.clouds(roll, 'clouds', WIDTH, 380, 700, dusk),
      ridge(roll, WIDTH, 740, 56, 0.9, tone(0.08)),
      wash('haze', [680, dusk, 0], [HORIZON, dusk, 0.55]),
      ridge(roll, WIDTH, 810, 34, 0.4, tone(0.36)),
      landmark(roll, tone(0.62)),
      times(14, (index) => plant(roll, index * 83 + roll(-20, 20), FOOT + 20, roll(80, 130), tone(0.82))),
      wash('fog', [HORIZON - 50, FOG, 0], [HORIZON + 60, FOG]),
      [30, 150, 950, 1060].map((x) => plant(roll, x, FOOT + 120, 210 + 0.42 * Math.abs(x - 540), FOG)).join(''),
      canopy,
      blurred('fireflies', 1.5, fireflies),
      ...overhang,
    ].join(''),
  );
}

/**
 * Seeds follow the table's order, from 41 up, so a biome put in the middle gives those behind it
 * new seeds and new file numbers.
 */
export const templeScenes = BIOMES.map((biome, index) => () => scene(biome, 41 + index));
