import type { AreaSize } from '@/games/BoardArea';
import { SIDE_SHARE } from '@/play/room/roomContext';

import { COLS, ROWS } from './engine';

/** The frame of the well, around its cells. */
export const WELL_FRAME = 4;
const COMPACT_BELOW = 760;
/** The two previews in a row: the space around their blocks, and the blocks. */
const PREVIEWS = { around: 54, blocks: 8 } as const;

/** The sizes of the screen; until the board's area is measured, from the window alone. */
export function wellLayout(window: AreaSize, area?: AreaSize) {
  const width = Math.max(320, window.width || 360);
  const height = Math.max(480, window.height || 640);
  const isWide = width > 1.2 * height;
  const free = area ?? { width: isWide ? width / 2 : width, height: height * 0.6 };
  const fit = Math.min((free.width - 2 * WELL_FRAME) / COLS, (free.height - 2 * WELL_FRAME) / ROWS);
  return {
    isWide,
    isCompact: height < COMPACT_BELOW,
    cell: Math.max(8, Math.floor(fit)),
    previewCell: Math.round(
      isWide
        ? Math.min(height * 0.045, 30, (SIDE_SHARE * width - PREVIEWS.around) / PREVIEWS.blocks)
        : Math.min(16, ((width - 8) / COLS) * 0.42),
    ),
  };
}
