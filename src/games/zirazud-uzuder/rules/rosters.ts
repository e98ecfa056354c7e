import { clamp } from '@/games/seeded/clamp';
import { shuffleBy } from '@/games/seeded/generator';

import { BOSS_WAVE, INTERMISSION_S } from './constants';
import { slotDraw } from './draws';
import type { OutpostEnemy, OutpostKind } from './soldiers';
import type { OutpostState } from './state';
import { commanderOf } from './stations';

/**
 * Soldiers of each kind in the regular waves, the first wave first.
 * @public
 */
export const WAVE_ROSTERS: readonly Readonly<Record<Exclude<OutpostKind, 'boss'>, number>>[] = [
  { rifleman: 6, rusher: 0, sniper: 0, heavy: 0 },
  { rifleman: 6, rusher: 2, sniper: 0, heavy: 0 },
  { rifleman: 5, rusher: 2, sniper: 1, heavy: 0 },
  { rifleman: 5, rusher: 2, sniper: 2, heavy: 1 },
  { rifleman: 4, rusher: 2, sniper: 2, heavy: 2 },
  { rifleman: 5, rusher: 1, sniper: 3, heavy: 1 },
  { rifleman: 4, rusher: 2, sniper: 1, heavy: 4 },
  { rifleman: 4, rusher: 5, sniper: 1, heavy: 2 },
];

/** `WAVE_ROSTERS` as lists of soldiers, not yet shuffled. */
const ORDERED: readonly (readonly OutpostKind[])[] = WAVE_ROSTERS.map((row) =>
  (['rifleman', 'rusher', 'sniper', 'heavy'] as const).flatMap((kind) => Array.from({ length: row[kind] }, () => kind)),
);

export function enemiesInWave(wave: number): number {
  return wave >= BOSS_WAVE ? 1 : (ORDERED[rowOf(wave)]?.length ?? 0);
}

/** The most soldiers that are alive at the same time in a wave. */
export function maxActiveInWave(wave: number): number {
  return wave >= BOSS_WAVE ? 5 : Math.min(wave >= 5 ? 5 : 4, 2 + wave);
}

/** The order in which a regular wave's soldiers come. */
export function rosterFor(state: Pick<OutpostState, 'seed'>, wave: number): OutpostKind[] {
  const roster = [...(ORDERED[rowOf(wave)] ?? [])];
  let i = roster.length;
  return shuffleBy(roster, () => slotDraw(state, wave, (i -= 1), 'deck'));
}

/** The current commander, also while it is falling; null when there is none. */
export function bossOf({ enemies }: OutpostState): OutpostEnemy | null {
  return enemies.find(({ kind }) => kind === 'boss') ?? null;
}

export function waveProgress({ wave, commanders, killed }: OutpostState): {
  readonly done: number;
  readonly total: number;
} {
  const done = wave >= BOSS_WAVE ? Number(commanders >= commanderOf(wave)) : killed;
  return { done, total: enemiesInWave(wave) };
}

/** Progress from 0 to 1 of the travel to the next station. There is no travel before the first wave. */
export function travelProgress({ intermission, wave }: OutpostState): number {
  return intermission > 0 && wave > 1 ? 1 - intermission / INTERMISSION_S : 1;
}

function rowOf(wave: number): number {
  return clamp(wave - 1, 0, WAVE_ROSTERS.length - 1);
}
