import { Gesture } from 'react-native-gesture-handler';

type Handlers = {
  /** Called at touch-down and at every move, with coordinates in the view. */
  onMove(x: number, y: number): void;
  /** Called when the player lifts the finger, including after a tap without movement. */
  onLift?(x: number, y: number): void;
  /** Always called last: after a lift, and after the system has cancelled the touch. */
  onGone?(): void;
};

/**
 * A pan gesture that tells a lift from a cancel. The pan's own end can't: it reports a tap that never moved as failed,
 * just like a cancelled touch.
 */
export function followFinger({ onMove, onLift, onGone }: Handlers) {
  return Gesture.Pan()
    .minDistance(0)
    .runOnJS(true)
    .onBegin(({ x, y }) => onMove(x, y))
    .onUpdate(({ x, y }) => onMove(x, y))
    .onTouchesUp(({ changedTouches: [touch], numberOfTouches }) => {
      if (touch && numberOfTouches === 0) onLift?.(touch.x, touch.y);
    })
    .onFinalize(() => onGone?.());
}
