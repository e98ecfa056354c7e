import { BOSS_WAVE } from './constants';
import { stationTable } from './stationTable';

type CoverKind =
  | 'car'
  | 'barrier'
  | 'sandbag'
  | 'crate'
  | 'barrel'
  | 'wall'
  | 'block'
  | 'container'
  | 'building'
  | 'parapet';

/** An upright box: `x` and `z` are its middle, `y0` its bottom; `w`, `h` and `d` its sizes along x, y and z. */
export type OutpostCover = {
  readonly kind: CoverKind;
  readonly x: number;
  readonly z: number;
  readonly w: number;
  readonly h: number;
  readonly d: number;
  readonly y0: number;
  /** Only a station's covers have an id; buildings and parapets don't. */
  readonly id?: number;
};

/** Where a sniper stands on a building of width `w`, whose roof is at height `floor`. */
export type HighPost = {
  readonly x: number;
  readonly z: number;
  readonly floor: number;
  readonly style: 'roof' | 'tower' | 'stack';
  readonly w: number;
};

type Point = readonly [x: number, z: number];

/**
 * One place of the player, who stands at the origin and looks toward negative z. `wx` and `wz` place it in
 * the world, where two stations share an arena.
 */
export type OutpostStation = {
  readonly arena: 'city' | 'desert' | 'docks' | 'railyard' | 'airfield' | 'fortress';
  readonly wx: number;
  readonly wz: number;
  readonly covers: readonly OutpostCover[];
  readonly highs: readonly HighPost[];
  /** Where soldiers enter. */
  readonly spawns: readonly Point[];
  /** Where rushers run to. */
  readonly rush: readonly Point[];
};

type Mirrored = Pick<OutpostStation, 'arena' | 'wx' | 'wz'> & {
  readonly of: number;
  /** The first cover of this kind becomes the block behind which the commander stands. */
  readonly blockFor?: CoverKind;
};

const COMMANDER_BLOCK = { kind: 'block', w: 3.2, h: 1.5, d: 1 } as const;

const MIRRORED: readonly Mirrored[] = [
  { arena: 'railyard', wx: 1500, wz: 0, of: 4 },
  { arena: 'railyard', wx: 1500, wz: -40, of: 5 },
  { arena: 'airfield', wx: 2000, wz: 0, of: 0, blockFor: 'barrel' },
  { arena: 'airfield', wx: 2000, wz: -34, of: 1, blockFor: 'crate' },
  { arena: 'fortress', wx: 2500, wz: 0, of: 2, blockFor: 'crate' },
  { arena: 'fortress', wx: 2500, wz: -40, of: 3, blockFor: 'crate' },
];

export const STATIONS: readonly OutpostStation[] = [...stationTable, ...MIRRORED.flatMap(mirror)];

/** @public */
export const WAVE_STATIONS: readonly number[] = [0, 1, 2, 3, 4, 5, 6, 7];
/** @public */
export const COMMANDER_STATIONS: readonly number[] = [8, 9, 10, 11];

/** The number of the wave's commander, from 1; 0 in a regular wave. */
export function commanderOf(wave: number): number {
  return wave >= BOSS_WAVE ? wave - BOSS_WAVE + 1 : 0;
}

export function stationForWave(wave: number): number {
  const station =
    wave >= BOSS_WAVE
      ? COMMANDER_STATIONS[(wave - BOSS_WAVE) % COMMANDER_STATIONS.length]
      : WAVE_STATIONS[Math.max(0, wave - 1)];
  return station ?? 0;
}

/** @public */
export function arenaForWave(wave: number): OutpostStation['arena'] {
  return stationOf(stationForWave(wave)).arena;
}

export function stationOf(index: number): OutpostStation {
  return STATIONS[index] ?? (STATIONS[0] as OutpostStation);
}

function mirror({ arena, wx, wz, of, blockFor }: Mirrored): OutpostStation[] {
  const original = stationTable[of];
  if (!original) return [];
  const { covers, highs, spawns, rush } = original;
  const block = covers.findIndex(({ kind }) => kind === blockFor);
  const mirrored = {
    arena,
    wx,
    wz,
    covers: covers.map((cover, i) => ({ ...cover, ...(i === block ? COMMANDER_BLOCK : {}), x: -cover.x })),
    highs: highs.map((post) => ({ ...post, x: -post.x })),
    spawns: spawns.map(([x, z]) => [-x, z] as const),
    rush: rush.map(([x, z]) => [-x, z] as const),
  };
  return [mirrored];
}
