import { hypot } from '@/games/seeded/maths';

import { type HighPost, type OutpostCover, STATIONS } from './stations';

/** The corners of an upright box. */
export type Box = {
  readonly x0: number;
  readonly x1: number;
  readonly y0: number;
  readonly y1: number;
  readonly z0: number;
  readonly z1: number;
};

/** A place that one soldier can hold. */
type CoverPoint = {
  readonly x: number;
  readonly z: number;
  readonly y: number;
  /** The index of the station's cover or high post that this point belongs to. */
  readonly cover: number;
  /** Reserved for a commander. */
  readonly boss: boolean;
};

export type StationGeometry = {
  /** Everything that blocks shots and paths, including the arena's other station. */
  readonly occluders: readonly OutpostCover[];
  readonly points: readonly CoverPoint[];
  readonly highs: readonly CoverPoint[];
};

/** An occluder with its box computed once, because rays test it many times a tick. */
export type Solid = { readonly cover: OutpostCover; readonly box: Box };

const BUILDING_DEPTH = { tower: 3.2, stack: 2.5, roof: 5 } as const;
const HIDING_KINDS: readonly string[] = ['barrier', 'sandbag', 'car', 'crate', 'block', 'wall'];
const TALL_BLOCK_H = 1.45;

/** How far behind the back of a cover a soldier stands. */
const STAND_OFF = 0.55;

const GEOMETRIES = STATIONS.map((_, station) => buildGeometry(station));
const SOLIDS: readonly (readonly Solid[])[] = GEOMETRIES.map(({ occluders }) =>
  occluders.map((cover) => ({ cover, box: coverBox(cover) })),
);

export function stationGeom(station: number): StationGeometry {
  return GEOMETRIES[station] ?? { occluders: [], points: [], highs: [] };
}

export function solidsOf(station: number): readonly Solid[] {
  return SOLIDS[station] ?? [];
}

/** Whether a grenade can blow it up. */
export function DESTRUCTIBLE({ id, kind }: OutpostCover): boolean {
  return id !== undefined && kind !== 'building' && kind !== 'parapet';
}

export function coverBox({ x, z, w, h, d, y0 }: OutpostCover): Box {
  return { x0: x - w / 2, x1: x + w / 2, y0, y1: y0 + h, z0: z - d / 2, z1: z + d / 2 };
}

/** The building under a sniper, and the low wall on its front edge. */
export function highStructure({ x, z, floor, style, w }: HighPost): {
  readonly body: OutpostCover;
  readonly parapet: OutpostCover;
} {
  const d = BUILDING_DEPTH[style];
  return {
    body: { kind: 'building', x, z: z + 0.9 - d / 2, w, h: floor, d, y0: 0 },
    parapet: { kind: 'parapet', x, z: z + 0.6, w: 1.8, h: 1.15, d: 0.3, y0: floor },
  };
}

function buildGeometry(station: number): StationGeometry {
  const own = STATIONS[station];
  if (!own) return { occluders: [], points: [], highs: [] };
  const occluders = STATIONS.flatMap(({ arena, wx, wz, covers, highs }, index) => {
    if (arena !== own.arena) return [];
    const boxes = [
      ...covers.map((cover, i) => ({ ...cover, id: index * 100 + i })),
      ...highs.map(highStructure).flatMap(({ body, parapet }) => [body, parapet]),
    ];
    return boxes.map((box) => ({ ...box, x: box.x + (wx - own.wx), z: box.z + (wz - own.wz) }));
  });
  const points = own.covers.flatMap(({ kind, x, z, h, d }, cover) => {
    if (!HIDING_KINDS.includes(kind)) return [];
    // The point lies behind the cover, on the line from the player through it.
    const away = hypot(x, z) || 1;
    const push = d / 2 + STAND_OFF;
    return [
      { x: x + (x / away) * push, z: z + (z / away) * push, y: 0, cover, boss: kind === 'block' && h >= TALL_BLOCK_H },
    ];
  });
  return {
    occluders,
    points,
    highs: own.highs.map(({ x, z, floor }, cover) => ({ x, z, y: floor, cover, boss: false })),
  };
}
