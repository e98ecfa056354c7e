import { Gesture, type PanGestureHandlerEventPayload as PanEvent } from 'react-native-gesture-handler';

/** One drag. Distances are from where the finger went down, in points. */
export type Drag = {
  move(dx: number, dy: number): void;
  /** The finger lifts, at this speed in points a second. */
  release?(dx: number, dy: number, vx: number, vy: number): void;
  /** The drag is over, also when it was cancelled. */
  end?(): void;
};

/**
 * A pan whose callbacks run on the JavaScript thread. It measures the distance itself: the recogniser's translation
 * omits the travel before the pan was recognised, which would make every swipe late.
 */
export function trackPan(minDistance: number, startDrag: () => Drag) {
  const on = handlersFor(startDrag);
  // Functions written into this chain would be compiled as worklets, each with its own copy of the variables.
  return Gesture.Pan()
    .minDistance(minDistance)
    .runOnJS(true)
    .onBegin(on.begin)
    .onStart(on.move)
    .onUpdate(on.move)
    .onEnd(on.release)
    .onFinalize(on.end);
}

function handlersFor(startDrag: () => Drag) {
  let drag: Drag | null = null;
  let from = { x: 0, y: 0 };
  return {
    begin({ absoluteX, absoluteY }: PanEvent): void {
      from = { x: absoluteX, y: absoluteY };
      drag = startDrag();
    },
    move: ({ absoluteX, absoluteY }: PanEvent) => drag?.move(absoluteX - from.x, absoluteY - from.y),
    release({ absoluteX, absoluteY, velocityX, velocityY }: PanEvent, isLifted: boolean): void {
      if (isLifted) drag?.release?.(absoluteX - from.x, absoluteY - from.y, velocityX, velocityY);
    },
    end: () => drag?.end?.(),
  };
}
