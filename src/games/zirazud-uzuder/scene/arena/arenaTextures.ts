import type { DataTexture } from 'three';

import { paintTexture } from '@/games/runner-kit/scene/paintTexture';

import { ARENA_LOOKS, type ArenaName, isMetal } from './arenaLooks';
import { noise, smooth } from './noise';

/** Texels are numbers of the form 0xRRGGBB. An array or string for each of 300,000 texels would be slow on a phone. */
type Texel = number;

/** A street's texel at column `c` and row `r`, which is `x` metres from the centre line and `z` along it. */
type StreetRule = (color: Texel, brightness: number, x: number, z: number, c: number, r: number) => Texel;

const ROWS = 128;
const METRES_A_TEXEL = 0.1875;
const WHITE = 0xffffff;
const PAVEMENT = texelOf(ARENA_LOOKS.city.ground);
const { abs, floor, min, sqrt } = Math;

/** Kept for as long as the app runs. */
const textures = new Map<string, DataTexture>();

const STREET_RULES: Readonly<Record<ArenaName, StreetRule>> = {
  city(color, b, x, z, c, r) {
    const d1 = sqrt((x - 6) ** 2 + (z - 9) ** 2);
    const d2 = sqrt((x + 9) ** 2 + (z - 19) ** 2);
    const scorch = d1 < 2.2 || d2 < 1.6 ? 0.45 + (0.25 * min(d1, d2)) / 2.2 : 1;
    if (abs(x) > 21.5) return shadeHex(PAVEMENT, abs(x) > 23.4 ? b * 0.7 : b);
    if (abs(x) < 0.12 && z % 6 < 3) return shadeHex(0xc9c3ae, 0.85 + 0.1 * noise(c, r, 4));
    return shadeHex(color, b * scorch);
  },
  desert(color, b, x, _z, c, r) {
    const rut = abs(abs(x + 1) - 3) < 0.25 ? 0.82 : 1;
    return shadeHex(color, b * rut * (0.92 + 0.12 * smooth(c, r, 18, 7)));
  },
  docks(color, b, x, z, c, r) {
    const puddle = smooth(c, r, 10, 5) > 0.82 ? 0.75 : 1;
    if (abs(abs(x) - 7) < 0.15) return shadeHex(0xc9a227, 0.8 * puddle);
    return shadeHex(color, b * (z % 6 < 0.12 || (x + 24) % 6 < 0.12 ? 0.6 : 1) * puddle);
  },
  railyard(color, b, x, z, c, r) {
    const fromTrack = min(abs(x), abs(abs(x) - 12));
    if (abs(fromTrack - 0.72) < 0.08) return shadeHex(0x9aa0a6, 0.9);
    if (fromTrack < 1.3 && z % 0.7 < 0.22) return shadeHex(0x4a3828, 0.85 + 0.1 * noise(c, r, 5));
    return shadeHex(color, b * (0.9 + 0.14 * noise(c, r, 3)));
  },
  airfield(color, b, x, z, c, r) {
    if (abs(x) < 0.3 && z % 12 < 6) return shadeHex(0xd8d8d0, 0.82);
    if (abs(abs(x) - 18) < 0.25) return shadeHex(0xd8d8d0, 0.7);
    return shadeHex(color, abs(abs(x) - 4) < 0.6 && smooth(c, r, 14, 4) > 0.55 ? b * 0.7 : b);
  },
  fortress(color, b, x, z) {
    const row = floor(z / 2);
    const isJoint = z % 2 < 0.1 || (x + 24 + (row % 2)) % 2 < 0.1;
    return shadeHex(color, b * (isJoint ? 0.62 : 0.92 + 0.1 * noise(floor((x + 24) / 2), row, 7)));
  },
};

/** 48 m across the street and 24 m along it. */
export function streetTexture(arena: ArenaName): DataTexture {
  const color = texelOf(ARENA_LOOKS[arena].street);
  const rule = STREET_RULES[arena];
  return makeTex(`street-${arena}`, 256, (c, r) => {
    const brightness = 0.88 + 0.16 * smooth(c, r, 6, 3) + 0.06 * noise(c, r, 9);
    return rule(color, brightness, c * METRES_A_TEXEL - 24, r * METRES_A_TEXEL, c, r);
  });
}

/** Grey except for the windows, so that a building's vertex colour can tint it. */
export function facadeTexture(arena: ArenaName): DataTexture {
  return makeTex(`facade-${arena}`, 128, (c, r) => {
    const grain = 0.9 + 0.1 * noise(c, r, 11);
    if (isMetal(arena)) return shadeHex(WHITE, c % 8 < 3 ? 0.78 * grain : grain);
    const ix = c % 32;
    const iy = r % 32;
    const bay = noise(floor(c / 32), floor(r / 32), arena.length);
    if (arena === 'fortress') {
      if (ix > 14 && ix < 18 && iy > 4 && iy < 26 && bay < 0.3) return 0x1a1612;
      const isMortar = r % 16 < 1 || (c + (floor(r / 16) % 2) * 12) % 24 < 1;
      return shadeHex(WHITE, isMortar ? grain * 0.72 : grain);
    }
    if (arena === 'desert' && ix > 11 && ix < 21 && iy > 6 && iy < 20 && bay < 0.55) return 0x2c1e14;
    if (arena === 'city' && ix > 8 && ix < 24 && iy > 7 && iy < 25) {
      if (bay > 0.86) return 0xffb060;
      return bay < 0.2 ? 0x0c0c0e : 0x22262e;
    }
    return shadeHex(WHITE, iy < 3 ? grain * 0.8 : grain);
  });
}

/** Two rows of two bags. Grey, so that a vertex colour can tint it. */
export function sandbagTexture(): DataTexture {
  return makeTex('sandbags', 128, (c, r) => {
    const row = floor(r / 64);
    const across = abs(((c + 32 * row) % 64) - 31.5) / 32;
    const up = abs((r % 64) - 31.5) / 32;
    const rim = 1 - across ** 8 - up ** 4;
    const weave = 0.94 + 0.06 * noise(c, r, 3) - 0.05 * (c % 4 < 2 ? 1 : 0);
    // The light comes from above, and each bag bulges.
    return shadeHex(WHITE, rim < 0.12 ? 0.4 : weave * (0.62 + 0.3 * sqrt(min(1, rim)) + 0.1 * ((r % 64) / 64)));
  });
}

/** For a material's `alphaMap`: a round puff with soft, uneven edges. */
export function puffTexture(): DataTexture {
  return makeTex('puff', 128, (c, r) => {
    const fromMiddle = sqrt((c - 63.5) ** 2 + (r - 63.5) ** 2) / 64;
    const cloud = 0.75 + 0.5 * smooth(c, r, 20, 5);
    return shadeHex(WHITE, Math.max(0, 1 - fromMiddle * fromMiddle * cloud - 0.12 * cloud));
  });
}

function makeTex(key: string, width: number, texel: (c: number, r: number) => Texel): DataTexture {
  const texture = textures.get(key) ?? paintTexture(width, ROWS, texel);
  textures.set(key, texture);
  return texture;
}

function texelOf(hex: string): Texel {
  return parseInt(hex.slice(1), 16);
}

function shadeHex(color: Texel, k: number): Texel {
  return (min(255, (color >> 16) * k) << 16) | (min(255, ((color >> 8) & 255) * k) << 8) | min(255, (color & 255) * k);
}
