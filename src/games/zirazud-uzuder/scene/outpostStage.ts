/*
 * Builds the scene once and then redraws it from the game state in every frame. A single `view`
 * carries the clock, the eye and the station between the parts: it is moved first, the camera is
 * placed from it, and the world, soldiers, grenades and rifle follow. Cues are played after that,
 * and they start effects, recoil and camera shake.
 */
import { Group, MathUtils, Mesh, type PerspectiveCamera, Vector3 } from 'three';

import { disposeAll } from '@/games/runner-kit/scene/shapes';
import type { Stage } from '@/games/runner-kit/scene/StagedScene';
import { eyeHeight, type OutpostState, STATIONS, type Vector, verticalFov } from '@/games/zirazud-uzuder/engine';
import { warmSoldierTextures } from '@/games/zirazud-uzuder/sprites/soldierTexture';

import type { OutpostCue } from './cues';
import { createEffects } from './effects';
import { createRifle } from './rifle';
import { createSquad } from './soldiers/squad';
import { createThrownGrenades } from './thrownGrenades';
import { createView, travel } from './view';
import { createWorld } from './world';

const HURT_S = 0.32;
const SHAKE_S = 0.45;
/**
 * Replaces the height in a blast cue, so a blast is centred just above the ground.
 */
const BLAST_Y = 0.4;

/** The whole scene. It only reads the state, and empties `cues` on every frame. */
export function createOutpostStage(cues: OutpostCue[], hasAmbientFx: () => boolean): Stage<OutpostState> {
  const root = new Group();
  // The root never moves. With auto-update on, every mesh under it would recompute its matrix in each frame.
  root.matrixAutoUpdate = false;
  const sprites = warmSoldierTextures();
  const world = createWorld(root);
  const squad = createSquad(root);
  const showGrenades = createThrownGrenades(root);
  const effects = createEffects(root);
  const rifle = createRifle(root);
  const view = createView();
  const [from, to] = [new Vector3(), new Vector3()];
  // Zero differs from a real aspect, so the first frame sets the field of view.
  let aspect = 0;
  let hurtT = 0;
  let shakeT = 0;

  function placeCamera(camera: PerspectiveCamera, state: OutpostState): void {
    if (Math.abs(camera.aspect - aspect) > 0.001) {
      aspect = camera.aspect;
      camera.fov = MathUtils.radToDeg(verticalFov(aspect));
      camera.updateProjectionMatrix();
    }
    const { x, z, bob, clock, dt, eye } = view;
    hurtT = Math.max(0, hurtT - dt);
    shakeT = Math.max(0, shakeT - dt);
    // The time left is also the strength: a blast shakes the eye by up to 0.45 * 0.12 = 0.054
    // sideways, fading to nothing in 0.45 s. This writes to `view.eye`, so whatever faces the eye
    // follows the shake.
    eye.set(x + Math.sin(61 * clock) * shakeT * 0.12, eyeHeight(state) + bob + Math.cos(47 * clock) * shakeT * 0.1, z);
    camera.position.copy(eye);
    // In the order YXZ, pitch tilts about the already turned axis and the horizon stays level.
    // Only the roll after a hit tips it.
    camera.rotation.set(state.pitch, -state.yaw, Math.sin(53 * clock) * 0.024 * hurtT, 'YXZ');
    camera.updateMatrixWorld();
  }

  function inWorld(target: Vector3, station: number, [x, y, z]: Vector): Vector3 {
    const { wx, wz } = STATIONS[station] ?? view.station;
    return target.set(wx + x, y, wz + z);
  }

  function play(cue: OutpostCue): void {
    switch (cue.kind) {
      case 'hurt':
        hurtT = HURT_S;
        break;
      case 'enemyShot':
        effects.enemyTracer(inWorld(from, cue.st, cue.from), inWorld(to, cue.st, cue.to));
        squad.fire(cue.id);
        if (!cue.hit) effects.spark(to);
        break;
      case 'shot':
        inWorld(to, cue.st, cue.to);
        // `to` must be filled first, because `fire` needs the distance and then returns the muzzle
        // for the tracer's start.
        effects.tracer(rifle.fire(to.distanceTo(view.eye)), to);
        if (cue.hit) effects.dust(to);
        else if (cue.onCover) effects.spark(to);
        break;
      case 'blast':
        // The debris is seeded from `cue.at`, which stays relative to the station.
        effects.blast(inWorld(to, cue.st, cue.at).setY(BLAST_Y), cue.at);
        shakeT = SHAKE_S;
    }
  }

  return {
    root,
    fog: world.fog,
    // The order matters: `placeCamera` sets the eye that later steps read, the rifle is posed
    // before a cue asks for its muzzle, and effects run last so that new ones appear in this same
    // frame.
    frame(state, camera, dt) {
      view.dt = dt;
      view.clock += dt;
      travel(view, state);
      placeCamera(camera, state);
      world.frame(view, state.destroyed, hasAmbientFx());
      squad.frame(state, view);
      showGrenades(state.grenades, view);
      rifle.frame(state, view, camera);
      cues.forEach(play);
      // Empties the caller's own array. A new array would cut the link to whoever fills it.
      cues.length = 0;
      effects.frame(dt, view.eye);
    },
    /** Frees only this canvas's GPU copies. Cached shapes and textures keep their data for the next game. */
    dispose() {
      disposeAll(root);
      root.traverse((object) => {
        if (!(object instanceof Mesh)) return;
        object.material.map?.dispose();
        object.material.alphaMap?.dispose();
      });
      // The walk above meets only the sprite that a card is wearing now, so the others are freed
      // through this list.
      for (const sprite of sprites) sprite.dispose();
    },
  };
}
