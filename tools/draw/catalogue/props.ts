/*
 * Shared shapes and colours for the catalogue's scenes. Some helpers return parts, each a solid
 * paired with its material; `drum` and `gem` return bare solids, so the caller picks the look.
 * `numberTile` builds on `lettering`, which turns SVG text into an outline and that into a raised
 * plate.
 */
import { materials } from '../models';
import { ball, box, disc, outlineOf, place, plate, type Point, type Solid } from '../solids';
import type { Material, Part } from '../studio';

const glossy = (colour: string): Material => ({ colour, rough: 0.16, glow: 0.05 });

/** The colours of the toys on the games' icons and covers. */
export const toy = {
  red: glossy('#F0364E'),
  orange: glossy('#FF8420'),
  yellow: glossy('#FFC826'),
  green: glossy('#2BD07E'),
  blue: glossy('#2A9CF5'),
  purple: glossy('#9B5CFF'),
  pink: glossy('#FF5FA8'),
  white: { colour: '#FFFFFF', rough: 0.3, glow: 0.16 },
  black: { colour: '#17122E', rough: 0.14 },
} as const satisfies Record<string, Material>;

export const sphere = (radius: number, at: Point, look: Material): Part => [place(ball(radius), at), look];

/** Raised lettering that faces the viewer, its digits `height` high. */
export function lettering(text: string, height: number, z: number, look: Material): Part {
  const width = 70 * text.length + 30;
  const drawn = `<text x="${width / 2}" y="86" text-anchor="middle" font-weight="900" font-size="100" letter-spacing="-3">${text}</text>`;
  const letters = plate(outlineOf(drawn, width, 100, 100), width / 200 + 0.3, 0.2, 0.03);
  return [place(letters, [0, 0, z], [0, 0, 0], height / 0.72), look];
}

/** A square tile one unit wide with a number on it. */
export function numberTile(text: string, look: Material, ink: Material): Part[] {
  const body: Part = [box(1, 1, 0.36, 0.15), look];
  // Longer numbers shrink to fit: one digit is 0.52 high, two are 0.4, four are 0.2. An empty text
  // gives a blank tile.
  return text ? [body, lettering(text, Math.min(0.52, 0.8 / text.length), 0.19, ink)] : [body];
}

/** An upright cylinder. */
export const drum = (radius: number, height: number, round: number, y = 0): Solid =>
  place(disc(radius, height, round), [0, y, 0], [90, 0, 0]);

/** A cut stone of radius 1 with its table towards the viewer. */
export function gem(sides: number): Solid {
  const step = (2 * Math.PI) / sides;
  return {
    at: [0, 0, 0],
    reach: 1.5,
    field(x, y, z) {
      const angle = Math.atan2(x, y);
      // Distance from the axis along the normal of the nearest facet; an offset of half a step
      // puts the facets between the main ones.
      const facet = (offset: number) =>
        Math.hypot(x, y) * Math.cos(angle - offset - Math.round((angle - offset) / step) * step);
      const edge = facet(0) - 0.9;
      // Each term is a plane, and `max` keeps what lies behind all of them: the table at z 0.44,
      // two sets of front slopes, and the back, which meets in a point at z -0.9.
      return Math.max(z - 0.44, 0.74 * edge + 0.67 * z, 0.4 * facet(step / 2) + 0.92 * z - 0.57, 0.7 * edge - 0.7 * z);
    },
  };
}

/**
 * With its stroke the outline is 83 of 100 wide, so the scale of 2.4 makes half of it about
 * `radius`.
 */
export const star = (radius: number, at: Point, turn: Point = [0, 0, 0]): Part => {
  const points =
    '<path d="M50 14L60 39L87 41L66 58L73 84L50 70L27 84L34 58L13 41L40 39Z" stroke="#000" stroke-width="9" stroke-linejoin="round"/>';
  return [place(plate(outlineOf(points, 100, 100, 100), 0.7, 0.2, 0.09), at, turn, radius * 2.4), materials.gold];
};
