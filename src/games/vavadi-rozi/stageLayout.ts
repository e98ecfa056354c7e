import type { Size } from '@/games/runner-kit/screen/useRunWindow';

import { RUNNER_X } from './engine';
import { fixedStage } from './fixedStage';

export type StageLayout = ReturnType<typeof stageLayout>;

/** The stage's position in the window, and the positions of its parts in points from its top left corner. */
export function stageLayout(window: Size) {
  const stage = fixedStage(window.width, window.height);
  return {
    ...stage,
    ground: 0.72 * stage.height,
    /** One of the engine's height units. Its widths are in stage widths. */
    unit: 0.46 * stage.height,
    heroSize: 0.25 * stage.height,
    runnerX: RUNNER_X * stage.width,
  };
}
