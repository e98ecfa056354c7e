/*
 * Builds two sets of block models, a runner and a pack of golems, and returns for each a group to
 * add to a scene and a move function that poses it from the game state. Both keep their animation
 * state in closures between frames and ease it with damp, so move should run once per frame with
 * that frame's dt. The golems' pose follows a roar timer, which is updated before they are placed.
 * The game state is read and never changed here.
 */
import { Group, Mesh, MeshLambertMaterial, SphereGeometry } from 'three';

import { damp } from '@/games/runner-kit/scene/chaseCamera';
import { bothSides, box, type ColoredShape, fuse, pool, type Triple, unlit } from '@/games/runner-kit/scene/shapes';
import { clamp } from '@/games/seeded/clamp';
import { speedAt, type TempleDashState } from '@/games/zevova-duvi/engine';

/** The explorer and the golems as blocks, for a screen that draws no sprites over the scene. */

const PACK = [
  { dx: -0.5, dz: 0, size: 1.06, phase: 0 },
  { dx: -1.7, dz: 0.8, size: 0.88, phase: 2.1 },
  { dx: 1.15, dz: 1.5, size: 0.8, phase: 4.2 },
] as const;

export function createBlockExplorer() {
  const look = new MeshLambertMaterial({ vertexColors: true });
  const body = fuse([
    [box([0.62, 0.8, 0.42], [0, 0.95, 0]), '#F6E3B4'],
    [box([0.5, 0.5, 0.2], [0, 0.95, 0.3]), '#E0922C'],
    [new SphereGeometry(0.32, 10, 8).translate(0, 1.62, 0), '#9C5C34'],
    [box([0.7, 0.2, 0.7], [0, 1.78, 0]), '#F03A3A'],
    [box([0.18, 0.5, 0.04]).rotateX(0.5).translate(0, 1.74, 0.34), '#F03A3A'],
  ]);
  // An arm swings with the leg of the other side.
  const limbs = (size: Triple, x: number, y: number, color: string, swing: number) =>
    bothSides((side) => {
      const mesh = new Mesh(fuse([[box(size), color]]), look);
      mesh.position.set(side * x, y, 0);
      return { mesh, swing: side * swing };
    });
  // Arms and legs have opposite signs, so on one side they swing against each other.
  const swinging = [
    ...limbs([0.18, 0.7, 0.18], 0.42, 1.2, '#9C5C34', 0.9),
    ...limbs([0.22, 0.6, 0.22], 0.18, 0.5, '#5E8A4A', -1),
  ];
  const group = new Group().add(new Mesh(body, look), ...swinging.map(({ mesh }) => mesh));
  let stride = 0;

  function move({ distance, jumpY, onGround, slide, stumble }: TempleDashState, turnLag: number, dt: number): void {
    const { position, scale, rotation } = group;
    // The phase is accumulated, so a change of speed alters the pace of the steps without making
    // the limbs jump. At distance 0 it grows by 8 + 7.5 = 15.5 radians per second.
    stride += dt * (8 + speedAt(distance) * (stumble > 0 ? 0.6 : 1));
    // Doubling the phase gives one bob per step, two for each full swing of the legs.
    position.y = damp(position.y, jumpY + Math.sin(2 * stride) * 0.045, 30, dt);
    scale.y = damp(scale.y, slide > 0 ? 0.5 : 1, 18, dt);
    rotation.z = damp(rotation.z, stumble > 0 ? -0.25 : clamp(0.4 * turnLag, -0.5, 0.5), 12, dt);
    rotation.x = damp(rotation.x, slide > 0 ? -0.5 : stumble > 0 ? 0.2 : -0.16, 14, dt);
    const reach = slide > 0 ? 0 : Math.sin(stride) * 1.05;
    // In the air the sign is dropped, so all limbs tilt the same way: arms 0.45, legs 0.5.
    for (const { mesh, swing } of swinging) mesh.rotation.x = onGround ? swing * reach : Math.abs(swing) * 0.5;
  }
  return { group, move };
}

