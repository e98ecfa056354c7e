/*
 * A cover's kind decides two things that have to agree: the skin, which picks the texture, and the
 * `BoxSpec`, which gives colours and texture scale. Texture coordinates are stored only for skins
 * other than 'plain', so the `uvScale` of a parapet has no effect. Facade colours follow
 * `colorIndex`, which lets the caller vary or match boxes.
 */
import type { OutpostCover } from '@/games/zirazud-uzuder/engine';

import { type ArenaName, facadeColor, facadeTile } from './arenaLooks';
import type { Skin } from './arenaSite';
import { type Band, type BoxSpec, solid } from './geoBuf';

/**
 * The texture holds two rows of two bags, so one bag is 0.36 m wide and 0.15 m high.
 */
const SANDBAGS: BoxSpec = { bands: solid('#CDB27B'), uvScale: [0.72, 0.3], ao: 0.6 };

export const PLAYER_WALL_LOOK = SANDBAGS;

export function skinOf({ kind }: OutpostCover): Skin {
  if (kind === 'sandbag') return 'sandbags';
  return kind === 'container' || kind === 'building' ? 'facade' : 'plain';
}

export function coverLook(arena: ArenaName, { kind }: OutpostCover, colorIndex: number): BoxSpec {
  const facade = facadeColor(arena, colorIndex);
  switch (kind) {
    case 'sandbag':
      return SANDBAGS;
    case 'car': {
      const wreck = colorIndex % 2 === 1 ? '#5A4C44' : '#4A3F3A';
      const body = arena === 'city' ? wreck : '#6A6E72';
      return { bands: bands([0.2, '#18181A'], [0.6, body], [0.93, '#1E2227'], [1, '#4F433C']), top: '#3F3530' };
    }
    case 'barrier':
      return { bands: bands([0.12, '#7E7A72'], [0.78, '#A29D92'], [0.86, '#C9A227'], [1, '#B3AEA2']) };
    case 'crate':
      return { bands: bands([0.1, '#5A4026'], [0.9, '#7A5A36'], [1, '#5A4026']), top: '#86653F' };
    case 'wall':
      return { bands: bands([0.88, '#C9A576'], [1, '#A8865A']) };
    case 'block':
      return { bands: bands([0.15, '#5E6166'], [1, '#80848A']) };
    case 'barrel': {
      const [paint, hoop] = ['#8E2B22', '#5E1C17'];
      return { bands: bands([0.28, paint], [0.34, hoop], [0.68, paint], [0.74, hoop], [1, paint]) };
    }
    case 'container':
      return { bands: bands([0.05, '#1A1D21'], [0.95, facade], [1, facade]), uvScale: [4.8, 2.6], ao: 0 };
    case 'building':
    case 'parapet':
      return { bands: solid(facade), uvScale: facadeTile(arena), ao: 2 };
  }
}

/**
 * Stripes have to rise and end at 1, since each begins where the last one ended: on a barrier 1 m
 * high, 0.12 and 0.78 fill 0 to 0.12 m and 0.12 to 0.78 m.
 */
function bands(...stripes: readonly (readonly [to: number, color: string])[]): Band[] {
  return stripes.map(([to, color]) => ({ to, color }));
}
