import { Gesture } from 'react-native-gesture-handler';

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
  return wellGesture(moves);
}

function wellGesture(moves: WellMoves) {
  const drag = Gesture.Pan()
    .runOnJS(true)
    .minDistance(DRAG_AFTER_PX)
    .onStart(moves.beginDrag)
    .onUpdate(({ translationX }) => moves.drag(translationX))
    .onEnd(({ translationX, translationY, velocityY }, isLifted) => {
      if (isLifted) moves.endDrag(translationX, translationY, velocityY);
    });
  const tap = Gesture.Tap()
    .runOnJS(true)
    .maxDuration(LONGEST_TAP_MS)
    .onEnd((_event, isTap) => {
      if (isTap) moves.rotate();
    });
  return Gesture.Race(drag, tap);
}
