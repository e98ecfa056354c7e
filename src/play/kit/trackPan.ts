import {
  Gesture,
  type GestureTouchEvent as TouchEvent,
  type PanGestureHandlerEventPayload as PanEvent,
} from 'react-native-gesture-handler';

/** One drag of one finger. Distances are from where the finger went down, in points. */
export type Drag = {
  move(dx: number, dy: number): void;
  /** The finger lifts, at this speed in points a second. */
  release?(dx: number, dy: number, vx: number, vy: number): void;
  /** The finger lifts without having dragged. */
  tap?(heldMs: number): void;
  /** The drag is over, also when it was cancelled. */
  end?(): void;
};

/** Called when a finger goes down, at this point of the view. */
type StartDrag = (x: number, y: number) => Drag;

type Finger = {
  readonly x: number;
  readonly y: number;
  readonly downAt: number;
  readonly drag: Drag;
  isDragging: boolean;
};

/**
 * A pan whose callbacks run on the JavaScript thread, with a drag of its own for each finger: one thumb may rest or hold
 * while the other swipes. The recogniser knows only the average or the last of the fingers, and omits the travel before
 * it recognised the pan, so the distances are taken from the touches.
 */
export function trackPan(minDistance: number, startDrag: StartDrag) {
  const on = handlersFor(minDistance, startDrag);
  // Functions written into this chain would be compiled as worklets, each with its own copy of the variables.
  return Gesture.Pan()
    .minDistance(minDistance)
    .runOnJS(true)
    .onStart(on.pan)
    .onUpdate(on.pan)
    .onTouchesDown(on.down)
    .onTouchesMove(on.move)
    .onTouchesUp(on.up)
    .onTouchesCancelled(on.cancel);
}

function handlersFor(minDistance: number, startDrag: StartDrag) {
  const fingers = new Map<number, Finger>();
  let speed = { x: 0, y: 0 };

  function follow({ changedTouches }: TouchEvent, then?: (drag: Drag, dx: number, dy: number) => void): void {
    for (const { id, absoluteX, absoluteY } of changedTouches) {
      const finger = fingers.get(id);
      if (!finger) continue;
      const [dx, dy] = [absoluteX - finger.x, absoluteY - finger.y];
      finger.isDragging ||= Math.hypot(dx, dy) >= minDistance;
      if (finger.isDragging) (then ?? moveDrag)(finger.drag, dx, dy);
    }
  }

  function tapUnlessDragged({ changedTouches }: TouchEvent): void {
    for (const { id } of changedTouches) {
      const finger = fingers.get(id);
      if (finger && !finger.isDragging) finger.drag.tap?.(performance.now() - finger.downAt);
    }
  }

  function forget({ changedTouches }: TouchEvent): void {
    for (const { id } of changedTouches) {
      fingers.get(id)?.drag.end?.();
      fingers.delete(id);
    }
  }

  return {
    pan({ velocityX, velocityY }: PanEvent): void {
      speed = { x: velocityX, y: velocityY };
    },
    down({ changedTouches }: TouchEvent): void {
      speed = { x: 0, y: 0 };
      for (const { id, x, y, absoluteX, absoluteY } of changedTouches) {
        const finger = { x: absoluteX, y: absoluteY, downAt: performance.now(), isDragging: false };
        fingers.set(id, { ...finger, drag: startDrag(x, y) });
      }
    },
    move: (event: TouchEvent) => follow(event),
    up(event: TouchEvent): void {
      follow(event, (drag, dx, dy) => drag.release?.(dx, dy, speed.x, speed.y));
      tapUnlessDragged(event);
      forget(event);
    },
    cancel: forget,
  };
}

const moveDrag = (drag: Drag, dx: number, dy: number) => drag.move(dx, dy);
