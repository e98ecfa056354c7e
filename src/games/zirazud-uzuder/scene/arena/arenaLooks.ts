/*
 * Holds the colours, fog distances and shading of each arena, and picks facade colours and tile
 * sizes from the arena's name. The names come from the station type, so an arena added there won't
 * compile until `ARENA_LOOKS` has an entry for it. `ARENA_ORDER` has no such check and must be
 * extended by hand, at its end if the existing layouts are to stay as they are.
 */
import type { OutpostStation } from '@/games/zirazud-uzuder/engine';

import type { Shade } from './geoBuf';

export type ArenaName = OutpostStation['arena'];

type ArenaLook = {
  readonly sky: { readonly top: string; readonly mid: string; readonly horizon: string };
  readonly fog: string;
  /** Metres at which the fog begins, and at which it is total. */
  readonly fogNear: number;
  /**
   * The largest value, 125, is below the camera's `far` of 160, so fogged scenery fades out before
   * the far plane cuts it off.
   */
  readonly fogFar: number;
  readonly ground: string;
  readonly street: string;
  /**
   * The type demands at least one colour, which gives `facadeColor` a fallback.
   */
  readonly facades: readonly [string, ...string[]];
  /**
   * The numbers fall from first to last in every arena, and the first may exceed 1, as in the
   * desert.
   */
  readonly shade: Shade;
};

/** An arena's place in this list seeds its layout. */
export const ARENA_ORDER: readonly ArenaName[] = ['city', 'desert', 'docks', 'railyard', 'airfield', 'fortress'];

export const ARENA_LOOKS: Readonly<Record<ArenaName, ArenaLook>> = {
  city: {
    sky: { top: '#24192F', mid: '#6B3A3C', horizon: '#C8794A' },
    fog: '#6E4636',
    fogNear: 26,
    fogFar: 112,
    ground: '#5B5550',
    street: '#46403B',
    facades: ['#6E6259', '#5C534D', '#7A6A5C', '#4D4744', '#665A52'],
    shade: [1, 0.8, 0.64, 0.5, 0.42],
  },
  desert: {
    sky: { top: '#6FA6D1', mid: '#BFD5DF', horizon: '#EBD6A8' },
    fog: '#E2CFA5',
    fogNear: 34,
    fogFar: 125,
    ground: '#C9A468',
    street: '#CDA86C',
    facades: ['#C49A66', '#B88B58', '#D2AE7A', '#A97E4E'],
    shade: [1.08, 0.86, 0.7, 0.56, 0.48],
  },
  docks: {
    sky: { top: '#04070E', mid: '#0C1828', horizon: '#1D2B3D' },
    fog: '#16222F',
    fogNear: 18,
    fogFar: 88,
    ground: '#262E37',
    street: '#222A33',
    facades: ['#8A2F28', '#2F5D8A', '#3D6B3A', '#B07A2A', '#5A5F66', '#6E3B5C'],
    shade: [0.95, 0.82, 0.66, 0.54, 0.44],
  },
  railyard: {
    sky: { top: '#3A3F4A', mid: '#7C7468', horizon: '#C99A6A' },
    fog: '#8A7A68',
    fogNear: 24,
    fogFar: 108,
    ground: '#4A443E',
    street: '#5A524A',
    facades: ['#7A3B2A', '#5E4A36', '#3E4A52', '#6B5A3A', '#4F3A30'],
    shade: [1, 0.82, 0.66, 0.52, 0.44],
  },
  airfield: {
    sky: { top: '#03050B', mid: '#0A1424', horizon: '#22314A' },
    fog: '#121C2A',
    fogNear: 20,
    fogFar: 96,
    ground: '#242A30',
    street: '#30363D',
    facades: ['#4C5560', '#3E4650', '#5A626C', '#363D45'],
    shade: [0.95, 0.82, 0.66, 0.54, 0.44],
  },
  fortress: {
    sky: { top: '#5C8FC0', mid: '#B8CCD8', horizon: '#E8D9B8' },
    fog: '#D8CCB0',
    fogNear: 32,
    fogFar: 120,
    ground: '#9A8E7A',
    street: '#A89C86',
    facades: ['#9C9282', '#8A8070', '#B0A690', '#7E7464'],
    shade: [1.06, 0.86, 0.7, 0.56, 0.48],
  },
};

/** Whether the arena's facades are corrugated metal. */
export function isMetal(arena: ArenaName): boolean {
  return arena === 'docks' || arena === 'railyard' || arena === 'airfield';
}

/** Cycles through the arena's building colours. */
export function facadeColor(arena: ArenaName, index: number): string {
  const { facades } = ARENA_LOOKS[arena];
  // With the city's five colours, index 7 gives the third. A negative or fractional index that
  // matches no entry gets the first colour.
  return facades[index % facades.length] ?? facades[0];
}

/** Metres across and up of one tile of a facade: a container's side, or four storeys of four windows. */
export function facadeTile(arena: ArenaName): readonly [number, number] {
  // The larger tile works out at 3.5 m per window and 3.2 m per storey.
  return isMetal(arena) ? [4.8, 2.6] : [14, 12.8];
}
