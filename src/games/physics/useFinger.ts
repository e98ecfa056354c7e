import { useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';

type Handlers = {
  /** Called at touch-down and at every move, with coordinates in the view. */
  onMove(x: number, y: number): void;
  /** Called when the player lifts the finger, including after a tap without movement. */
  onLift?(x: number, y: number): void;
  /** Always called last: after a lift, after the system has cancelled the touch, and when another finger takes over. */
  onGone?(): void;
};

type Touch = { readonly id: number; readonly x: number; readonly y: number };

/** A finger that has moved further than this drags. */
const DRAG_PX = 10;

/**
 * A gesture that follows one finger. It is the newest one, for a thumb or the palm that holds the phone may rest on the
 * view; but a finger that drags is followed to its end.
 */
export function useFinger(handlers: Handlers) {
  const [lead] = useState(createLead);
  return followFinger(lead, handlers);
}

function followFinger(lead: ReturnType<typeof createLead>, { onMove, onLift, onGone }: Handlers) {
  // The pan's own position is the average of all fingers, and its end reports a tap that never moved as a cancelled touch.
  return Gesture.Pan()
    .minDistance(0)
    .runOnJS(true)
    .onTouchesDown(({ changedTouches }) => {
      const newest = changedTouches.at(-1);
      if (!newest || lead.isDragging()) return;
      if (lead.isDown()) onGone?.();
      lead.follow(newest);
      onMove(newest.x, newest.y);
    })
    .onTouchesMove(({ changedTouches }) => {
      const touch = lead.among(changedTouches);
      if (touch) onMove(touch.x, touch.y);
    })
    .onTouchesUp(({ changedTouches }) => {
      const touch = lead.among(changedTouches);
      if (!touch) return;
      lead.forget();
      onLift?.(touch.x, touch.y);
      onGone?.();
    })
    .onTouchesCancelled(({ changedTouches }) => {
      if (!lead.among(changedTouches)) return;
      lead.forget();
      onGone?.();
    });
}

/** The finger that is followed. It outlives the renders during a touch, each of which makes a new gesture. */
function createLead() {
  let start: Touch | null = null;
  let hasDragged = false;
  return {
    isDown: () => start !== null,
    isDragging: () => hasDragged,
    follow(touch: Touch): void {
      start = touch;
      hasDragged = false;
    },
    among<T extends Touch>(touches: readonly T[]): T | undefined {
      const touch = touches.find(({ id }) => id === start?.id);
      if (start && touch) hasDragged ||= Math.max(Math.abs(touch.x - start.x), Math.abs(touch.y - start.y)) > DRAG_PX;
      return touch;
    },
    forget(): void {
      start = null;
      hasDragged = false;
    },
  };
}
