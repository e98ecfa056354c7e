import {
  BoxGeometry,
  BufferGeometry,
  Color,
  Float32BufferAttribute,
  Mesh,
  MeshBasicMaterial,
  type MeshBasicMaterialParameters,
  type Object3D,
  Points,
} from 'three';

/** Building blocks of the 3D scenes. They are used while a scene is built, never during a frame. */

export type Triple = readonly [x: number, y: number, z: number];
export type ColoredShape = readonly [shape: BufferGeometry, color: string];

export function box(size: Triple, at: Triple = [0, 0, 0]): BufferGeometry {
  return new BoxGeometry(...size).translate(...at);
}

/** A material that shows its colours as they are given: the canvas's tone mapping would grey the bright ones. */
export function unlit(look: MeshBasicMaterialParameters): MeshBasicMaterial {
  return new MeshBasicMaterial({ ...look, toneMapped: false });
}

export function bothSides<T>(make: (side: -1 | 1) => T): T[] {
  return [make(-1), make(1)];
}

/**
 * Shapes joined into one geometry with a colour at each vertex, so that a whole model is one draw call.
 * `relief` darkens the faces that turn away from the camera: it gives depth to a model that no light falls on.
 */
export function fuse(shapes: readonly ColoredShape[], relief = 0): BufferGeometry {
  const positions: number[] = [];
  const colors: number[] = [];
  for (const [shape, hex] of shapes) {
    const faces = shape.index ? shape.toNonIndexed() : shape;
    faces.computeVertexNormals();
    const { r, g, b } = new Color(hex);
    const corners = faces.getAttribute('position');
    const normals = faces.getAttribute('normal');
    for (let corner = 0; corner < corners.count; corner += 1) {
      const facing = normals.getZ(corner) + 0.7 * normals.getY(corner) - 0.25 * normals.getX(corner);
      const shade = 1 - relief * (1 - Math.max(0, Math.min(1, facing)));
      positions.push(corners.getX(corner), corners.getY(corner), corners.getZ(corner));
      colors.push(r * shade, g * shade, b * shade);
    }
  }
  const fused = new BufferGeometry();
  fused.setAttribute('position', new Float32BufferAttribute(positions, 3));
  fused.setAttribute('color', new Float32BufferAttribute(colors, 3));
  fused.computeVertexNormals();
  return fused;
}

/** Creates a pool of hidden objects in `parent`, which each frame reuses. */
export function pool<T extends Object3D>(parent: Object3D, name: string, count: number, make: () => T): T[] {
  const slots = Array.from({ length: count }, () => Object.assign(make(), { name }));
  slots.forEach(hideUntilUsed);
  parent.add(...slots);
  return slots;
}

/** Hides an object, and spares it the matrix updates that the renderer gives to hidden objects too. */
export function hideUntilUsed(object: Object3D): void {
  object.visible = false;
  const update = object.updateMatrixWorld.bind(object);
  object.updateMatrixWorld = (force) => {
    if (object.visible) update(force);
  };
}

/** Hides the slots that a frame did not use. */
export function hideFrom(slots: readonly Object3D[], used: number): void {
  for (let index = used; index < slots.length; index += 1) {
    const slot = slots[index];
    if (slot) slot.visible = false;
  }
}

/** Frees the geometries and materials under `root`. The caller frees the textures. */
export function disposeAll(root: Object3D): void {
  root.traverse((object) => {
    if (!(object instanceof Mesh || object instanceof Points)) return;
    object.geometry.dispose();
    object.material.dispose();
  });
}
