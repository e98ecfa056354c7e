import { useEffect } from 'react';
import {
  type EasingFunction,
  Easing,
  ReduceMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';

/**
 * A shared value that runs from 0 to 1 once, starting at mount or at `beginsAt`, and again whenever `beginsAt` changes.
 * It is 1 while it waits.
 */
export function useProgress(
  duration: number,
  easing: EasingFunction = Easing.linear,
  beginsAt = 0,
  reduceMotion = ReduceMotion.System,
) {
  const progress = useSharedValue(1);
  useEffect(() => {
    const run = withSequence(
      reduceMotion,
      withTiming(0, { duration: 0, reduceMotion }),
      withTiming(1, { duration, easing, reduceMotion }),
    );
    progress.set(withDelay(Math.max(0, beginsAt - performance.now()), run, reduceMotion));
    return () => cancelAll(progress);
  }, [progress, duration, easing, beginsAt, reduceMotion]);
  return progress;
}
