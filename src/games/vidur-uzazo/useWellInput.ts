import { useState } from 'react';

import { useStableHandler } from '@/kit/controls/useStableHandler';
import { type Drag, trackPan } from '@/play/kit/trackPan';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import type { WellMoves } from './wellMoves';

const DRAG_AFTER_PX = 6;
const LONGEST_TAP_MS = 220;

/** Binds the keys and returns the well's gesture: a drag slides, a flick drops, a tap rotates. */
export function useWellInput(moves: WellMoves, enabled: boolean) {
  useKeyboardControls({
    enabled,
    bindings: [
      { keys: ['ArrowLeft', 'a'], action: () => moves.slide(-1), repeat: true },
      { keys: ['ArrowRight', 'd'], action: () => moves.slide(1), repeat: true },
      { keys: ['ArrowUp', 'w', 'x'], action: moves.rotate, repeat: false },
      { keys: ['ArrowDown', 's', ' '], action: moves.drop, repeat: false },
      { keys: ['c'], action: moves.hold, repeat: false },
    ],
  });
  const latest = useStableHandler(() => moves);
  const [gesture] = useState(() => trackPan(DRAG_AFTER_PX, () => dragOf(latest)));
  return gesture;
}

function dragOf(moves: () => WellMoves): Drag {
  let hasBegun = false;
  return {
    move(dx) {
      // Not at touch-down: a thumb that only comes to rest must not disturb the other's drag.
      if (!hasBegun) moves().beginDrag();
      hasBegun = true;
      moves().drag(dx);
    },
    release(dx, dy, _, downwardSpeed) {
      moves().endDrag(dx, dy, downwardSpeed);
    },
    tap(heldMs) {
      if (heldMs <= LONGEST_TAP_MS) moves().rotate();
    },
  };
}
