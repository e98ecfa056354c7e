import { BufferGeometry, Color, Float32BufferAttribute } from 'three';

import type { Box, Vector } from '@/games/zirazud-uzuder/engine';

/** The scene has no lights: a face's brightness depends on its direction and is baked into its vertex colours. */
export type Shade = readonly [top: number, front: number, right: number, left: number, back: number];

/** A horizontal stripe; `to` is its upper edge as a share of the box's height. */
export type Band = { readonly to: number; readonly color: string };

export type BoxSpec = {
  /** From the bottom up. */
  readonly bands: readonly Band[];
  /** The last band's colour by default. */
  readonly top?: string;
  /** Metres of one texture tile, across and up. */
  readonly uvScale?: readonly [number, number];
  /** Metres over which the sides darken toward their base; 0 for not at all. */
  readonly ao?: number;
};

export type ShadedBox = { readonly box: Box; readonly spec: BoxSpec };

/** Triangles as they are collected: a position, a colour and a texture coordinate for each vertex. */
type GeoBuf = { readonly pos: number[]; readonly col: number[]; readonly uv: number[] };
type Corner = readonly [at: Vector, color: Color, u: number, v: number];

const UNDERSIDE_SHADE = 0.3;

export const solid = (color: string): Band[] => [{ to: 1, color }];

/** Boxes as one geometry, drawn in their order. Only textured ones need texture coordinates. */
export function shadedBoxes(boxes: readonly ShadedBox[], shade: Shade, withUv = false): BufferGeometry {
  const buf: GeoBuf = { pos: [], col: [], uv: [] };
  for (const { box, spec } of boxes) addBox(buf, box, spec, shade);
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new Float32BufferAttribute(buf.pos, 3));
  geometry.setAttribute('color', new Float32BufferAttribute(buf.col, 3));
  if (withUv) geometry.setAttribute('uv', new Float32BufferAttribute(buf.uv, 2));
  geometry.computeBoundingSphere();
  return geometry;
}

function addBox(buf: GeoBuf, { x0, y0, z0, x1, y1, z1 }: Box, spec: BoxSpec, shade: Shade): void {
  const { bands, uvScale: [su, sv] = [1, 1], ao = 1.1 } = spec;
  const aoK = (y: number) => (ao > 0 ? 0.6 + 0.4 * Math.min(1, (y - y0) / ao) : 1);
  const sides = [
    [x0, z1, x1, z1, shade[1]],
    [x1, z1, x1, z0, shade[2]],
    [x1, z0, x0, z0, shade[4]],
    [x0, z0, x0, z1, shade[3]],
  ] as const;
  for (const [xa, za, xb, zb, k] of sides) {
    const u = Math.hypot(xb - xa, zb - za) / su;
    let ya = y0;
    for (const { to, color } of bands) {
      const yb = y0 + (y1 - y0) * to;
      const low = colorOf(color, k * aoK(ya));
      const high = colorOf(color, k * aoK(yb));
      // Texture coordinates follow the height above the ground, so that the textures of stacked boxes line up.
      quad(
        buf,
        [[xa, ya, za], low, 0, ya / sv],
        [[xb, ya, zb], low, u, ya / sv],
        [[xb, yb, zb], high, u, yb / sv],
        [[xa, yb, za], high, 0, yb / sv],
      );
      ya = yb;
    }
  }

  const topColor = colorOf(spec.top ?? bands.at(-1)?.color, shade[0]);
  const top = (x: number, z: number): Corner => [[x, y1, z], topColor, x / su, z / sv];
  quad(buf, top(x0, z1), top(x1, z1), top(x1, z0), top(x0, z0));
  if (y0 <= 0.01) return;
  const underColor = colorOf(bands[0]?.color, UNDERSIDE_SHADE);
  const under = (x: number, z: number): Corner => [[x, y0, z], underColor, 0, 0];
  quad(buf, under(x0, z0), under(x1, z0), under(x1, z1), under(x0, z1));
}

function quad({ pos, col, uv }: GeoBuf, a: Corner, b: Corner, c: Corner, d: Corner): void {
  for (const [at, color, u, v] of [a, b, c, a, c, d]) {
    pos.push(...at);
    col.push(color.r, color.g, color.b);
    uv.push(u, v);
  }
}

/** In the renderer's linear colour space. */
function colorOf(hex: string | undefined, brightness: number): Color {
  const color = new Color(hex).multiplyScalar(brightness);
  return color.setRGB(Math.min(1, color.r), Math.min(1, color.g), Math.min(1, color.b));
}
