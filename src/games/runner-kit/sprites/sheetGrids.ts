import { RUNNER_ACTION_FRAMES, runnerFrameIds } from '@/play/art/runnerFrames';

/** How a strip lies in its sheet: row by row from the top left, in the order of `ids`. Cell sizes are in pixels. */
export type SheetGrid = {
  readonly ids: readonly number[];
  readonly cols: number;
  readonly rows: number;
  readonly frameW: number;
  readonly frameH: number;
};

const COLS = 4;
const CELL = 480;

/** The script that draws the sheets reads this table too, so it imports no picture. */
export const SHEET_GRIDS = {
  'explorer-fall': grid('explorer-fall'),
  'explorer-jump': grid('explorer-jump'),
  'explorer-run': grid('explorer-run'),
  'explorer-slide': grid('explorer-slide'),
  'explorer-stumble': grid('explorer-stumble'),
  'golem-run': grid('golem-run', 314),
  'juni-fall': grid('juni-fall'),
  'juni-jump': grid('juni-jump'),
  'juni-run': grid('juni-run'),
  'juni-slide': grid('juni-slide'),
  'nova-fall': grid('nova-fall'),
  'nova-jump': grid('nova-jump'),
  'nova-run': grid('nova-run'),
  'nova-slide': grid('nova-slide'),
} as const;

function grid(family: string, frameH = CELL): SheetGrid {
  const ids = runnerFrameIds(family, RUNNER_ACTION_FRAMES);
  return { ids, cols: COLS, rows: Math.ceil(ids.length / COLS), frameW: CELL, frameH };
}
