import { emit } from './app';
import type { View } from './views';

/** The gesture handlers of views, by the views' tags. */
const handlers = new Map<number, number>();

export const gestureModule = {
  install: () => true,
  attachGestureHandler: (handlerTag: number, viewTag: number) => void handlers.set(viewTag, handlerTag),
};

export const hasGesture = ({ tag }: View) => handlers.has(tag);

/** A finger goes down on a view with a gesture, or up again. */
export function moveFinger(view: View, isDown: boolean, x: number, y: number): void {
  const touch = { id: 0, x, y, absoluteX: x, absoluteY: y };
  const allTouches = isDown ? [touch] : [];
  const [handlerTag, eventType] = [handlers.get(view.tag), isDown ? 1 : 3];
  const changed = { changedTouches: [touch], allTouches, numberOfTouches: allTouches.length };
  emit('onGestureHandlerEvent', { handlerTag, eventType, state: 2, ...changed });
}
