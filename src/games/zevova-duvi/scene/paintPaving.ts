import type { Texture } from 'three';

import { paintTexture } from '@/games/runner-kit/scene/paintTexture';
import { hash32 } from '@/games/seeded/hash32';

/** Pale slabs in a running bond, which the models' colours tint. Their joints rushing by are what shows the speed. */
export function paintPaving(): Texture {
  const slab = 32;
  const shades = ['#FFFFFF', '#EEE8E0', '#DCD8D0', '#F6EEE0', '#D0D8C0'];
  const slabs = Array.from({ length: 16 }, (_, index) => shades[hash32(`slab ${index}`) % shades.length]);
  return paintTexture(4 * slab, 4 * slab, (column, row) => {
    const lane = Math.floor(column / slab);
    const along = (row + (lane % 2) * (slab / 2)) % (4 * slab);
    if (along % slab === 0 || (column + 1) % slab < 2) return '#94867E';
    return slabs[4 * lane + Math.floor(along / slab)] ?? '#FFFFFF';
  });
}
