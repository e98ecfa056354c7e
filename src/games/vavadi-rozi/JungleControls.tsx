import { useEffect, useState } from 'react';
import { Gesture, type PanGestureHandlerEventPayload } from 'react-native-gesture-handler';

import { TouchLayer } from '@/games/runner-kit/screen/TouchLayer';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import { createJungleInput, type InputRoom } from './jungleInput';

const TOUCH = { panFromPt: 12, tapMaxMs: 200, holdMinMs: 180, holdSlackPt: 9999 } as const;

/** Swipes, taps, holds and keys. */
export function JungleControls({ room, isPlaying }: { readonly room: InputRoom; readonly isPlaying: boolean }) {
  const [input] = useState(() => createJungleInput(room));
  const [gesture] = useState(() => gestureFor(input));
  useKeyboardControls({
    enabled: isPlaying,
    bindings: [
      { keys: ['ArrowUp', 'w', ' '], action: input.leap, repeat: false },
      { keys: ['ArrowDown', 's'], action: input.key.press, onRelease: input.key.letGo, repeat: false },
    ],
  });
  // Outside play no key is listened to, so its release would never arrive.
  useEffect(() => {
    if (!isPlaying) input.key.letGo();
  }, [input, isPlaying]);
  return <TouchLayer gesture={gesture} />;
}

function gestureFor({ leap, longPress, drag }: ReturnType<typeof createJungleInput>) {
  // The recogniser's own translation leaves out the travel before it recognised the pan, which would delay each swipe.
  let fromY = 0;
  const follow = ({ absoluteY }: PanGestureHandlerEventPayload) => drag.move(absoluteY - fromY);
  return Gesture.Race(
    Gesture.Pan()
      .minDistance(TOUCH.panFromPt)
      .runOnJS(true)
      .onBegin(({ absoluteY }) => {
        fromY = absoluteY;
      })
      .onStart(follow)
      .onUpdate(follow)
      .onFinalize(drag.end),
    Gesture.LongPress()
      .minDuration(TOUCH.holdMinMs)
      .maxDistance(TOUCH.holdSlackPt)
      .runOnJS(true)
      .onStart(longPress.press)
      .onFinalize(longPress.letGo),
    Gesture.Tap()
      .maxDuration(TOUCH.tapMaxMs)
      .runOnJS(true)
      .onEnd((_, isTap) => {
        if (isTap) leap();
      }),
  );
}
