import { DataTexture, LinearFilter, SRGBColorSpace } from 'three';

import type { OutpostKind } from '@/games/zirazud-uzuder/engine';
import SOLDIER_BYTES from '@assets/games/soldiers.json';

import { base64ToBytes } from './base64ToBytes';
import { decodePngRgba } from './decodePngRgba';
import { HEAD_X } from './soldierLayout';

const artOf = (kind: OutpostKind) => ({
  kind,
  aspect: SOLDIER_BYTES[kind].width / SOLDIER_BYTES[kind].height,
  headX: HEAD_X[kind],
});

export const SOLDIER_ART = {
  rifleman: artOf('rifleman'),
  rusher: artOf('rusher'),
  sniper: artOf('sniper'),
  heavy: artOf('heavy'),
  boss: artOf('boss'),
};

/** Kept for as long as the app runs. A failure is kept too, as null, so that it is not tried on every frame. */
const textures = new Map<OutpostKind, DataTexture | null>();

/** The sprite of a kind, or null when it can't be decoded: the scene then draws that kind from boxes. */
export function soldierTexture(kind: OutpostKind): DataTexture | null {
  if (!textures.has(kind)) textures.set(kind, decode(kind));
  return textures.get(kind) ?? null;
}

/** Decodes all sprites now, so that no frame of play has to. */
export function warmSoldierTextures(): DataTexture[] {
  return Object.values(SOLDIER_ART).flatMap(({ kind }) => soldierTexture(kind) ?? []);
}

function decode(kind: OutpostKind): DataTexture | null {
  try {
    const { width, height, data } = decodePngRgba(base64ToBytes(SOLDIER_BYTES[kind].base64));
    // A texture begins with its bottom row.
    const texels = new Uint8Array(data.length);
    const rowBytes = width * 4;
    for (let row = 0; row < height; row += 1) {
      texels.set(data.subarray(row * rowBytes, (row + 1) * rowBytes), (height - 1 - row) * rowBytes);
    }
    const texture = new DataTexture(texels, width, height);
    texture.colorSpace = SRGBColorSpace;
    texture.minFilter = LinearFilter;
    texture.magFilter = LinearFilter;
    texture.needsUpdate = true;
    return texture;
  } catch {
    return null;
  }
}
