/*
 * Draws the player's rifle, its muzzle flash and the black transition screen in front of the
 * camera. In each frame the rig copies the camera's pose, and the rifle is then offset inside it
 * by turning, ducking, reloading and recoil. `fire` is called between frames: it raises the recoil
 * and flash timers, which the next `frame` runs down and shows, and returns where the tracer
 * starts.
 */
import { type Camera, DoubleSide, Group, Mesh, Object3D, PlaneGeometry, Vector3 } from 'three';

import { unlit } from '@/games/runner-kit/scene/shapes';
import { clamp } from '@/games/seeded/clamp';
import { type OutpostState, RELOAD_S, type Vector } from '@/games/zirazud-uzuder/engine';

import { type ShadedBox, shadedBoxes, solid } from './arena/geoBuf';
import { DRAW_ORDER } from './drawOrder';
import { hiddenMesh, UNIT_SHADE } from './unitShapes';
import { transitionFade, type View } from './view';

const [STEEL, WOOD, GLOVE] = ['#2A2D30', '#4A3A2A', '#3B3A30'];

type Part = readonly [color: string, size: Vector, base: Vector];

/** In the order they are drawn, each over the one before. Only the magazine moves by itself. */
const PARTS: Readonly<Record<'front' | 'magazine' | 'rear', readonly Part[]>> = {
  front: [
    [STEEL, [0.022, 0.022, 0.32], [0, 0.001, -0.5]],
    [STEEL, [0.016, 0.03, 0.02], [0, 0.025, -0.62]],
    [WOOD, [0.05, 0.05, 0.2], [0, -0.025, -0.3]],
  ],
  magazine: [[STEEL, [0.036, 0.13, 0.06], [0, -0.105, -0.2]]],
  rear: [
    [STEEL, [0.06, 0.075, 0.3], [0, -0.0075, -0.1]],
    [STEEL, [0.012, 0.03, 0.03], [0, 0.05, -0.06]],
    [WOOD, [0.05, 0.085, 0.2], [0, -0.0425, 0.1]],
    [GLOVE, [0.07, 0.06, 0.08], [-0.03, -0.06, -0.32]],
    [GLOVE, [0.07, 0.07, 0.08], [0.02, -0.065, -0.04]],
  ],
};

/**
 * Without depth tests a nearby wall can't cut into the rifle, but then only the drawing order
 * decides which part covers which.
 */
const OVER_THE_WORLD = { depthTest: false, depthWrite: false, fog: false } as const;
/**
 * One shot adds 1, which is gone after 1/14 s, about 0.07 s. Quick fire stacks up to 1.6.
 */
const KICK = { most: 1.6, fallPerS: 14 } as const;
const FLASH_S = 0.05;
/** Radians that the rifle lags behind a turning view: for each radian a second, and at most. */
const LAG = { perRate: 0.045, most: 0.14 } as const;

