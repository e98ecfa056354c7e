import sharp from 'sharp';

import type { Point, Solid } from './solids';

/** A surface's material. `colour` is its colour on screen in even light. */
export type Material = {
  readonly colour: string;
  /** 0 is a mirror, 1 is chalk. */
  readonly rough?: number;
  /** 0 is plastic, 1 is metal. */
  readonly metal?: number;
  /** How much light the material emits. */
  readonly glow?: number;
};
export type Part = readonly [solid: Solid, material: Material];
export type Shot = {
  readonly parts: readonly Part[];
  readonly width: number;
  readonly height: number;
  /** The height of the view at the origin, in scene units. */
  readonly frame?: number;
  /** The camera's distance; a larger one flattens the perspective. */
  readonly eye?: number;
};

type Vector = [number, number, number];
const unit = ([x, y, z]: Point): Vector => {
  const length = Math.hypot(x, y, z);
  return [x / length, y / length, z / length];
};

/**
 * The lighting of all pictures: a large soft key light above, a violet rim light behind on the right, dark elsewhere.
 */
const KEY = unit([-0.42, 0.86, 0.62]);
const KEY_LIGHT: Vector = [2.5, 2.32, 2.12];
const BACK = unit([0.82, 0.18, -0.5]);
const BACK_LIGHT: Vector = [0.65, 0.32, 1.35];
const SKY: Vector = [0.62, 0.54, 1.02];
const GROUND: Vector = [0.3, 0.13, 0.62];

const { exp, max, min, sqrt } = Math;
const smooth = (from: number, to: number, value: number) => {
  const t = max(0, min(1, (value - from) / (to - from)));
  return t * t * (3 - 2 * t);
};
const toLinear = (channel: number) => (channel / 255) ** 2.2;
const linear = (hex: string): Vector => [1, 3, 5].map((at) => toLinear(parseInt(hex.slice(at, at + 2), 16))) as Vector;

/** The environment's light in the direction (x, y, z), blurred by `rough`. */
function surroundings(x: number, y: number, z: number, rough: number, out: Vector): void {
  const up = smooth(-0.7 - rough, 0.8 + rough, y);
  const blur = 0.08 + 0.5 * rough;
  const power = 1 / (0.5 + 2.2 * rough);
  const lamp = power * smooth(0.78 - blur, 0.78 + blur * 0.7, x * KEY[0] + y * KEY[1] + z * KEY[2]);
  const strip = power * smooth(0.62 - blur, 0.62 + blur, x * BACK[0] + y * BACK[1] + z * BACK[2]);
  const side = 0.45 * power * smooth(0.7 - blur, 0.7 + blur, -0.93 * x + 0.1 * y + 0.35 * z);
  out[0] = GROUND[0] * 0.55 * (1 - up) + SKY[0] * 0.62 * up + 2.5 * lamp + 1.15 * strip + side;
  out[1] = GROUND[1] * 0.55 * (1 - up) + SKY[1] * 0.62 * up + 2.35 * lamp + 0.62 * strip + 0.66 * side;
  out[2] = GROUND[2] * 0.55 * (1 - up) + SKY[2] * 0.62 * up + 2.2 * lamp + 1.9 * strip + 0.36 * side;
}

