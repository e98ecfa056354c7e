import { BufferGeometry, DynamicDrawUsage, Float32BufferAttribute, type Mesh, Vector3 } from 'three';

const along = new Vector3();
const across = new Vector3();
const corner = new Vector3();

/** Four corners, for `setRibbon` to move. */
export function ribbonGeometry(): BufferGeometry {
  const corners = new Float32BufferAttribute(12, 3).setUsage(DynamicDrawUsage);
  return new BufferGeometry().setAttribute('position', corners).setIndex([0, 1, 2, 2, 1, 3]);
}

/** Lays the strip from `p` to `q`, facing the eye and `k` radians wide all along. Seen end-on it is hidden. */
export function setRibbon(mesh: Mesh, p: Vector3, q: Vector3, eye: Vector3, k: number): void {
  along.subVectors(q, p);
  across.crossVectors(along, corner.lerpVectors(p, q, 0.5).subVectors(eye, corner));
  mesh.visible = across.lengthSq() >= 1e-10;
  if (!mesh.visible) return;
  across.normalize();
  const corners = mesh.geometry.getAttribute('position');
  for (let index = 0; index < 4; index += 1) {
    const end = index < 2 ? p : q;
    const halfWidth = (k * eye.distanceTo(end)) / 2;
    corner.copy(end).addScaledVector(across, index % 2 === 0 ? -halfWidth : halfWidth);
    corners.setXYZ(index, corner.x, corner.y, corner.z);
  }
  corners.needsUpdate = true;
}
