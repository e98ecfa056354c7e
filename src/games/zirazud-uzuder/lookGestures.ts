/*
 * Builds two pan gestures that pass touches on to the look input. The surface turns the view and
 * can end as a tap on a soldier; the pad turns it while holding the trigger.
 */
import {
  Gesture,
  type PanGestureChangeEventPayload as Change,
  type PanGestureHandlerEventPayload as Touch,
} from 'react-native-gesture-handler';

import type { LookInput } from './lookInput';

type PanHandlers = { begin(): void; change(event: Change): void; finalize(event: Touch): void };

/** The pans of the full-screen surface and of the FIRE pad. Two thumbs use them at the same time. */
export function lookGestures(look: LookInput) {
  const surface = panFromTouchDown({
    begin: look.tapBegin,
    change: ({ changeX, changeY }) => look.pointerMove(changeX, changeY),
    finalize: ({ x, y }) => look.tapEnd(x, y),
  });
  const firePad = panFromTouchDown({
    begin: () => look.setTriggerOn(true),
    change: ({ changeX, changeY }) => look.dragLook(changeX, changeY),
    // Finalize also runs when the system cancels the touch, so the trigger doesn't stay held.
    finalize: () => look.setTriggerOn(false),
  });
  return { surface, firePad: firePad.simultaneousWithExternalGesture(surface) };
}

function panFromTouchDown({ begin, change, finalize }: PanHandlers) {
  // The handlers are plain closures, not worklets, so they must run on the JS thread.
  return Gesture.Pan().minDistance(0).runOnJS(true).onBegin(begin).onChange(change).onFinalize(finalize);
}
