/*
 * Paints tall space backdrops as SVG, one for each entry of a table of biomes. A scene stacks its
 * layers from back to front: the sky, two veils of gas, stars, an optional galaxy, the planets,
 * and last a dark glow where the ribbon ends. One seeded dice passes through the stars, the galaxy
 * and the planets in that order, so an extra roll in an early layer changes the later ones. The
 * gas takes its noise from the seed itself and leaves the dice alone.
 */
import { drawing } from '../paint';
import { glow } from '../scenery';
import { blend, blurred, dice, stars, times, wash, type Dice } from './landscape';

const WIDTH = 1080;
const HEIGHT = 2160;
/** Where the ribbon ends on screen. Obstacles come out of the fog there, so the sky is dark and empty around it. */
const RIBBON_END = 0.46 * HEIGHT;
/**
 * The sky starts from this colour, the planets' shaded sides sink into it and the glow at the
 * ribbon's end is filled with it, so a change here shifts all three together.
 */
const FOG = '#0B0922';

/**
 * Positions and radius are in pixels of the 1080 by 2160 scene. `ringTilt` is in degrees and turns
 * the whole globe; without it there are no rings and the globe leans by -14.
 */
type Planet = readonly [x: number, y: number, radius: number, light: string, dark: string, ringTilt?: number];
type Biome = {
  /**
   * The first colour tints the middle of the sky and the upper gas, the second the bottom of the
   * sky and the lower gas.
   */
  readonly nebula: readonly [string, string];
  /**
   * Painted in this order, so a later planet covers an earlier one where they overlap.
   */
  readonly planets: readonly Planet[];
  readonly galaxy?: true;
};

// oxfmt-ignore
const BIOMES: readonly Biome[] = [
  { nebula: ['#7A3FF2', '#2AA8F2'], planets: [[830, 640, 150, '#FFD29A', '#C2487A', -18], [150, 800, 44, '#C6F4FF', '#4A5AD8']] },
  { nebula: ['#0FA8A0', '#3A5AF2'], planets: [[90, 700, 260, '#9AF2E0', '#1A52B8'], [900, 560, 52, '#FFF0C8', '#A8789A']] },
  { nebula: ['#E0389A', '#7A3FF2'], planets: [[930, 830, 66, '#FFD6F0', '#8A38C8']], galaxy: true },
  { nebula: ['#F2622A', '#B8246A'], planets: [[980, 620, 280, '#FFC85A', '#C22A3A'], [230, 720, 58, '#FFE2C8', '#8A3A5A', 24]] },
  { nebula: ['#2A6AF2', '#8AE2FF'], planets: [[270, 620, 140, '#F0FAFF', '#4A82E0', 20], [880, 800, 48, '#D8D2FF', '#5A48B8']] },
  { nebula: ['#28B85A', '#1A8AB8'], planets: [[850, 690, 170, '#DCF58A', '#167A6A'], [600, 480, 34, '#F4FFE0', '#5A9A8A'], [130, 820, 62, '#9AE8FF', '#2A4AA8']] },
  { nebula: ['#E0A02A', '#8A3BE8'], planets: [[140, 850, 80, '#FFE9A8', '#A8562A', -26]], galaxy: true },
  { nebula: ['#C21E4A', '#4A2BE0'], planets: [[540, 520, 190, '#FF9A8A', '#3A0E5A', -9], [950, 860, 38, '#FFD8D0', '#8A3A6A']] },
];

/**
 * The ids given to the washes, gases and glows must differ within one drawing, because fills and
 * masks find their definitions by id; hence the planet's index in its id.
 */
function scene({ nebula: [first, second], planets, galaxy }: Biome, seed: number): string {
  const roll = dice(seed);
  return drawing(
    WIDTH,
    HEIGHT,
    [
      wash('night', [0, FOG], [700, blend(FOG, first, 0.24)], [HEIGHT, blend(FOG, second, 0.2)]),
      gas(
        'high',
        seed,
        first,
        glow('a', 260, 480, 900, 620, '#FFFFFF', 1) + glow('b', 1080, 1360, 520, 520, '#FFFFFF', 1),
      ),
      gas(
        'low',
        seed + 50,
        second,
        glow('c', 900, 700, 720, 480, '#FFFFFF', 1) + glow('d', 0, 1280, 520, 520, '#FFFFFF', 1),
      ),
      stars(roll, 620, WIDTH, 1600),
      galaxy ? spiral(roll, blend(first, '#FFFFFF', 0.55)) : '',
      ...planets.map((planet, index) => globe(roll, `planet${index}`, planet)),
      glow('depth', 540, RIBBON_END, 420, 230, FOG, 0.95),
    ].join(''),
  );
}

