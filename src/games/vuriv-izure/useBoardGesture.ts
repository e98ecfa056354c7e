import { useState } from 'react';

import type { CellGrid } from '@/games/cellGrid';
import { useFinger } from '@/games/physics/useFinger';

import { type BoardTouch, type Point, resolveTouch } from './boardTouch';
import type { Cell } from './engine';

type Options = {
  readonly grid: CellGrid;
  readonly selected: () => Cell | null;
  /** Checked when the finger lands and when it lifts. The touch counts only if both checks pass. */
  readonly isEnabled: () => boolean;
  readonly onTouch: (touch: BoardTouch) => void;
};

/** Taps and swipes on the board. A touch is resolved once, when the finger lifts. */
export function useBoardGesture({ grid, selected, isEnabled, onTouch }: Options) {
  const [start] = useState(createStart);
  return useFinger({
    onMove: (x, y) => start.note(isEnabled() ? { x, y } : null),
    onLift(x, y) {
      const down = start.point();
      const touch = down && isEnabled() ? resolveTouch(grid, selected(), down, { x, y }) : null;
      if (touch) onTouch(touch);
    },
    onGone: start.forget,
  });
}

/** Remembers where the current touch began; null if it began while input was disabled. */
function createStart() {
  let first: Point | null | undefined;
  return {
    point: () => first,
    note(point: Point | null): void {
      if (first === undefined) first = point;
    },
    forget(): void {
      first = undefined;
    },
  };
}
