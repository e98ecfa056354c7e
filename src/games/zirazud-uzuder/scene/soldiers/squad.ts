/*
 * Draws the engine's soldiers with a fixed pool of slots that is built once and reused. On each
 * frame a slot hides its objects, then draws the soldier at its index: as a sprite card if his
 * kind has a texture, otherwise as a box figure, with the aim warning in both cases. `fire` only
 * notes a muzzle flash; the following frames draw it and count it down.
 */
import type { Object3D } from 'three';

import type { OutpostEnemy, OutpostState } from '@/games/zirazud-uzuder/engine';
import { orderFor } from '@/games/zirazud-uzuder/scene/drawOrder';
import { isFightShown, type View } from '@/games/zirazud-uzuder/scene/view';
import { soldierTexture } from '@/games/zirazud-uzuder/sprites/soldierTexture';

import { createAimWarning } from './aimWarning';
import { createBoxFigure } from './boxFigure';
import { createSpriteCard } from './spriteCard';

/** Five soldiers fight at most; the others are falling. */
const SLOTS = 8;
const MUZZLE_FLASH_S = 0.09;

/** The soldiers on screen. A slot draws whoever is at its index in the engine's list. */
export function createSquad(root: Object3D) {
  const slots = Array.from({ length: SLOTS }, () => {
    const [figure, card, warning] = [createBoxFigure(), createSpriteCard(), createAimWarning()];
    return { figure, card, warning, objects: [figure.root, card.mesh, warning.laser, warning.glint] };
  });
  root.add(...slots.flatMap(({ objects }) => objects));
  /** Seconds of muzzle flash left, by soldier id. */
  const flashes = new Map<number, number>();

  function show(slot: (typeof slots)[number], soldier: OutpostEnemy, state: OutpostState, view: View): void {
    const distance = Math.hypot(view.station.wx + soldier.x - view.x, view.station.wz + soldier.z - view.z);
    const flashLeft = flashes.get(soldier.id) ?? 0;
    const sprite = soldierTexture(soldier.kind);
    // The last argument is the share of the flash still left: 1 right after a shot, 0.5 with 0.045
    // s to go, 0 without one.
    if (sprite) slot.card.show(soldier, sprite, view, orderFor(distance), flashLeft / MUZZLE_FLASH_S);
    else slot.figure.show(soldier, view, orderFor(distance));
    slot.warning.show(soldier, state, view, distance, flashLeft > 0);
    // Time is taken off after drawing, so even a frame longer than 0.09 s shows the flash once.
    if (flashLeft > view.dt) flashes.set(soldier.id, flashLeft - view.dt);
    else flashes.delete(soldier.id);
  }

  return {
    fire(id: number): void {
      flashes.set(id, MUZZLE_FLASH_S);
    },
    frame(state: OutpostState, view: View): void {
      slots.forEach((slot, index) => {
        // The slot may have lost its soldier, or got one who is drawn the other way.
        for (const object of slot.objects) object.visible = false;
        const soldier = state.enemies[index];
        if (soldier && isFightShown(view)) show(slot, soldier, state, view);
      });
    },
  };
}
