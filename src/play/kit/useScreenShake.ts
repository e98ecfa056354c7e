/*
 * Turns one value, `rest`, which eases from 1 to 0, into a decaying wobble of position and angle.
 * `shake` sets the strength and starts the run; the animated style computes the transform from
 * both shared values, so a shake needs no React render.
 */
import { useEffect } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';

const SHAKES = {
  light: { amplitude: 3, duration: 220 },
  medium: { amplitude: 6, duration: 320 },
  heavy: { amplitude: 11, duration: 440 },
} as const;

/** Shakes the view that has `style`. Calling `shake` during a shake restarts it. */
export function useScreenShake() {
  const amplitude = useSharedValue(0);
  const rest = useSharedValue(0);
  useEffect(() => () => cancelAll(rest), [rest]);

  const shake = (level: keyof typeof SHAKES = 'medium') => {
    const { duration, amplitude: wide } = SHAKES[level];
    amplitude.set(wide);
    // Back to full strength first: the timing starts from the current value, which is 0 after a
    // finished shake and would give no movement.
    rest.set(1);
    rest.set(withTiming(0, { duration, easing: Easing.out(Easing.quad) }));
  };
  const style = useAnimatedStyle(() => {
    const p = rest.get();
    // The reach shrinks with `p`, so the view ends exactly in place. A heavy shake starts at p = 1
    // with sines of 0 and a cosine of 1: a vertical offset of 11 * 0.7 = 7.7 and no turn.
    const reach = amplitude.get() * p;
    return {
      transform: [
        { translateX: Math.sin(8 * Math.PI * p) * reach },
        { translateY: Math.cos(6 * Math.PI * p) * reach * 0.7 },
        { rotate: `${Math.sin(10 * Math.PI * p) * reach * 0.12}deg` },
      ],
    };
  });
  return { shake, style };
}
