import { BoxGeometry, Color, Group, Mesh, type MeshBasicMaterial } from 'three';

import { unlit } from '@/games/runner-kit/scene/shapes';
import { type Box, STATIONS, type Vector } from '@/games/zirazud-uzuder/engine';
import { DRAW_ORDER } from '@/games/zirazud-uzuder/scene/drawOrder';

import { ARENA_LOOKS, type ArenaName } from './arenaLooks';
import { facadeTexture, sandbagTexture } from './arenaTextures';
import { type BoxSpec, type ShadedBox, shadedBoxes } from './geoBuf';

/** A box of an arena, with its corners in the world. */
export type Piece = Box & { readonly mesh: Mesh };
export type Lamp = { readonly material: MeshBasicMaterial; readonly color: Color; readonly z: number };
export type ArenaSite = ReturnType<typeof createArenaSite>;

/** The picture on a box's sides, which its vertex colours tint. */
export type Skin = 'plain' | 'facade' | 'sandbags';

/** Kept for as long as the app runs. */
const materials = new Map<string, MeshBasicMaterial>();

function materialFor(skin: Skin, arena: ArenaName): MeshBasicMaterial {
  const key = skin === 'facade' ? `facade-${arena}` : skin;
  const map = { plain: () => null, facade: () => facadeTexture(arena), sandbags: sandbagTexture }[skin];
  const material = materials.get(key) ?? unlit({ vertexColors: true, map: map() });
  materials.set(key, material);
  return material;
}

/** An arena while it is built. Places are given from its origin, which is that of its first station. */
export function createArenaSite(name: ArenaName) {
  const { wx, wz } = STATIONS.find(({ arena }) => arena === name) ?? { wx: 0, wz: 0 };
  const group = new Group();
  const pieces: Piece[] = [];
  const lamps: Lamp[] = [];
  const backdrop = new Map<Skin, ShadedBox[]>();

  function add<T extends Mesh>(mesh: T, [x, y, z]: Vector, order = 0): T {
    mesh.position.set(wx + x, y, wz + z);
    mesh.renderOrder = order;
    mesh.updateMatrix();
    mesh.matrixAutoUpdate = false;
    group.add(mesh);
    return mesh;
  }

  function addBoxes(boxes: readonly ShadedBox[], skin: Skin, order?: number): Mesh {
    const geometry = shadedBoxes(boxes, ARENA_LOOKS[name].shade, skin !== 'plain');
    return add(new Mesh(geometry, materialFor(skin, name)), [0, 0, 0], order);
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
    addPiece(box: Box, spec: BoxSpec, skin: Skin = 'plain'): Mesh {
      const mesh = addBoxes([{ box, spec }], skin);
      pieces.push({ ...moved(box, wx, wz), mesh });
      return mesh;
    },
    /** Adds a box that never changes and stands behind the fight. `addBackdrop` draws them all. */
    addFar(box: Box, spec: BoxSpec, skin: Skin = 'plain'): void {
      backdrop.set(skin, [...(backdrop.get(skin) ?? []), { box, spec }]);
    },
    /** All far boxes as one mesh for each skin, the farthest first. */
    addBackdrop(): void {
      for (const [skin, boxes] of backdrop) {
        addBoxes(
          boxes.sort((a, b) => a.box.z0 - b.box.z0),
          skin,
          DRAW_ORDER.backdrop,
        );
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
