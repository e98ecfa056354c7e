import { Gesture } from 'react-native-gesture-handler';

import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import type { Direction } from './engine';

type Options = { readonly enabled: boolean; readonly onMove: (direction: Direction) => void };

const SWIPE_MIN_DISTANCE = 24;
/** How far a finger may move before the pan gesture activates. */
const SLACK = 12;

/** One swipe is one move, decided when the finger lifts. */
export function useInput2048({ enabled, onMove }: Options) {
  useKeyboardControls({
    enabled,
    bindings: [
      { keys: ['ArrowUp', 'w', 'KeyW'], action: () => onMove('up'), repeat: false },
      { keys: ['ArrowDown', 's', 'KeyS'], action: () => onMove('down'), repeat: false },
      { keys: ['ArrowLeft', 'a', 'KeyA'], action: () => onMove('left'), repeat: false },
      { keys: ['ArrowRight', 'd', 'KeyD'], action: () => onMove('right'), repeat: false },
    ],
  });
  return { panGesture: swipe(enabled, onMove) };
}

function swipe(enabled: boolean, onMove: Options['onMove']) {
  return Gesture.Pan()
    .enabled(enabled)
    .activeOffsetX([-SLACK, SLACK])
    .activeOffsetY([-SLACK, SLACK])
    .runOnJS(true)
    .onEnd(({ translationX, translationY }, isLifted) => {
      const direction = isLifted && swipeDirection(translationX, translationY);
      if (direction) onMove(direction);
    });
}

export function swipeDirection(dx: number, dy: number): Direction | null {
  const across = Math.abs(dx);
  const along = Math.abs(dy);
  if (Math.max(across, along) < SWIPE_MIN_DISTANCE) return null;
  if (across > along) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'down' : 'up';
}