/** They loom up behind the explorer for as long as a roar lasts: at the start, now and then, and when they are close. */
export function createBlockGolems(onRoar: () => void) {
  const stone = fuse([
    [box([1.7, 2.2, 1.2], [0, 1.5, 0]), '#8F8794'],
    [box([1.1, 1, 1], [0, 2.9, 0]), '#8F8794'],
    ...bothSides((side): ColoredShape => [box([0.5, 1.7, 0.6], [side * 1.15, 1.6, 0]), '#5C5468']),
  ]);
  const embers = fuse([
    ...bothSides((side): ColoredShape => [new SphereGeometry(0.14, 8, 6).translate(side * 0.28, 3, 0.55), '#FF5436']),
    [box([0.5, 0.5, 0.06], [0, 1.6, 0.62]), '#FF8A3D'],
  ]);
  const model = new Group().add(
    new Mesh(stone, new MeshLambertMaterial({ vertexColors: true })),
    new Mesh(embers, unlit({ vertexColors: true })),
  );
  const group = new Group();
  // Cloned meshes share their geometry and material, so a change to one golem's material would
  // show on all.
  const golems = pool(group, 'golem', PACK.length, () => model.clone());
  const roar = { left: 2.6, since: 99, isRunning: false, idleIn: 11, target: 1, intensity: 1, presence: 0 };

  function keepRoaring({ stumble, chaserDist, endReason }: TempleDashState, dt: number, t: number): void {
    if (stumble > 0 || chaserDist < 11) {
      // While the golems are close this tops the timer up every frame, so one long roar goes on
      // and onRoar is not called again. The maximum keeps a longer roar from being cut short.
      roar.left = Math.max(roar.left, stumble > 0 ? 3.2 : 0.9);
      roar.target = 1;
    }
    roar.idleIn -= dt;
    if (roar.idleIn <= 0) {
      // The next idle roar is due in 11 to 17 seconds. The countdown restarts even when a roar is
      // running or the run has ended, and then no idle roar starts.
      roar.idleIn = 11 + ((t * 7.3) % 6);
      if (roar.left <= 0 && endReason === null) {
        roar.left = 1.15;
        roar.target = 0.66;
      }
    }
    roar.left = Math.max(0, roar.left - dt);
    // Compares with the previous frame's isRunning, so it must come before that is updated.
    const begins = roar.left > 0 && !roar.isRunning;
    if (begins) onRoar();
    roar.isRunning = roar.left > 0;
    roar.since = (begins ? 0 : roar.since) + dt;
    roar.intensity = damp(roar.intensity, roar.target, 4, dt);
    roar.presence = damp(roar.presence, roar.isRunning ? 1 : 0, roar.isRunning ? 3.4 : 1.5, dt);
  }

  function move(state: TempleDashState, dt: number, t: number): void {
    keepRoaring(state, dt, t);
    const { presence, intensity, since } = roar;
    const close = 1 - Math.min(1, state.chaserDist / 16);
    // The last factor is a jolt at the start of a roar: 1.2 at first, back to 1 after half a
    // second.
    const scale = (0.46 + 0.16 * close) * (0.7 + 0.3 * presence) * (1 + 0.2 * Math.max(0, 1 - since / 0.5));
    let index = 0;
    for (const { dx, dz, size, phase } of PACK) {
      const golem = golems[index];
      index += 1;
      if (!golem) continue;
      golem.visible = presence > 0.02;
      // With full presence and intensity and a chaser 16 or more away, the first golem moves from
      // z 9.2 to 2.2.
      golem.position.set(
        Math.sin(0.9 * t + phase) * 0.75 + dx,
        Math.abs(Math.sin(5 * t + phase)) * (0.1 + 0.12 * close),
        9.2 + dz - presence * intensity * (7 - 1.2 * close),
      );
      golem.scale.setScalar(scale * size);
    }
  }
  return { group, move };
}
