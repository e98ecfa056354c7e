import {
  type BufferGeometry,
  Mesh,
  type MeshBasicMaterial,
  type MeshBasicMaterialParameters,
  SphereGeometry,
} from 'three';

import { box, hideUntilUsed, unlit } from '@/games/runner-kit/scene/shapes';

import { type Shade, shadedBoxes, solid } from './arena/geoBuf';

export const UNIT_SHADE: Shade = [1, 0.86, 0.66, 0.56, 0.5];

export type UnlitMesh = Mesh<BufferGeometry, MeshBasicMaterial>;

/** Shapes of size 1 that soldiers, the rifle and the effects share and scale. */
export const UNIT = {
  /** Stands on y = 0. */
  torso: whiteBox(0),
  /** Hangs from y = 0. */
  leg: whiteBox(-1),
  head: new SphereGeometry(1, 12, 8),
  helmet: new SphereGeometry(1, 12, 6, 0, 2 * Math.PI, 0, Math.PI / 2),
  /** Reaches from z = 0 to z = 1. */
  bar: box([1, 1, 1], [0, 0, 0.5]),
  ball: new SphereGeometry(1, 10, 8),
} as const;

/** Material settings for light and smoke: they blend and never hide what is drawn after them. */
export const SHEER = { transparent: true, depthWrite: false } as const;

/** A mesh with a material of its own, so that it can fade alone. */
export function hiddenMesh(shape: BufferGeometry, look: MeshBasicMaterialParameters, order = 0): UnlitMesh {
  const mesh = new Mesh(shape, unlit(look));
  mesh.renderOrder = order;
  hideUntilUsed(mesh);
  return mesh;
}

function whiteBox(y0: number): BufferGeometry {
  const corners = { x0: -0.5, x1: 0.5, y0, y1: y0 + 1, z0: -0.5, z1: 0.5 };
  return shadedBoxes([{ box: corners, spec: { bands: solid('#FFFFFF'), ao: 0 } }], UNIT_SHADE);
}
