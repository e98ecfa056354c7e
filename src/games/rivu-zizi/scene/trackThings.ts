/*
 * Shows the obstacles and motes of a state with two fixed pools of meshes, so that no mesh is made
 * during a run. On each frame `place` hands out slots from the front of each pool, skips what is
 * smashed or collected, and hides the slots left over. The models take their heights from the same
 * bands that the collision rules use.
 */
import { type BufferGeometry, Group, Mesh, OctahedronGeometry } from 'three';

import { laneX, MOTE_R, type NovaObstacle, type NovaRushState, obstacleBand } from '@/games/rivu-zizi/engine';
import { bothSides, box, type ColoredShape, fuse, hideFrom, pool, unlit } from '@/games/runner-kit/scene/shapes';

import { LANE_SPACING } from './ribbon';

/**
 * These are upper limits on what is drawn: once a pool is used up, the remaining things of that
 * kind stay invisible, though the rules still count them.
 */
const SLOTS = { obstacles: 16, motes: 28 } as const;
const RELIEF = 0.6;

/**
 * The obstacles and the stardust. A slot is one mesh that takes the geometry of what it shows.
 * `isOrdered` draws them from far to near, for phones whose depth test can't be trusted.
 */
export function createTrackThings(isOrdered: boolean) {
  const group = new Group();
  const look = unlit({ vertexColors: true });
  const models = obstacleModels();
  const mote = fuse([[new OctahedronGeometry(MOTE_R), '#FFFF55']], RELIEF);
  const obstacles = pool(group, 'obstacle', SLOTS.obstacles, () => new Mesh(models.wall, look));
  const motes = pool(group, 'mote', SLOTS.motes, () => new Mesh(mote, look));

  function show(slot: Mesh, lane: number, y: number, z: number): void {
    slot.visible = true;
    // The state counts z upward ahead of the runner, but the scene looks along -z, so the sign
    // flips.
    slot.position.set(laneX(lane) * LANE_SPACING, y, -z);
    // Nearer things get a higher order and are drawn later: z 34 gives 1065 and z 0 gives 1201.
    // The order never falls below 1, which keeps things above the ribbon's default of 0.
    if (isOrdered) slot.renderOrder = 1 + Math.round(Math.max(0, 300 - z) * 4);
  }

  function place(state: NovaRushState, t: number): void {
    let used = 0;
    for (const { kind, lane, z, smashed } of state.obstacles) {
      const slot = obstacles[used];
      if (!slot) break;
      if (smashed) continue;
      used += 1;
      show(slot, lane, 0, z);
      // A slot isn't tied to one obstacle. When an earlier one is smashed, the rest move up a
      // slot, so geometry and rotation are both set again each time, including the 0 for kinds
      // that don't spin.
      slot.geometry = models[kind];
      slot.rotation.y = kind === 'shard' ? 1.4 * t : 0;
    }
    hideFrom(obstacles, used);

    used = 0;
    for (const { lane, y, z, collected } of state.motes) {
      const slot = motes[used];
      if (!slot) break;
      if (collected) continue;
      used += 1;
      show(slot, lane, y, z);
      slot.rotation.set(2 * t, 2.6 * t, 0);
    }
    hideFrom(motes, used);
  }

  // Frees all three models here, since some may not be on any slot at that moment.
  return { group, place, dispose: () => Object.values(models).forEach((model) => model.dispose()) };
}

/** Each model fills the heights at which its kind collides. */
function obstacleModels(): Record<NovaObstacle['kind'], BufferGeometry> {
  const [, shardTop] = obstacleBand('shard');
  const [beamBottom, beamTop] = obstacleBand('beam');
  const [, wallTop] = obstacleBand('wall');
  // The solid bar is 1.1 high, from 1.3 to 2.4, and its box below repeats that number. Thin posts
  // fill the rest up to 6.2.
  const barTop = beamBottom + 1.1;
  // Last in the geometry, so it is drawn after the bar that it lies on.
  const arrow: ColoredShape[] = [
    [box([0.1, 0.42, 0.02], [0, beamBottom + 0.7, 0.23]), '#FFFFFF'],
    ...bothSides((side): ColoredShape => [
      box([0.1, 0.4, 0.02])
        .rotateZ((-side * Math.PI) / 4)
        .translate(side * 0.13, beamBottom + 0.42, 0.23),
      '#FFFFFF',
    ]),
  ];
  return {
    shard: fuse([[new OctahedronGeometry(0.62).translate(0, shardTop / 2, 0), '#46FFFF']], RELIEF),
    wall: fuse([[box([1.3, wallTop, 0.5], [0, wallTop / 2, 0]), '#A16BFF']], RELIEF),
    beam: fuse(
      [
        [box([1.32, 1.1, 0.42], [0, (beamBottom + barTop) / 2, 0]), '#FF4CCA'],
        ...bothSides((side): ColoredShape => [
          box([0.08, beamTop - barTop, 0.08], [side * 0.6, (barTop + beamTop) / 2, 0]),
          '#FF3DA6',
        ]),
        [box([1.28, 0.08, 0.08], [0, beamTop - 0.04, 0]), '#FF3DA6'],
        ...arrow,
      ],
      RELIEF,
    ),
  };
}
