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

/** Runs from 0 to 1 once: from when the effect appears, or at the given time, and again when that is another. Before, it stands at its end. */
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
    progress.set(withDelay(Math.max(0, beginsAt - Date.now()), run, reduceMotion));
    return () => cancelAll(progress);
  }, [progress, duration, easing, beginsAt, reduceMotion]);
  return progress;
}