/** Wisps of one colour, as dense as `where` is bright. */
function gas(id: string, seed: number, colour: string, where: string): string {
  // The colour matrix drops the noise's colours and makes alpha 2.3 * red - 0.62: nothing below a
  // red of about 0.27, 0.53 at 0.5, and solid from about 0.7. That cuts even noise into separate
  // wisps. The flood then colours them, and the mask limits them to the white glows in `where`.
  return `<filter id="${id}" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
    <feTurbulence type="fractalNoise" baseFrequency=".0026 .0038" numOctaves="5" seed="${seed}"/>
    <feColorMatrix values="0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 2.3 0 0 0 -.62" result="wisps"/>
    <feFlood flood-color="${colour}"/><feComposite operator="in" in2="wisps"/></filter>
    <mask id="${id}-where">${where}</mask><g mask="url(#${id}-where)"><rect width="100%" height="100%" filter="url(#${id})"/></g>`;
}

/**
 * The order inside the group gives the depth: far half of the rings, disc, belts clipped to the
 * disc, shading, near half of the rings. The shading's bright spot is up and to the left, and it
 * turns with the tilt.
 */
function globe(roll: Dice, id: string, [x, y, radius, light, dark, ringTilt]: Planet): string {
  const belts = times(16, (index) => {
    // Belts start from 1.15 radii above the centre and end 0.725 below it, for example -172.5 to
    // 108.75 at radius 150. Each sags by 0.15 radii in its middle, so the first must start above
    // the disc to cover its top.
    const top = (index / 8 - 1.15) * radius;
    return `<path d="M${-radius} ${top}q${radius} ${0.3 * radius} ${2 * radius} 0" fill="none" stroke="${blend(light, dark, roll(0, 0.9))}" stroke-opacity=".7" stroke-width="${roll(0.04, 0.16) * radius}"/>`;
  });
  // A sweep of 1 draws the upper halves of the ellipses, which belong behind the disc, and 0 the
  // lower halves, which pass in front. No dice are used, so both halves match in colour and width.
  const rings = (sweep: number) =>
    ringTilt === undefined
      ? ''
      : times(6, (index) => {
          // Half widths run from 1.35 to 1.9 radii, so at radius 150 from 202.5 to 285.
          const wide = radius * (1.35 + 0.11 * index);
          // The fourth ring is almost clear, which leaves a dark gap between the inner and the
          // outer rings.
          return `<path d="M${-wide} 0A${wide} ${0.24 * wide} 0 0 ${sweep} ${wide} 0" fill="none" stroke="${blend(light, dark, 0.1 * index)}" stroke-opacity="${index === 3 ? 0.15 : 0.7}" stroke-width="${0.035 * radius}"/>`;
        });
  // The shading is half a pixel larger than the disc, so that no bright rim of the base colour
  // shows around the dark side.
  return `${glow(`${id}-air`, x, y, 1.7 * radius, 1.7 * radius, light, 0.5)}<g transform="translate(${x} ${y}) rotate(${ringTilt ?? -14})">
    <radialGradient id="${id}-shade" cx=".3" cy=".24" r=".86"><stop stop-color="#FFF" stop-opacity=".3"/><stop offset=".42" stop-color="${dark}" stop-opacity=".08"/><stop offset=".72" stop-color="${blend(dark, FOG, 0.6)}" stop-opacity=".72"/><stop offset="1" stop-color="${FOG}" stop-opacity=".96"/></radialGradient>
    <clipPath id="${id}"><circle r="${radius}"/></clipPath>${rings(1)}<circle r="${radius}" fill="${blend(light, dark, 0.3)}"/>
    <g clip-path="url(#${id})">${belts}</g><circle r="${radius + 0.5}" fill="url(#${id}-shade)"/>${rings(0)}</g>`;
}

/**
 * Even and odd dots form two arms half a turn apart, each winding 6.5 radians, a little over one
 * turn, from centre to edge. Multiplying two rolls keeps most dots close to their arm, with a few
 * up to 0.48 radians off. Opacity falls with distance: at 0.9 it goes from about 1 near the core
 * to 0.135 at the rim.
 */
function spiral(roll: Dice, colour: string): string {
  const arms = (count: number, size: number, opacity: number) =>
    `<g transform="translate(470 610) rotate(-22) scale(1 .42)">${times(count, (index) => {
      const far = roll(0.04, 1);
      const angle = (index % 2) * Math.PI + 6.5 * far + roll(-0.3, 0.3) * roll(0, 1.6);
      return `<circle cx="${420 * far * Math.cos(angle)}" cy="${420 * far * Math.sin(angle)}" r="${size * roll(0.4, 1)}" fill="${colour}" fill-opacity="${opacity * (1.15 - far)}"/>`;
    })}${glow(`core${count}`, 0, 0, 170, 170, '#FFF6E0', 0.9)}</g>`;
  // Large faint dots are blurred into a haze under small sharp ones. `count` is also part of the
  // core's id, so the two calls need different counts.
  return blurred('arms', 8, arms(700, 26, 0.16)) + arms(1100, 3.4, 0.9);
}

/**
 * Each entry draws only when called and starts new dice from its own seed, so the full picture and
 * its half-width twin show the same scene. The index sets both the seed and the number in the file
 * name: add biomes at the end to leave the others as they are.
 */
export const spaceScenes = BIOMES.map((biome, index) => () => scene(biome, 71 + index));
