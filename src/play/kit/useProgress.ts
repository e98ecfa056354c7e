import { useEffect } from 'react';
import { type EasingFunction, Easing, useSharedValue, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/shell/kit/cancelAll';

/** Runs from 0 to 1 once, from when the effect appears. */
export function useProgress(duration: number, easing: EasingFunction = Easing.linear) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withTiming(1, { duration, easing }));
    return () => cancelAll(progress);
  }, [progress, duration, easing]);
  return progress;
}
