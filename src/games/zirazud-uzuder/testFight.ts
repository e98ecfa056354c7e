import { createInitialState, KINDS, type OutpostEnemy, type OutpostState } from './engine';

/** For tests: a standing rifleman 8 m ahead of the player, clear of every cover, unless `fields` say otherwise. */
export function soldier(fields: Partial<OutpostEnemy> = {}): OutpostEnemy {
  const place = { x: 0, y: 0, z: -8, tx: 0, tz: -8, facing: 0, point: -1, high: -1, rushAt: -1, stride: 0, wp: [] };
  const action = { phase: 'recover', t: 1, aimed: 0, shotsLeft: 0, rise: 1, hitT: 9 } as const;
  return { rng: 1, id: 1, kind: 'rifleman', hp: KINDS[fields.kind ?? 'rifleman'].hp, ...place, ...action, ...fields };
}

/** For tests: the first wave, in progress. */
export function fight(fields: Partial<OutpostState> = {}): OutpostState {
  return { ...createInitialState(0, 1), intermission: 0, ...fields };
}
