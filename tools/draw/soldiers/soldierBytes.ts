import sharp from 'sharp';

import type { OutpostKind } from '@/games/zirazud-uzuder/engine';
import { HEAD_X, PICTURE_HEIGHT_M } from '@/games/zirazud-uzuder/sprites/soldierLayout';

import { put } from '../models';
import { photograph } from '../studio';
import { uniforms } from './uniforms';

const SIZES: Readonly<Record<OutpostKind, readonly [width: number, height: number]>> = {
  rifleman: [141, 400],
  rusher: [104, 280],
  sniper: [100, 280],
  heavy: [126, 280],
  boss: [140, 320],
};

/** Few colours make the files a third of their size. */
const COLOURS = 48;

/** The soldiers' sprites as the JSON that the game carries: each a PNG file in base64, 8-bit RGBA. */
export async function soldierBytes(): Promise<string> {
  const kinds = Object.keys(SIZES) as OutpostKind[];
  const sprites = await Promise.all(kinds.map(async (kind) => [kind, await sprite(kind)]));
  return JSON.stringify(Object.fromEntries(sprites));
}

async function sprite(kind: OutpostKind) {
  const [width, height] = SIZES[kind];
  const headOffset = (HEAD_X[kind] - 0.5) * (width / height) * PICTURE_HEIGHT_M;
  const parts = put(uniforms[kind](), [headOffset, -PICTURE_HEIGHT_M / 2, 0]);
  const photo = await photograph({ parts, width, height, frame: PICTURE_HEIGHT_M, eye: 60 });
  const reduced = await sharp(photo).png({ palette: true, colours: COLOURS, dither: 0 }).toBuffer();
  const png = await sharp(reduced).ensureAlpha().png({ palette: false, compressionLevel: 9 }).toBuffer();
  return { width, height, base64: png.toString('base64') };
}
