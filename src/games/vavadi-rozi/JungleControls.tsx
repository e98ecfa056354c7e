/*
 * Feeds touch gestures and keys into one `JungleInput`, so that both lead to the same leaps and
 * slides. Keys are bound only during play, while the touch layer is rendered all the time.
 */
import { useEffect, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';

import { TouchLayer } from '@/games/runner-kit/screen/TouchLayer';
import { trackPan } from '@/play/kit/trackPan';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import type { JungleInput } from './jungleInput';

/**
 * A hold starts at 180 ms and a tap may last 200 ms, so no touch falls between the two. The huge
 * slack lets the finger wander during a hold without ending it.
 */
const TOUCH = { panFromPt: 12, tapMaxMs: 200, holdMinMs: 180, holdSlackPt: 9999 } as const;

/** Swipes, taps, holds and keys. */
export function JungleControls({ input, isPlaying }: { readonly input: JungleInput; readonly isPlaying: boolean }) {
  const [gesture] = useState(() => gestureFor(input));
  useKeyboardControls({
    enabled: isPlaying,
    bindings: [
      { keys: ['ArrowUp', 'w', ' '], action: input.leap, repeat: false },
      { keys: ['ArrowDown', 's'], action: input.key.press, onRelease: input.key.letGo, repeat: false },
    ],
  });
  // Key listeners are removed outside play, so the release of a held key would never arrive.
  useEffect(() => {
    if (!isPlaying) input.key.letGo();
  }, [input, isPlaying]);
  return <TouchLayer gesture={gesture} />;
}

function gestureFor({ leap, longPress, startDrag }: JungleInput) {
  // The first gesture to activate cancels the others. Moving 12 points before the hold starts
  // makes it a drag; lifting earlier without moving makes it a tap. `onFinalize` also runs for a
  // hold that never started, so `letGo` can come without a `press`.
  return Gesture.Race(
    trackPan(TOUCH.panFromPt, startDrag),
    Gesture.LongPress()
      .minDuration(TOUCH.holdMinMs)
      .maxDistance(TOUCH.holdSlackPt)
      .runOnJS(true)
      .onStart(longPress.press)
      .onFinalize(longPress.letGo),
    Gesture.Tap()
      .maxDuration(TOUCH.tapMaxMs)
      .maxDistance(TOUCH.panFromPt)
      .runOnJS(true)
      .onEnd((_, isTap) => {
        if (isTap) leap();
      }),
  );
}
