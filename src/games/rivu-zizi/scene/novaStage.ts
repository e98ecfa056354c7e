/*
 * Builds the scene of a run from its parts and moves them to match the game state on each frame.
 * The ribbon and the things on it share one group that slides sideways, while the streaks and the
 * runner hang beside that group and so stay in the middle. The speed share is worked out once per
 * frame and passed to both the streaks and the camera. Positions that ease toward a target depend
 * on `dt`, and looping motion depends on `t`.
 */
import { Fog, Group, IcosahedronGeometry, Mesh } from 'three';

import { type NovaRushState, runnerLaneX } from '@/games/rivu-zizi/engine';
import { type Decals, NOVA_RIG } from '@/games/rivu-zizi/renderProfiles';
import { speedShare } from '@/games/rivu-zizi/speedShare';
import { streakAmount } from '@/games/runner-kit/motion';
import { createChaseCamera, damp } from '@/games/runner-kit/scene/chaseCamera';
import { box, disposeAll, unlit } from '@/games/runner-kit/scene/shapes';
import type { Stage } from '@/games/runner-kit/scene/StagedScene';

import { createRibbon, LANE_SPACING } from './ribbon';
import { createTrackThings } from './trackThings';

const HOVER = 0.18;
const STREAKS = { count: 7, speed: 26, reach: 6 } as const;

/** The runner stays at the origin and looks along -z; a change of lane slides the world under her. */
export function createNovaStage(decals: Decals, hideRunner: boolean): Stage<NovaRushState> {
  const ribbon = createRibbon(decals);
  const things = createTrackThings(decals === 'painted');
  const streaks = createStreaks();
  const runner = createRunner();
  const follow = createChaseCamera(NOVA_RIG);
  const world = new Group().add(ribbon.group, things.group);
  const root = new Group().add(world, streaks.group, runner.group);
  runner.group.visible = !hideRunner;

  return {
    root,
    fog: new Fog('#0B0922', 16, 44),
    frame(state, camera, dt, t) {
      const speed = speedShare(state);
      // The sign is negative because the world moves against the runner: a runner at lane position
      // 1 pulls the world toward x -2.7, which brings her lane to x 0.
      world.position.x = damp(world.position.x, -runnerLaneX(state) * LANE_SPACING, 18, dt);
      ribbon.scroll(state.distance);
      things.place(state, t);
      runner.move(state, dt, t);
      streaks.fly(state, speed, t);
      follow(camera, state.level, speed, state.surging, dt, t);
    },
    dispose() {
      // The parts go first because they own things that the tree under `root` may not hold, such
      // as an obstacle model that no slot is showing.
      ribbon.dispose();
      things.dispose();
      disposeAll(root);
    },
  };
}

function createStreaks() {
  const shape = box([0.05, 0.05, 1.6]);
  const streaks = Array.from({ length: STREAKS.count }, (_, index) => {
    // Each streak has its own material because `fly` gives each a different opacity; the shape is
    // shared.
    const streak = new Mesh(shape, unlit({ color: '#7BECFF', transparent: true, depthWrite: false }));
    // Alternates right and left in widening pairs: x is 1.4, -1.4, 2.15, -2.15 and so on, with
    // three heights in turn.
    streak.position.set((index % 2 ? -1 : 1) * (1.4 + 0.75 * Math.floor(index / 2)), 0.4 + 0.45 * (index % 3), 0);
    return streak;
  });
  const group = new Group().add(...streaks);
  group.position.y = HOVER;

  function fly({ slowTicks, surging, isOver }: NovaRushState, speed: number, t: number): void {
    // Slow time hides the streaks even during a surge.
    const strength = slowTicks > 0 ? 0 : streakAmount(speed, surging);
    group.visible = strength > 0 && !isOver;
    if (!group.visible) return;
    let lead = 0;
    for (const { position, material } of streaks) {
      // Each streak runs from z 0 to 6 toward the camera and starts over. The lead of 1.7 keeps
      // them from moving side by side.
      position.z = (STREAKS.speed * t + lead) % STREAKS.reach;
      // The fade reaches zero at z 4.8, before the jump back to 0, so the restart isn't seen.
      material.opacity = Math.max(0, 0.8 - position.z / STREAKS.reach) * (surging ? 1 : 0.6 * strength);
      lead += 1.7;
    }
  }
  return { group, fly };
}

/** A board and a core, for a screen that draws no hero of its own. */
function createRunner() {
  const core = new Mesh(new IcosahedronGeometry(0.42), unlit({ color: '#A9FFFF' }));
  core.position.y = 0.62;
  const group = new Group().add(new Mesh(box([0.95, 0.12, 1.4]), unlit({ color: '#9148FF' })), core);
  group.position.y = HOVER;

  function move({ jumpY, slide }: NovaRushState, dt: number, t: number): void {
    // A slide lowers the board from 0.18 to -0.08, and the sine adds a bob of 0.05 either way.
    const height = jumpY + (slide > 0 ? -0.08 : HOVER) + 0.05 * Math.sin(4 * t);
    group.position.y = damp(group.position.y, height, 30, dt);
    group.scale.y = damp(group.scale.y, slide > 0 ? 0.42 : 1, 18, dt);
    core.rotation.y = 1.5 * t;
  }
  return { group, move };
}