/** Ray-marches the parts under the studio lighting into a PNG with a transparent background. */
export async function photograph({ parts, width, height, frame = 2, eye = 9 }: Shot): Promise<Buffer> {
  const solids = parts.map(([solid]) => solid);
  const looks = parts.map(([, { colour, rough = 0.35, metal = 0, glow = 0 }]) => ({
    colour: linear(colour),
    rough,
    metal,
    glow,
  }));
  const count = solids.length;
  const fields = solids.map(({ field }) => field);
  const bounds = Float64Array.from(solids.flatMap(({ at, reach }) => [...at, reach]));
  let nearest = 0;

  /** The distance to the nearest shape: exact below `care`, and never an overestimate above it. */
  const distance = (x: number, y: number, z: number, care = 0.12): number => {
    let best = 1e9;
    for (let i = 0; i < count; i += 1) {
      const dx = x - (bounds[i * 4] as number);
      const dy = y - (bounds[i * 4 + 1] as number);
      const dz = z - (bounds[i * 4 + 2] as number);
      const outer = sqrt(dx * dx + dy * dy + dz * dz) - (bounds[i * 4 + 3] as number);
      if (outer > best) continue;
      const d = outer > care ? outer : (fields[i] as (x: number, y: number, z: number) => number)(x, y, z);
      if (d < best) {
        best = d;
        nearest = i;
      }
    }
    return best;
  };

  const scale = frame / height;
  const front = max(...solids.map(({ at, reach }) => at[2] + reach));
  const back = min(...solids.map(({ at, reach }) => at[2] - reach));
  const mirror: Vector = [0, 0, 0];

  /** Traces the ray of one picture position and writes its colour to `out`; false when it hits nothing. */
  const look = (column: number, row: number, out: Vector): boolean => {
    const [dx, dy, dz] = unit([(column - width / 2) * scale, (height / 2 - row) * scale, -eye]);
    let t = (eye - front) / -dz;
    const end = (eye - back) / -dz;
    let d = 1;
    for (let step = 0; step < 160 && t < end; step += 1) {
      d = distance(dx * t, dy * t, eye + dz * t);
      if (d < 0.0006) break;
      t += d * 0.92;
    }
    if (d > 0.003) return false;
    const [x, y, z] = [dx * t, dy * t, eye + dz * t];
    distance(x, y, z);
    const { colour, rough, metal, glow } = looks[nearest] as (typeof looks)[number];
    const e = 0.003;
    const a = distance(x + e, y - e, z - e);
    const b = distance(x - e, y - e, z + e);
    const c = distance(x - e, y + e, z - e);
    const f = distance(x + e, y + e, z + e);
    const [nx, ny, nz] = unit([a - b - c + f, -a - b + c + f, -a + b - c + f]);

    // Soft shadow and ambient occlusion at this point.
    let lit = 1;
    for (let s = 0.03, step = 0; s < 2.4 && step < 28 && lit > 0; step += 1) {
      const free = distance(
        x + nx * 0.012 + KEY[0] * s,
        y + ny * 0.012 + KEY[1] * s,
        z + nz * 0.012 + KEY[2] * s,
        0.1 + 0.25 * s,
      );
      lit = min(lit, 0.5 + (2.2 * free) / s);
      s += max(0.025, min(0.3, free * 0.8));
    }
    lit = smooth(0, 1, lit);
    let open = 1;
    for (let i = 1, weight = 1.15; i <= 5; i += 1, weight *= 0.72) {
      const s = 0.02 + 0.025 * i * i;
      open -= (weight * max(0, s - distance(x + nx * s, y + ny * s, z + nz * s, s))) / (s * 4.2);
    }
    open = max(0.08, open);

    const direct = max(0, (nx * KEY[0] + ny * KEY[1] + nz * KEY[2] + 0.18) / 1.18) * lit;
    const up = 0.5 + 0.5 * ny;
    const seen = max(0, -(nx * dx + ny * dy + nz * dz));
    const edge = (1 - seen) ** 5;
    const behind = max(0, nx * BACK[0] + ny * BACK[1] + nz * BACK[2]) * (0.35 + 0.65 * (1 - seen) ** 2);
    const [rx, ry, rz] = [dx + 2 * seen * nx, dy + 2 * seen * ny, dz + 2 * seen * nz];
    surroundings(rx, ry, rz, rough, mirror);
    // Metal that faces the camera would reflect only darkness, so it reflects a pale backdrop instead.
    const wall = 1.3 * metal * smooth(-0.1, 1, 0.96 * rz + 0.28 * ry);
    const gloss = (0.035 + 0.5 * edge * (1 - rough)) * (1 - metal);
    const shade = min(1, open * 1.15) * (0.6 + 0.4 * lit);
    let brightest = 0.001;
    for (let i = 0; i < 3; i += 1) {
      const own = colour[i] as number;
      // Light that bounces inside a corner takes the colour of its walls: corners darken without greying.
      const corner = open / (open + (1 - open) * (1 - 0.75 * own));
      const around = ((GROUND[i] as number) * (1 - up) + (SKY[i] as number) * up) * corner * 0.62;
      const matt =
        own * ((KEY_LIGHT[i] as number) * 0.44 * direct + around + (BACK_LIGHT[i] as number) * behind * open);
      const shine = ((mirror[i] as number) + wall) * shade * (gloss + metal * (own + (1 - own) * edge));
      out[i] = matt * (1 - 0.82 * metal) + shine + own * glow;
      brightest = max(brightest, out[i] as number);
    }
    // Tone mapping: half of an overbright colour goes towards white and half keeps its hue.
    const kept = (1 - exp(-1.35 * brightest)) / brightest;
    for (let i = 0; i < 3; i += 1) out[i] = 0.54 * (1 - exp(-1.35 * (out[i] as number)) + (out[i] as number) * kept);
    return true;
  };

  // Anti-aliasing: one sample for each pixel, then four where neighbouring pixels differ.
  const first = new Float32Array(width * height * 4);
  const light: Vector = [0, 0, 0];
  const add = (into: Float32Array, at: number, column: number, row: number) => {
    if (!look(column, row, light)) return;
    for (let i = 0; i < 3; i += 1) into[at + i] = (into[at + i] as number) + (light[i] as number);
    into[at + 3] = (into[at + 3] as number) + 1;
  };
  for (let row = 0, at = 0; row < height; row += 1)
    for (let column = 0; column < width; column += 1, at += 4) add(first, at, column + 0.5, row + 0.5);

  const contrast = (at: number, other: number) => {
    let most = 0;
    for (let i = 0; i < 4; i += 1) most = max(most, Math.abs((first[at + i] as number) - (first[other + i] ?? 0)));
    return most;
  };
  const pixels = Buffer.alloc(width * height * 4);
  const sum = new Float32Array(4);
  for (let row = 0, at = 0; row < height; row += 1) {
    for (let column = 0; column < width; column += 1, at += 4) {
      const busy =
        max(contrast(at, at - 4), contrast(at, at + 4), contrast(at, at - 4 * width), contrast(at, at + 4 * width)) >
        0.045;
      sum.set(first.subarray(at, at + 4));
      if (busy) {
        sum.fill(0);
        for (const [x, y] of [
          [0.125, 0.375],
          [0.625, 0.125],
          [0.875, 0.625],
          [0.375, 0.875],
        ] as const)
          add(sum, 0, column + x, row + y);
      }
      const hits = sum[3] as number;
      if (hits === 0) continue;
      for (let i = 0; i < 3; i += 1) pixels[at + i] = Math.round(255 * min(1, (sum[i] as number) / hits) ** (1 / 2.2));
      pixels[at + 3] = Math.round((255 * hits) / (busy ? 4 : 1));
    }
  }
  return sharp(pixels, { raw: { width, height, channels: 4 } })
    .png({ compressionLevel: 1 })
    .toBuffer();
}