/** Objects fixed to the camera: the player's rifle, and the black screen for the transition between arenas. */
export function createRifle(root: Object3D) {
  const { rig, hold, muzzle, flash, crossFlash, fade } = buildRig();
  // Found by its key in `PARTS`, which `buildRig` uses as the mesh name. Under another key it
  // would no longer move on a reload.
  const magazine = hold.getObjectByName('magazine');
  root.add(rig);
  // Reused by each `fire`, so a caller that keeps the place must copy it.
  const muzzleAt = new Vector3();
  let kick = 0;
  let flashT = 0;
  /** Metres to where the rounds land, smoothed: the rifle points there. */
  let aimD = 30;
  let before: OutpostState | undefined;
  let leadYaw = 0;
  let leadPitch = 0;

  // Turns the change since the last frame into a rate, so the offset doesn't depend on the frame
  // rate: 2 radians a second give 0.09, and the cap of 0.14 is reached at about 3.1.
  function sway({ yaw, pitch }: OutpostState, last: OutpostState, dt: number): void {
    const lag = LAG.perRate / Math.max(0.001, dt);
    // Capped at 1, so that a long frame lands on the target and doesn't overshoot it.
    const pull = Math.min(1, 12 * dt);
    leadYaw += (clamp((last.yaw - yaw) * lag, -LAG.most, LAG.most) - leadYaw) * pull;
    leadPitch += (clamp((pitch - last.pitch) * lag, -LAG.most, LAG.most) - leadPitch) * pull;
  }

  function pose({ exposed, reloadT }: OutpostState, bob: number): void {
    const duck = 1 - exposed;
    // Rises from 0 to 1 at half the reload and falls back to 0, so the rifle starts and ends in
    // its normal pose.
    const reload = reloadT > 0 ? Math.sin((1 - reloadT / RELOAD_S) * Math.PI) : 0;
    const x = 0.17 + 0.03 * reload - 0.25 * leadYaw;
    const y = -0.17 - 0.12 * duck - 0.08 * reload + 0.5 * bob + 0.2 * leadPitch;
    // The rifle sits right of and below the eye and is turned in to meet the crosshair. The
    // minimum of 4 limits that angle for close targets: 0.17 to the side gives at most about 0.04
    // radians.
    const reach = Math.max(4, aimD);
    hold.position.set(x, y, -0.12 + 0.035 * kick);
    hold.rotation.set(
      Math.atan2(-y, reach) + leadPitch - 0.5 * duck - 0.55 * reload + 0.05 * kick,
      Math.atan2(x, reach) + leadYaw,
      0.4 * reload - 0.6 * leadYaw,
    );
    magazine?.position.setY(-0.12 * reload);
  }

  return {
    frame(state: OutpostState, { dt, clock, bob }: View, camera: Camera): void {
      kick = Math.max(0, kick - KICK.fallPerS * dt);
      flashT = Math.max(0, flashT - dt);
      rig.position.copy(camera.position);
      rig.quaternion.copy(camera.quaternion);
      // The first frame compares the state with itself, so the rifle starts without sway. This
      // relies on the engine handing over a new state object, not changing the old one.
      sway(state, before ?? state, dt);
      before = state;
      pose(state, bob);

      flash.visible = flashT > 0;
      flash.scale.setScalar(0.8 + 0.6 * Math.sin(97 * clock));
      flash.rotation.z = clock * 40;
      crossFlash.visible = flash.visible;
      crossFlash.scale.copy(flash.scale);
      fade.material.opacity = transitionFade(state);
      fade.visible = fade.material.opacity > 0.001;
    },
    /** Recoils from a round that lands this far away, and gives the muzzle's place in the world. */
    fire(distance: number): Vector3 {
      kick = Math.min(KICK.most, kick + 1);
      flashT = FLASH_S;
      // Goes half of the way with each shot: from 30, two rounds landing at 80 or beyond give 55
      // and then 67.5.
      aimD += (Math.min(80, distance) - aimD) * 0.5;
      // `getWorldPosition` brings the parents' matrices up to date first, so the muzzle matches
      // the pose set in this frame.
      return muzzle.getWorldPosition(muzzleAt);
    },
  };
}

function buildRig() {
  const hold = new Group();
  Object.entries(PARTS).forEach(([name, parts], index) => {
    const mesh = new Mesh(shadedBoxes(parts.map(boxOf), UNIT_SHADE), unlit({ ...OVER_THE_WORLD, vertexColors: true }));
    mesh.name = name;
    mesh.renderOrder = DRAW_ORDER.rifle + index;
    hold.add(mesh);
  });
  const sheet = { ...OVER_THE_WORLD, transparent: true };
  const flame = () => {
    const look = { ...sheet, color: '#FFE08A', opacity: 0.95, side: DoubleSide, forceSinglePass: true };
    return hiddenMesh(new PlaneGeometry(0.16, 0.16), look, DRAW_ORDER.muzzleFlash).translateZ(-0.69);
  };
  const flash = flame();
  // Turned after `flame` has moved it forward. The other way round, `translateZ` would push it out
  // sideways.
  const crossFlash = flame().rotateY(Math.PI / 2);
  const muzzle = new Object3D().translateZ(-0.68);
  const fade = hiddenMesh(new PlaneGeometry(4, 4), { ...sheet, color: '#000000' }, DRAW_ORDER.fade).translateZ(-0.2);
  hold.add(flash, crossFlash, muzzle);
  // The fade hangs on the rig and not on `hold`, so sway and recoil can't shift it off the screen.
  return { rig: new Group().add(hold, fade), hold, muzzle, flash, crossFlash, fade };
}

/** A part stands on its base. */
function boxOf([color, [width, height, depth], [x, y, z]]: Part): ShadedBox {
  // The base is the middle of the bottom face: the magazine, 0.13 high on a base at -0.105,
  // reaches from -0.105 to 0.025.
  const box = { x0: x - width / 2, x1: x + width / 2, y0: y, y1: y + height, z0: z - depth / 2, z1: z + depth / 2 };
  return { box, spec: { bands: solid(color), ao: 0 } };
}
