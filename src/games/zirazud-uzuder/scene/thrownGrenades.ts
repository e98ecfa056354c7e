/*
 * Places up to three grenades on each frame from the fuse time and the view alone, with no state
 * kept between frames.
 */
import type { Object3D } from 'three';

import { clamp } from '@/games/seeded/clamp';
import { GRENADE_FUSE_S, type OutpostGrenade } from '@/games/zirazud-uzuder/engine';

import { hiddenMesh, UNIT } from './unitShapes';
import { isFightShown, type View } from './view';

/** The share of the fuse that a grenade flies; for the rest it lies and blinks. */
const FLIGHT = 0.8;
const HAND = { y: 1.3, z: -0.6 } as const;
const LYING_Y = 0.15;

/** Returns a per-frame function that draws the grenades in flight. */
export function createThrownGrenades(root: Object3D) {
  const meshes = Array.from({ length: 3 }, () => hiddenMesh(UNIT.ball, { color: '#3E4A2C' }));
  for (const mesh of meshes) mesh.scale.setScalar(0.14);
  root.add(...meshes);

  return (grenades: readonly OutpostGrenade[], view: View): void => {
    meshes.forEach((mesh, index) => {
      const grenade = isFightShown(view) ? grenades[index] : undefined;
      mesh.visible = grenade !== undefined;
      if (!grenade) return;
      // `t` counts down. With 60% of the fuse left, 0.4 / 0.8 puts the grenade halfway; with 20%
      // left it has landed.
      const flown = clamp((1 - grenade.t / GRENADE_FUSE_S) / FLIGHT, 0, 1);
      const dx = grenade.x - grenade.from;
      const dz = grenade.z - HAND.z;
      // Zero at both ends and highest midway: a 10 m throw adds 1.9 m there.
      const arc = Math.sin(Math.PI * flown) * (1.2 + 0.07 * Math.hypot(dx, dz));
      mesh.position.set(
        view.station.wx + grenade.from + dx * flown,
        HAND.y + (LYING_Y - HAND.y) * flown + arc,
        view.station.wz + HAND.z + dz * flown,
      );
      // On the ground it shows in every other fourteenth of a second, so it blinks seven times a
      // second.
      mesh.visible = flown < 1 || Math.floor(14 * view.clock) % 2 === 0;
    });
  };
}
