/*
 * Building an arena is a run of steps that write into one shared `ArenaSite`, whose group, pieces
 * and lamps are returned at the end. The site adds the world offset of the arena's first station
 * itself, so a later station is passed as its distance from that origin. Cover becomes a mesh at
 * once, while far boxes queue up until `addBackdrop`, which therefore has to come after the tower
 * roofs, buildings and landmarks.
 */
import { type Group, Mesh, PlaneGeometry } from 'three';

import { hideUntilUsed, unlit } from '@/games/runner-kit/scene/shapes';
import {
  coverBox,
  DESTRUCTIBLE,
  highStructure,
  type OutpostCover,
  type OutpostStation,
  PLAYER_COVER,
  STATIONS,
} from '@/games/zirazud-uzuder/engine';
import { DRAW_ORDER } from '@/games/zirazud-uzuder/scene/drawOrder';
import { smokePuff } from '@/games/zirazud-uzuder/scene/smokePuff';
import type { UnlitMesh } from '@/games/zirazud-uzuder/scene/unitShapes';

import { ARENA_LOOKS, type ArenaName } from './arenaLooks';
import { type ArenaSite, createArenaSite, type Lamp, moved, type Piece } from './arenaSite';
import { streetTexture } from './arenaTextures';
import { addBuildings } from './buildings';
import { coverLook, PLAYER_WALL_LOOK, skinOf } from './coverLooks';
import { solid } from './geoBuf';
import { LANDMARKS } from './landmarks';

/** A cover that a grenade can blow up; `sx` and `sz` are its station's origin. */
export type CoverMesh = {
  readonly mesh: Mesh;
  readonly cover: OutpostCover;
  readonly sx: number;
  readonly sz: number;
  /**
   * Unset when the arena is built, and the one field that can be assigned afterwards.
   */
  rubble?: Mesh;
};

/** One puff of the plume that rises from (`sx`, `sz`). */
type Smoke = { readonly mesh: UnlitMesh; readonly sx: number; readonly sz: number; readonly phase: number };

export type Arena = {
  readonly name: ArenaName;
  readonly group: Group;
  readonly pieces: readonly Piece[];
  readonly lamps: readonly Lamp[];
  readonly smoke: readonly Smoke[];
  /** By the engine's cover id. */
  readonly coverMeshes: ReadonlyMap<number, CoverMesh>;
};

/**
 * Centred on z -55, the street runs from z 20 to z -130. `tileLength` has to match the 24 m that
 * one street texture covers.
 */
const STREET = { width: 48, length: 150, middleZ: -55, tileLength: 24 } as const;
const SMOKE_SOURCES = [
  [-34, -58],
  [38, -82],
  [8, -104],
] as const;

/**
 * Builds an arena, initially hidden. Cover comes from the engine's own table, so it is drawn exactly where shots hit
 * it.
 */
export function buildArena(name: ArenaName): Arena {
  const site = createArenaSite(name);
  addFloor(site);
  const stations = STATIONS.filter(({ arena }) => arena === name);
  // `place` counts the stations within this arena and only shifts colours; cover ids use the index
  // in the whole table.
  const coverMeshes = new Map(stations.flatMap((station, place) => addStation(site, station, place)));
  addBuildings(site);
  LANDMARKS[name](site);
  site.addBackdrop();
  const { group, pieces, lamps } = site;
  hideUntilUsed(group);
  return { name, group, pieces, lamps, coverMeshes, smoke: name === 'city' ? addSmoke(site) : [] };
}

function addFloor({ name, add }: ArenaSite): void {
  const flat = (width: number, length: number) => new PlaneGeometry(width, length).rotateX(-Math.PI / 2);
  const map = streetTexture(name);
  // 150 / 24 gives 6.25 repeats, which keeps the markings at their painted size in metres.
  map.repeat.set(1, STREET.length / STREET.tileLength);
  add(new Mesh(flat(STREET.width, STREET.length), unlit({ map })), [0, 0, STREET.middleZ], DRAW_ORDER.street);
  // Far away a phone's depth buffer can't tell the street from the ground 3 cm under it.
  const ground = unlit({ color: ARENA_LOOKS[name].ground, depthWrite: false });
  add(new Mesh(flat(260, 210), ground), [0, -0.03, STREET.middleZ], DRAW_ORDER.ground);
}

function addStation(site: ArenaSite, station: OutpostStation, place: number): [number, CoverMesh][] {
  const dx = station.wx - site.wx;
  const dz = station.wz - site.wz;
  const addCover = (cover: OutpostCover, colorIndex: number) =>
    site.addPiece(moved(coverBox(cover), dx, dz), coverLook(site.name, cover, colorIndex), skinOf(cover));

  const destructibles = station.covers.flatMap((cover, index): [number, CoverMesh][] => {
    // Unique as long as a station has no more than 100 covers: cover 3 of station 2 gets 203.
    const id = STATIONS.indexOf(station) * 100 + index;
    const mesh = addCover(cover, index + 3 * place);
    // Each cover has its mesh by now, but only a destructible one enters the map. `sx` and `sz`
    // are world coordinates, unlike `dx` and `dz`.
    return DESTRUCTIBLE({ ...cover, id }) ? [[id, { mesh, cover, sx: station.wx, sz: station.wz }]] : [];
  });
  station.highs.forEach((post, index) => {
    const { body, parapet } = highStructure(post);
    // Body and parapet share a colour index, so that they get the same facade colour.
    addCover(body, index + 1 + place);
    addCover(parapet, index + 1 + place);
    if (post.style === 'tower') addTowerRoof(site, dx + post.x, dz + post.z, post.floor);
  });
  site.addPiece(moved(PLAYER_COVER, dx, dz), PLAYER_WALL_LOOK, 'sandbags');
  return destructibles;
}

/** Its posts stand at the corners, clear of the line to the sniper. */
function addTowerRoof({ addFar }: ArenaSite, x: number, z: number, floor: number): void {
  const timber = { bands: solid('#6E5034'), ao: 0 };
  // The posts end here, where the 0.22 m thick roof begins.
  const eaves = floor + 2.4;
  addFar(moved({ x0: -1.9, x1: 1.9, y0: eaves, y1: floor + 2.62, z0: -1.4, z1: 1.6 }, x, z), timber);
  const post = { x0: -0.08, x1: 0.08, y0: floor, y1: eaves, z0: -0.08, z1: 0.08 };
  for (const dx of [-1.5, 1.5]) for (const dz of [-1.2, 0.8]) addFar(moved(post, x + dx, z + dz), timber);
}

function addSmoke({ group, wx, wz }: ArenaSite): Smoke[] {
  // Each source gets five puffs with phases 0.2 apart. The meshes aren't positioned here; `sx` and
  // `sz` carry the source's place in the world.
  return SMOKE_SOURCES.flatMap(([x, z]) =>
    [0, 0.2, 0.4, 0.6, 0.8].map((phase) => {
      const mesh = smokePuff('#2A2422', DRAW_ORDER.smoke);
      group.add(mesh);
      return { mesh, sx: wx + x, sz: wz + z, phase };
    }),
  );
}
