import type { Size } from '@/games/runner-kit/screen/useRunWindow';

import { RUNNER_X } from './engine';
import { fixedStage } from './fixedStage';

export type StageLayout = ReturnType<typeof stageLayout>;

/**
 * The ground's place as a share of the height, in the stage and in the painted backdrop: in a tall window the runner
 * would otherwise run in mid-air.
 */
const GROUND = 0.72;

/** The stage's position in the window, and the positions of its parts in points from its top left corner. */
export function stageLayout(window: Size) {
  const { width, height, x } = fixedStage(window.width, window.height);
  const spare = window.height - height;
  const stage = { width, height, x, y: GROUND * spare, below: (1 - GROUND) * spare };
  return {
    ...stage,
    ground: GROUND * height,
    /** One of the engine's height units. Its widths are in stage widths. */
    unit: 0.46 * stage.height,
    heroSize: 0.25 * stage.height,
    runnerX: RUNNER_X * stage.width,
  };
}
