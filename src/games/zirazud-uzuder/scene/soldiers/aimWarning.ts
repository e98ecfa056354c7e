import { Color, Vector3 } from 'three';

import {
  aimSecondsFor,
  enemyLineClear,
  enemyMuzzle,
  type OutpostEnemy,
  type OutpostState,
} from '@/games/zirazud-uzuder/engine';
import { DRAW_ORDER } from '@/games/zirazud-uzuder/scene/drawOrder';
import { hiddenMesh, SHEER, UNIT } from '@/games/zirazud-uzuder/scene/unitShapes';
import type { View } from '@/games/zirazud-uzuder/scene/view';

const AIMING = new Color('#FF5A4A');
const FIRING = new Color('#FFF0B0');
const BLINKS_FROM_S = 0.25;
/** Beyond this distance the glint grows, so that a far sniper's stays visible. */
const GLINT_GROWS_FROM_M = 14;
/** The laser ends beside the eye: one that ended in it would be seen as a dot. */
const LASER_END = { ahead: 0.3, below: 0.35 } as const;
const end = new Vector3();

/** A soldier's red laser and the glint at its muzzle, which turns into the flash of its shot. */
export function createAimWarning() {
  const laser = hiddenMesh(UNIT.bar, { ...SHEER, color: '#FF2A2A', fog: false }, DRAW_ORDER.laser);
  const glint = hiddenMesh(UNIT.ball, { fog: false }, DRAW_ORDER.glint);
  laser.name = 'laser';
  glint.name = 'glint';

  function pointLaser({ kind, t }: OutpostEnemy, wave: number, eye: Vector3, distance: number): void {
    end.subVectors(glint.position, eye).setY(0).setLength(LASER_END.ahead).add(eye);
    end.y -= LASER_END.below;
    const thickness = 0.018 + 0.02 * Math.min(1, distance / 30);
    laser.position.copy(glint.position);
    laser.lookAt(end);
    laser.scale.set(thickness, thickness, end.distanceTo(laser.position));
    laser.material.opacity = 0.45 + 0.5 * Math.min(1, 1 - t / aimSecondsFor(kind, wave));
  }

  return {
    laser,
    glint,
    show(soldier: OutpostEnemy, state: OutpostState, view: View, distance: number, isFiring: boolean): void {
      const isAiming = soldier.phase === 'aim';
      if (!isAiming && !isFiring) return;
      const [x, y, z] = enemyMuzzle(soldier);
      const radius = isFiring ? 0.2 : 0.07 + 0.05 * Math.sin(30 * view.clock);
      glint.visible = true;
      glint.position.set(view.station.wx + x, y, view.station.wz + z);
      glint.scale.setScalar(radius * Math.max(1, distance / GLINT_GROWS_FROM_M));
      glint.material.color.copy(isFiring ? FIRING : AIMING);

      const isLit = soldier.t >= BLINKS_FROM_S || Math.floor(22 * view.clock) % 2 === 0;
      // Only a round that would reach the player is announced.
      laser.visible = isAiming && isLit && state.exposed > 0.5 && enemyLineClear(state, soldier);
      if (laser.visible) pointLaser(soldier, state.wave, view.eye, distance);
    },
  };
}
