import { StagedScene } from '@/games/runner-kit/scene/StagedScene';
import type { OutpostState } from '@/games/zirazud-uzuder/engine';
import { currentSettings } from '@/play/art/graphicsTier';

import type { OutpostCue } from './cues';
import { createOutpostStage } from './outpostStage';

type Props = {
  /** Called once per frame. */
  readonly getState: () => OutpostState;
  /** The same list for the scene's whole life. */
  readonly cues: OutpostCue[];
};

/** The first frame fits the field of view to the canvas. */
export const OUTPOST_CAMERA = { position: [0, 1.6, 0], fov: 50, near: 0.08, far: 160 } as const;

/** The 3D view, inside a canvas. */
export function OutpostScene({ getState, cues }: Props) {
  return <StagedScene build={() => createOutpostStage(cues, () => currentSettings().ambientFx)} getState={getState} />;
}
