import { PlaneGeometry, type Texture } from 'three';

import { clamp } from '@/games/seeded/clamp';
import { enemyParts, KINDS, type OutpostEnemy } from '@/games/zirazud-uzuder/engine';
import { hiddenMesh } from '@/games/zirazud-uzuder/scene/unitShapes';
import type { View } from '@/games/zirazud-uzuder/scene/view';
import { PICTURE_HEIGHT_M } from '@/games/zirazud-uzuder/sprites/soldierLayout';
import { SOLDIER_ART, soldierTexture } from '@/games/zirazud-uzuder/sprites/soldierTexture';

import { FLASH_GAIN, isFlashing, stand } from './stance';

/** Segments of the card. Its vertices run in rows from the top left. */
const COLUMNS = 4;
const ROWS = 10;
/** A smaller change of the crop is not worth new texture coordinates. */
const CROP_SLACK = 0.004;
const STEP_RAD_PER_M = 2.9;

/** A soldier's sprite on an upright card that faces the eye. A crouching one shows only the upper part of it. */
export function createSpriteCard() {
  const sheet = new PlaneGeometry(1, 1, COLUMNS, ROWS).translate(0, 0.5, 0);
  // Start with a texture, because adding the first one later would compile a new shader during play.
  const mesh = hiddenMesh(sheet, { alphaTest: 0.5, map: soldierTexture('rifleman') });
  mesh.name = 'card';
  const corners = sheet.getAttribute('position');
  const uvs = sheet.getAttribute('uv');
  let cardCrop = -1;

  function cropTo(crop: number): void {
    if (Math.abs(crop - cardCrop) <= CROP_SLACK) return;
    cardCrop = crop;
    for (let at = 0; at < uvs.count; at += 1) uvs.setY(at, 1 - (Math.floor(at / (COLUMNS + 1)) / ROWS) * crop);
    uvs.needsUpdate = true;
  }

  /** The legs part and lift with the stride, the body sways, breathes, and dips with a shot. */
  function animateCard({ stride, phase, id }: OutpostEnemy, crop: number, clock: number, recoil: number): void {
    const swing = phase === 'enter' ? Math.sin(STEP_RAD_PER_M * stride) : 0;
    const sway = phase === 'enter' ? Math.cos(STEP_RAD_PER_M * stride) * 0.028 : 0;
    const stretch = 1 + 0.006 * Math.sin(2.1 * clock + id) - 0.03 * recoil;
    for (let column = 0; column <= COLUMNS; column += 1) {
      const x = column / COLUMNS - 0.5;
      const side = Math.tanh(7 * x);
      const lift = Math.max(0, side > 0 ? swing : -swing) * 0.045;
      for (let row = 0; row <= ROWS; row += 1) {
        const y = 1 - row / ROWS;
        const leg = clamp(((1 - y) * crop - 0.5) / 0.5, 0, 1);
        corners.setXY(
          row * (COLUMNS + 1) + column,
          x + side * swing * 0.075 * leg + sway * y,
          y * stretch + lift * leg * leg,
        );
      }
    }
    corners.needsUpdate = true;
  }

  return {
    mesh,
    show(soldier: OutpostEnemy, sprite: Texture, view: View, order: number, recoil: number): void {
      const { scale } = KINDS[soldier.kind];
      const { aspect, headX } = SOLDIER_ART[soldier.kind];
      const { head } = enemyParts(soldier);
      const height = PICTURE_HEIGHT_M * scale;
      const crop = Math.min(1, (head.cy + 1.1 * head.r) / height);
      cropTo(crop);
      animateCard(soldier, crop, view.clock, recoil);

      const x = view.station.wx + soldier.x;
      const z = view.station.wz + soldier.z;
      const yaw = Math.atan2(view.x - x, view.z - z);
      // Sideways, until the picture's head is over the soldier's place.
      const shift = (0.5 - headX) * aspect * height;
      stand(mesh, soldier, x + shift * Math.cos(yaw), z - shift * Math.sin(yaw), yaw);
      if (soldier.phase === 'enter')
        mesh.position.y += Math.abs(Math.sin(STEP_RAD_PER_M * soldier.stride)) * 0.05 * scale;
      mesh.scale.set(aspect * height, crop * height, 1);
      mesh.material.map = sprite;
      mesh.material.color.setScalar(isFlashing(soldier) ? FLASH_GAIN : 1);
      mesh.renderOrder = order;
      mesh.visible = true;
    },
  };
}
