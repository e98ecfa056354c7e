import { BoxGeometry, Color, Group, Mesh, type MeshBasicMaterial } from 'three';

import { unlit } from '@/games/runner-kit/scene/shapes';
import { type Box, STATIONS, type Vector } from '@/games/zirazud-uzuder/engine';
import { DRAW_ORDER } from '@/games/zirazud-uzuder/scene/drawOrder';

import { ARENA_LOOKS, type ArenaName } from './arenaLooks';
import { facadeTexture } from './arenaTextures';
import { type BoxSpec, type ShadedBox, shadedBoxes } from './geoBuf';

/** A box of an arena, with its corners in the world. */
export type Piece = Box & { readonly mesh: Mesh };
export type Lamp = { readonly material: MeshBasicMaterial; readonly color: Color; readonly z: number };
export type ArenaSite = ReturnType<typeof createArenaSite>;

/** Kept for as long as the app runs. */
const plainMaterial = unlit({ vertexColors: true });
const facadeMaterials = new Map<ArenaName, MeshBasicMaterial>();

/** An arena while it is built. Places are given from its origin, which is that of its first station. */
export function createArenaSite(name: ArenaName) {
  const { wx, wz } = STATIONS.find(({ arena }) => arena === name) ?? { wx: 0, wz: 0 };
  const group = new Group();
  const pieces: Piece[] = [];
  const lamps: Lamp[] = [];
  const backdrop: Record<'plain' | 'textured', ShadedBox[]> = { plain: [], textured: [] };
  const facadeMaterial = facadeMaterials.get(name) ?? unlit({ vertexColors: true, map: facadeTexture(name) });
  facadeMaterials.set(name, facadeMaterial);

  function add<T extends Mesh>(mesh: T, [x, y, z]: Vector, order = 0): T {
    mesh.position.set(wx + x, y, wz + z);
    mesh.renderOrder = order;
    mesh.updateMatrix();
    mesh.matrixAutoUpdate = false;
    group.add(mesh);
    return mesh;
  }

  function addBoxes(boxes: readonly ShadedBox[], isTextured: boolean, order?: number): Mesh {
    const geometry = shadedBoxes(boxes, ARENA_LOOKS[name].shade, isTextured);
    return add(new Mesh(geometry, isTextured ? facadeMaterial : plainMaterial), [0, 0, 0], order);
  }

  return {
    name,
    wx,
    wz,
    group,
    pieces,
    lamps,
    /** Adds static scenery. */
    add,
    addPiece(box: Box, spec: BoxSpec, isTextured = false): Mesh {
      const mesh = addBoxes([{ box, spec }], isTextured);
      pieces.push({ ...moved(box, wx, wz), mesh });
      return mesh;
    },
    /** Adds a box that never changes and stands behind the fight. `addBackdrop` draws them all. */
    addFar(box: Box, spec: BoxSpec, isTextured = false): void {
      backdrop[isTextured ? 'textured' : 'plain'].push({ box, spec });
    },
    /** All far boxes as two meshes, the farthest first. */
    addBackdrop(): void {
      for (const [look, boxes] of Object.entries(backdrop)) {
        const sorted = [...boxes].sort((a, b) => a.box.z0 - b.box.z0);
        if (sorted.length > 0) addBoxes(sorted, look === 'textured', DRAW_ORDER.backdrop);
      }
    },
    addLamp(size: Vector, at: Vector, color: string): void {
      const { material, position } = add(new Mesh(new BoxGeometry(...size), unlit({ color, fog: false })), at);
      lamps.push({ material, color: new Color(color), z: position.z });
    },
  };
}

export function moved(box: Box, dx: number, dz: number): Box {
  return { ...box, x0: box.x0 + dx, x1: box.x1 + dx, z0: box.z0 + dz, z1: box.z1 + dz };
}
