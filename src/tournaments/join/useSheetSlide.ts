import { useEffect } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { cancelAll } from '@/kit/controls/cancelAll';

const SLIDE = { ms: 220, distance: 600 } as const;

/** Slides a sheet up when it shows. `slideOut` slides it down and then calls `onGone`, unless the sheet `isHeld`. */
export function useSheetSlide(isOpen: boolean, isHeld: boolean, onGone: () => void) {
  const progress = useSharedValue(0);

  // Also runs when the sheet becomes held: that brings back one that had begun to slide out.
  useEffect(() => {
    progress.set(isOpen || isHeld ? withTiming(1, { duration: SLIDE.ms, easing: Easing.out(Easing.cubic) }) : 0);
    return () => cancelAll(progress);
  }, [isOpen, isHeld, progress]);

  function slideOut() {
    if (isHeld) return;
    progress.set(
      withTiming(0, { duration: SLIDE.ms, easing: Easing.in(Easing.cubic) }, (isFinished) => {
        if (isFinished) scheduleOnRN(onGone);
      }),
    );
  }

  const style = useAnimatedStyle(() => ({ transform: [{ translateY: (1 - progress.get()) * SLIDE.distance }] }));
  return { style, slideOut };
}
