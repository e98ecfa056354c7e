import {
  AmbientLight,
  BufferGeometry,
  DirectionalLight,
  Float32BufferAttribute,
  Fog,
  Group,
  PointLight,
  Points,
  PointsMaterial,
  Vector3,
} from 'three';

import { type CameraRig, createChaseCamera, damp } from '@/games/runner-kit/scene/chaseCamera';
import { disposeAll } from '@/games/runner-kit/scene/shapes';
import type { Stage } from '@/games/runner-kit/scene/StagedScene';
import { clamp } from '@/games/seeded/clamp';
import { runnerLaneX, type TempleCorridor, type TempleDashState } from '@/games/zevova-duvi/engine';
import { speedShare } from '@/games/zevova-duvi/speedShare';

import { createBlockExplorer, createBlockGolems } from './blockFigures';
import { createCorridors } from './corridors';
import { paintPaving } from './paintPaving';
import { pathPoint } from './path';
import { createPathThings } from './pathThings';

export type TempleStageOptions = {
  readonly hideRunner?: boolean;
  readonly hideGuardian?: boolean;
  /** A roar of the scene's own golems begins. */
  readonly onRoar?: () => void;
};

export const TEMPLE_RIG: CameraRig = {
  position: [0, 4.2, 7.7],
  target: [0, 1.4, -11],
  fov: 74,
  rushZ: 8.6,
  rushFov: 10,
  bobRate: 1.6,
};
export const TEMPLE_SKY = '#231A33';

/** How fast the world swings round a corner, per second. */
const TURN_RATE = 6.5;
/** No single frame covers this distance, so a longer step means a new or resumed run. */
const MAX_STEP = 10;

/** The runner stays at the origin and looks along -z; the whole path is turned and shifted under him. */
export function createTempleStage({ hideRunner, hideGuardian, onRoar }: TempleStageOptions): Stage<TempleDashState> {
  const paving = paintPaving();
  const corridors = createCorridors(paving);
  const things = createPathThings(paving);
  const explorer = createBlockExplorer();
  const golems = createBlockGolems(() => onRoar?.());
  const follow = createChaseCamera(TEMPLE_RIG);
  const world = new Group().add(corridors.group, things.group);
  const turnWorld = createWorldTurner(world);
  const root = new Group().add(...lights(), dust(), world, golems.group, explorer.group);
  explorer.group.visible = !hideRunner;
  golems.group.visible = !hideGuardian;

  return {
    root,
    fog: new Fog(TEMPLE_SKY, 16, 52),
    frame(state, camera, dt, t) {
      const corridor = state.corridors[Math.min(state.corridorIndex, state.corridors.length - 1)];
      if (!corridor) return;
      const turnLag = turnWorld(state, corridor, dt);
      corridors.place(state);
      things.place(state, t);
      golems.move(state, dt, t);
      explorer.move(state, turnLag, dt);
      follow(camera, state.level, speedShare(state), state.boost > 0, dt, t);
      camera.rotateZ(clamp(0.14 * turnLag, -0.16, 0.16));
    },
    dispose() {
      paving.dispose();
      corridors.dispose();
      things.dispose();
      disposeAll(root);
    },
  };
}

/**
 * Returns a per-frame function that moves the world to keep the runner at the origin. It returns the angle still to
 * turn.
 */
function createWorldTurner(world: Group) {
  const place = new Vector3();
  const anchor = new Vector3();
  /** A corner puts the runner into the middle lane at once; the picture follows over this distance. */
  const lag = new Vector3();
  let corridorId = 0;
  let lastS = -Infinity;

  return (state: TempleDashState, corridor: TempleCorridor, dt: number): number => {
    pathPoint(place, corridor, state.s, runnerLaneX(state));
    if (Math.abs(state.s - lastS) > MAX_STEP) lag.setScalar(0);
    else if (corridor.id !== corridorId) lag.subVectors(anchor, place);
    corridorId = corridor.id;
    lastS = state.s;
    anchor.addVectors(place, lag.multiplyScalar(damp(1, 0, TURN_RATE, dt)));
    world.rotation.y = damp(world.rotation.y, corridor.theta, TURN_RATE, dt);
    world.position.copy(anchor).applyQuaternion(world.quaternion).negate();
    return corridor.theta - world.rotation.y;
  };
}

function lights() {
  const sun = new DirectionalLight('#FFF0D8', 1.5);
  sun.position.set(6, 12, 2);
  const torch = new PointLight('#FFB060', 14, 26);
  torch.position.set(0, 5, -2);
  return [new AmbientLight('#FFE6CC', 0.62), sun, torch];
}

/** Specks in front of the camera, the same in every run. */
function dust(): Points {
  let hash = 9133;
  const next = () => {
    hash = Math.imul(hash ^ (hash >>> 15), hash | 1) >>> 0;
    return (hash % 100_000) / 100_000;
  };
  const specks = Array.from({ length: 120 }, () => [(next() - 0.5) * 26, next() * 9 + 0.5, -next() * 48]);
  return new Points(
    new BufferGeometry().setAttribute('position', new Float32BufferAttribute(specks.flat(), 3)),
    new PointsMaterial({ color: '#FFE9B0', size: 0.1, transparent: true, opacity: 0.7, depthWrite: false }),
  );
}
