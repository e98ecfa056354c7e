import { PlaneGeometry } from 'three';

import { puffTexture } from './arena/arenaTextures';
import { hiddenMesh, SHEER, type UnlitMesh } from './unitShapes';

const CARD = new PlaneGeometry(2.6, 2.6);

/** A soft ball of smoke of radius 1. Turn it to the eye in every frame with `lookAt`. */
export function smokePuff(color: string, order: number): UnlitMesh {
  return hiddenMesh(CARD, { ...SHEER, color, alphaMap: puffTexture() }, order);
}
