import { useState } from 'react';

import { useStableHandler } from '@/kit/controls/useStableHandler';
import { type Drag, trackPan } from '@/play/kit/trackPan';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import type { Direction } from './engine';

type Options = {
  /** For the keyboard. */
  readonly enabled: boolean;
  readonly onMove: (direction: Direction) => void;
  /** What a finger does instead of a swipe, if a booster is armed when it goes down at this point of the board. */
  readonly startAim: (x: number, y: number) => Drag | null;
};

const SWIPE_MIN_DISTANCE = 24;
/** How far a finger may move before the pan gesture activates. */
const SLACK = 12;

/**
 * Moves by the keyboard, and the gesture for swipes. One swipe is one move, decided when its finger lifts: quick players
 * swipe with both thumbs in turn.
 */
export function useInput2048({ enabled, onMove, startAim }: Options) {
  useKeyboardControls({
    enabled,
    bindings: [
      { keys: ['ArrowUp', 'w', 'KeyW'], action: () => onMove('up'), repeat: false },
      { keys: ['ArrowDown', 's', 'KeyS'], action: () => onMove('down'), repeat: false },
      { keys: ['ArrowLeft', 'a', 'KeyA'], action: () => onMove('left'), repeat: false },
      { keys: ['ArrowRight', 'd', 'KeyD'], action: () => onMove('right'), repeat: false },
    ],
  });
  const swipe = useStableHandler((dx: number, dy: number) => {
    const direction = swipeDirection(dx, dy);
    if (direction) onMove(direction);
  });
  const aim = useStableHandler(startAim);
  const [pan] = useState(() => trackPan(SLACK, (x, y) => aim(x, y) ?? { move: () => undefined, release: swipe }));
  return pan;
}

export function swipeDirection(dx: number, dy: number): Direction | null {
  const across = Math.abs(dx);
  const along = Math.abs(dy);
  if (Math.max(across, along) < SWIPE_MIN_DISTANCE) return null;
  if (across > along) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'down' : 'up';
}
