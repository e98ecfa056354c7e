/*
 * Builds the arenas once and afterwards switches between them by visibility, together with the
 * colour and range of one shared fog. A frame first enters the view's arena if it changed, then
 * brings the rubble up to date if the list of destroyed covers is a new one, and last sorts and
 * animates the shown arena only. Sorting, sky and smoke all read the view, so it has to be updated
 * before `frame` runs.
 */
import { BoxGeometry, Fog, Mesh, type Object3D } from 'three';

import { unlit } from '@/games/runner-kit/scene/shapes';
import { clamp } from '@/games/seeded/clamp';

import { ARENA_LOOKS, ARENA_ORDER } from './arena/arenaLooks';
import { type Arena, buildArena, type CoverMesh } from './arena/buildArena';
import { buildSkyDome } from './arena/skyDome';
import { orderFor } from './drawOrder';
import type { View } from './view';

const RUBBLE = { color: '#3A332B', height: 0.32, spread: 0.92 } as const;

/** All six arenas under their skies, of which one is shown. */
export function createWorld(root: Object3D) {
  const places = ARENA_ORDER.map((name) => ({ arena: buildArena(name), dome: buildSkyDome(name) }));
  for (const { arena, dome } of places) root.add(arena.group, dome);
  const fog = new Fog(ARENA_LOOKS.city.fog, ARENA_LOOKS.city.fogNear, ARENA_LOOKS.city.fogFar);
  let shown: (typeof places)[number] | undefined;
  let destroyedShown: readonly number[] = [];

  function enter({ arena: name }: View): void {
    shown = places.find(({ arena }) => arena.name === name);
    for (const { arena, dome } of places) {
      arena.group.visible = arena.name === name;
      dome.visible = arena.name === name;
    }
    fog.color.set(ARENA_LOOKS[name].fog);
    fog.near = ARENA_LOOKS[name].fogNear;
    fog.far = ARENA_LOOKS[name].fogFar;
  }

  return {
    fog,
    frame(view: View, destroyed: readonly number[], hasAmbientFx: boolean): void {
      if (shown?.arena.name !== view.arena) enter(view);
      // The engine replaces the list when it changes.
      if (destroyed !== destroyedShown) for (const { arena } of places) showRubble(arena, destroyed, view);
      destroyedShown = destroyed;
      if (!shown) return;
      // The sky moves with the eye, so walking brings no part of it closer.
      shown.dome.position.copy(view.eye);
      orderPieces(shown.arena, view);
      driftSmoke(shown.arena, view, hasAmbientFx);
      for (const { material, color, z } of shown.arena.lamps) {
        // Starts from the lamp's own `color` each time, so the dimming doesn't add up. Brightness
        // swings between 0.8 and 1, and `z` puts the lamps out of step.
        material.color.copy(color).multiplyScalar(0.9 + 0.1 * Math.sin(13 * view.clock + z));
      }
    },
  };
}

/**
 * Rubble is built when a cover first falls and then kept. If its id leaves the list, the cover
 * shows again and the rubble is just hidden.
 */
function showRubble({ coverMeshes, group }: Arena, destroyed: readonly number[], view: View): void {
  for (const [id, entry] of coverMeshes) {
    const isDestroyed = destroyed.includes(id);
    if (isDestroyed && !entry.rubble) {
      entry.rubble = rubbleOf(entry, view);
      group.add(entry.rubble);
    }
    entry.mesh.visible = !isDestroyed;
    if (entry.rubble) entry.rubble.visible = isDestroyed;
  }
}

function rubbleOf({ cover: { x, z, w, d }, sx, sz }: CoverMesh, view: View): Mesh {
  const { color, height, spread } = RUBBLE;
  const rubble = new Mesh(new BoxGeometry(w * spread, height, d * spread), unlit({ color }));
  rubble.name = 'rubble';
  rubble.position.set(sx + x, height / 2, sz + z);
  rubble.renderOrder = orderFor(Math.hypot(sx + x - view.x, sz + z - view.z));
  return rubble;
}

function orderPieces({ pieces }: Arena, { x, z }: View): void {
  for (const { mesh, x0, x1, z0, z1 } of pieces) {
    // Measured to the nearest point of the piece, not its centre: from x = 5, a piece spanning 8
    // to 12 is 3 m away, and one the player stands within is at 0.
    mesh.renderOrder = orderFor(Math.hypot(clamp(x, x0, x1) - x, clamp(z, z0, z1) - z));
  }
}

function driftSmoke({ smoke }: Arena, { clock, eye }: View, isShown: boolean): void {
  for (const { mesh, sx, sz, phase } of smoke) {
    mesh.visible = isShown;
    if (!isShown) continue;
    const risen = (clock * 0.07 + phase) % 1;
    const drift = 6 * risen;
    mesh.position.set(sx + 2 * Math.sin(5 * risen + 9 * phase), 4 + 34 * risen, sz - drift);
    mesh.lookAt(eye);
    mesh.scale.setScalar(2.5 + 9 * risen);
    // Clear at both ends of the rise, so the jump back to the bottom isn't seen. `drift` reaches 1
    // after a sixth of the way, which ends the fade-in.
    mesh.material.opacity = 0.34 * (1 - risen) * Math.min(1, drift);
  }
}
