import type { OutpostKind } from '@/games/zirazud-uzuder/engine';

/** Measurements shared by the script that draws the sprites and the scene that places them. */

/** From the soles to the top of the head, for a soldier of scale 1: the head's centre and 1.1 of its radius. */
export const PICTURE_HEIGHT_M = 1.763;

/** The centre of the head, as a share of the picture's width from its left edge. */
export const HEAD_X: Readonly<Record<OutpostKind, number>> = {
  rifleman: 0.48,
  rusher: 0.487,
  sniper: 0.504,
  heavy: 0.471,
  boss: 0.455,
};
