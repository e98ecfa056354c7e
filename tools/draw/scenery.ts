/*
 * Builds small pieces of SVG as strings for a caller to join into a drawing. A glow brings its own
 * gradient, so its id must be unique in that drawing. Its strength falls as the cube of one minus
 * the squared distance: 0.42 is left halfway out and nothing at the edge, so no rim shows. Only
 * the scattered lights use chance, and their seed fixes it.
 */
import { draw } from '@/games/seeded/generator';

/** A soft light behind things. */
export const glow = (
  id: string,
  x: number,
  y: number,
  width: number,
  height: number,
  colour: string,
  strength: number,
): string =>
  `<defs><radialGradient id="${id}">${Array.from({ length: 17 }, (_, index) => {
    const share = (1 - (index / 16) ** 2) ** 3;
    return `<stop offset="${index / 16}" stop-color="${colour}" stop-opacity="${(share * strength).toFixed(4)}"/>`;
  }).join('')}</radialGradient></defs><ellipse cx="${x}" cy="${y}" rx="${width}" ry="${height}" fill="url(#${id})"/>`;

/** Small lights at rest, scattered evenly. */
export function sparkles(width: number, height: number, count: number, seed: number): string {
  const holder = { state: seed };
  // Makes the cells about square: 50 lights on 1080 by 2160 give 5 columns of 216 pixels and 10
  // rows.
  const columns = Math.ceil(Math.sqrt((count * width) / height));
  const cell = width / columns;
  return Array.from({ length: count }, (_, index) => {
    // Keeps each centre in the middle 70% of its cell, so neighbours never touch or line up in a
    // strict grid.
    const x = ((index % columns) + 0.15 + 0.7 * draw(holder)) * cell;
    const y = (Math.floor(index / columns) + 0.15 + 0.7 * draw(holder)) * cell;
    // Squaring the draw favours small lights: at width 1080 the radius runs from 1.7 to 5.4, but a
    // draw of 0.5 gives only 2.6.
    const size = (0.0016 + 0.0034 * draw(holder) ** 2) * width;
    const colour = draw(holder) < 0.4 ? '#F5E9A0' : '#C9B8FF';
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${size.toFixed(2)}" fill="${colour}" fill-opacity="${(0.25 + 0.6 * draw(holder)).toFixed(2)}"/>`;
  }).join('');
}

/** A piece with a soft shadow under it, which lifts it off a board. */
export const shadowed = (piece: string, drop: number): string =>
  `<defs><filter id="drop" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB"><feDropShadow dx="0" dy="${drop}" stdDeviation="${0.7 * drop}" flood-color="#0A0420" flood-opacity=".6"/></filter></defs><g filter="url(#drop)">${piece}</g>`;

/** A star of four points. */
export const glint = (x: number, y: number, size: number, colour = '#FFE98A'): string =>
  `<path transform="translate(${x} ${y}) scale(${size})" d="M0-1Q0 0 1 0Q0 0 0 1Q0 0-1 0Q0 0 0-1" fill="${colour}"/>`;
