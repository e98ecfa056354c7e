/*
 * Stands in for a sprite with a soldier made of simple meshes, sized from the same shapes that the
 * engine tests rounds against. The meshes are built once, and each `show` places, reshapes and
 * repaints them, so one figure can serve any kind of soldier.
 */
import { Color, Group, Mesh } from 'three';

import { hideUntilUsed, unlit } from '@/games/runner-kit/scene/shapes';
import { enemyParts, KINDS, type OutpostEnemy, type OutpostKind } from '@/games/zirazud-uzuder/engine';
import { UNIT } from '@/games/zirazud-uzuder/scene/unitShapes';
import type { View } from '@/games/zirazud-uzuder/scene/view';

import { FLASH_GAIN, isFlashing, stand } from './stance';

const KIND_COLORS: Readonly<Record<OutpostKind, Color>> = {
  rifleman: new Color('#4E5A3A'),
  rusher: new Color('#6B5236'),
  sniper: new Color('#3A4656'),
  heavy: new Color('#3E3E40'),
  boss: new Color('#5A2A2E'),
};
const SKIN_TONES = ['#8D5A3C', '#6E432B', '#A8714C', '#5A3826'].map((tone) => new Color(tone));

/** A soldier built from the engine's hit shapes, for a kind whose sprite can't be decoded. */
export function createBoxFigure() {
  // Shared by the torso and both legs, so one colour change repaints all three.
  const uniform = unlit({ vertexColors: true });
  const torso = new Mesh(UNIT.torso, uniform);
  const legs = [-1, 1].map((side) => ({ side, leg: new Mesh(UNIT.leg, uniform) }));
  const face = new Mesh(UNIT.head, unlit({}));
  const helmet = new Mesh(UNIT.helmet, unlit({}));
  const rifle = new Mesh(UNIT.bar, unlit({ color: '#1C1E20' }));
  rifle.scale.set(0.05, 0.07, 0.68);
  const root = new Group().add(torso, ...legs.map(({ leg }) => leg), face, helmet, rifle);
  root.name = 'figure';
  hideUntilUsed(root);

  function shape(soldier: OutpostEnemy): void {
    const { head, torso: chest, legs: hips } = enemyParts(soldier);
    const { scale, girth } = KINDS[soldier.kind];
    torso.scale.set(chest.x1 - chest.x0, chest.y1 - chest.y0, chest.z1 - chest.z0);
    torso.position.set(0, chest.y0, (chest.z0 + chest.z1) / 2);
    // Each leg is 0.46 of the hips' width and stands 0.55 of its own width off the middle, which
    // leaves a narrow gap between the two.
    const width = 0.46 * (hips.x1 - hips.x0);
    const swing = soldier.phase === 'enter' ? 0.7 * Math.sin(2.6 * soldier.stride) : 0;
    for (const { side, leg } of legs) {
      leg.scale.set(width, hips.y1, hips.z1 - hips.z0);
      // Placed at hip height, the leg swings about the hip. The sign of `side` sends the two
      // opposite ways.
      leg.position.set(side * 0.55 * width, hips.y1, 0);
      leg.rotation.x = side * swing;
    }
    face.scale.setScalar(head.r);
    face.position.set(head.cx, head.cy, head.cz);
    helmet.scale.set(1.16 * head.r, 0.95 * head.r, 1.16 * head.r);
    helmet.position.set(head.cx, head.cy + 0.12 * head.r, head.cz - 0.01);
    // The rifle comes up with the soldier: at scale 1 its height goes from 0.785 when he is down
    // to 1.345 when he has fully risen.
    rifle.position.set(0.12 * girth, 0.82 + (1.38 * scale - 0.82) * soldier.rise - 0.035, -0.06);
  }

  // Sets every changing colour on each call, so a flash leaves no trace in the next frame.
  function paint(soldier: OutpostEnemy): void {
    if (isFlashing(soldier)) {
      uniform.color.setScalar(FLASH_GAIN);
      helmet.material.color.setScalar(1);
      face.material.color.setScalar(1);
      return;
    }
    uniform.color.copy(KIND_COLORS[soldier.kind]);
    // Reads the uniform's colour, so it must come after the line that sets it.
    helmet.material.color.copy(uniform.color).multiplyScalar(0.8);
    // Picked by id, so a soldier keeps his face from frame to frame: id 6 takes the tone at index
    // 2.
    face.material.color.copy(SKIN_TONES[soldier.id % SKIN_TONES.length] ?? uniform.color);
  }

  return {
    root,
    show(soldier: OutpostEnemy, { station }: View, order: number): void {
      root.visible = true;
      stand(root, soldier, station.wx + soldier.x, station.wz + soldier.z, soldier.facing);
      shape(soldier);
      paint(soldier);
      // Set on each mesh, because three.js sorts by a group's order before the meshes' own. On the
      // root it would take the figure out of the common scale.
      for (const part of root.children) part.renderOrder = order;
    },
  };
}
