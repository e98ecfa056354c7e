import { Gesture } from 'react-native-gesture-handler';

type Handlers = {
  /** From the first touch on, in the coordinates of the view. */
  onMove(x: number, y: number): void;
  /** The player let go, also after a bare tap. */
  onLift?(x: number, y: number): void;
  /** Always last: after a lift, and when the system took the touch away. */
  onGone?(): void;
};

/**
 * A pan that tells a lift from a cancel. The pan's own end can't: a tap that never moved fails just as a touch
 * that the system took does.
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
