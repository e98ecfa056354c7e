import { CylinderGeometry, type Object3D, SphereGeometry } from 'three';

import { box, fuse } from '@/games/runner-kit/scene/shapes';
import { clamp } from '@/games/seeded/clamp';
import { GRENADE_FUSE_S, type OutpostGrenade } from '@/games/zirazud-uzuder/engine';

import { hiddenMesh } from './unitShapes';
import { isFightShown, type View } from './view';

/** The share of the fuse that a grenade flies; for the rest it lies and blinks. */
const FLIGHT = 0.8;
const HAND = { y: 1.3, z: -0.6 } as const;
const LYING_Y = 0.15;
/** Half turns on the way. */
const TUMBLES = 5;

/** Of radius 1: the body, the neck, and the lever along its side. */
const GRENADE = fuse(
  [
    [new SphereGeometry(0.9, 20, 14).scale(1, 1.15, 1), '#5C7040'],
    [new CylinderGeometry(0.3, 0.36, 0.5, 10).translate(0, 1.2, 0), '#8A8F94'],
    [box([0.24, 0.12, 0.8], [0, 1.45, 0.3]), '#B9BEC2'],
    [box([0.24, 1.1, 0.1], [0, 0.95, 0.78]), '#B9BEC2'],
  ],
  0.6,
);

/** Returns a per-frame function that draws the grenades in flight. */
export function createThrownGrenades(root: Object3D) {
  const meshes = Array.from({ length: 3 }, () => hiddenMesh(GRENADE, { vertexColors: true }));
  for (const mesh of meshes) mesh.scale.setScalar(0.1);
  root.add(...meshes);

  return (grenades: readonly OutpostGrenade[], view: View): void => {
    meshes.forEach((mesh, index) => {
      const grenade = isFightShown(view) ? grenades[index] : undefined;
      mesh.visible = grenade !== undefined;
      if (!grenade) return;
      const flown = clamp((1 - grenade.t / GRENADE_FUSE_S) / FLIGHT, 0, 1);
      const dx = grenade.x - grenade.from;
      const dz = grenade.z - HAND.z;
      const arc = Math.sin(Math.PI * flown) * (1.2 + 0.07 * Math.hypot(dx, dz));
      mesh.position.set(
        view.station.wx + grenade.from + dx * flown,
        HAND.y + (LYING_Y - HAND.y) * flown + arc,
        view.station.wz + HAND.z + dz * flown,
      );
      mesh.rotation.set(TUMBLES * Math.PI * flown, 0, 0.6);
      mesh.visible = flown < 1 || Math.floor(14 * view.clock) % 2 === 0;
    });
  };
}
