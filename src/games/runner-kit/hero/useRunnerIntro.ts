/*
 * Turns a countdown into a picture choice and a horizontal scale: a running count resets both, and
 * its end starts the spin and the timer that swaps the picture.
 */
import { useEffect, useState } from 'react';
import { Easing, interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const SPIN_MS = 480;

/** The hero faces the camera during the count and turns around at 0: it narrows, changes sides and widens again. */
export function useRunnerIntro(count: number) {
  const spin = useSharedValue(0);
  const [front, setFront] = useState(true);
  // A count that is 0 from the start never turns the hero, which keeps facing front.
  const [hasCounted, setCounted] = useState(false);
  const isCounting = count > 0;
  if (isCounting && !hasCounted) setCounted(true);
  if (isCounting && !front) setFront(true);

  useEffect(() => {
    spin.set(0);
    if (isCounting || !hasCounted) return undefined;
    spin.set(withTiming(1, { duration: SPIN_MS, easing: Easing.inOut(Easing.cubic) }));
    // The easing is symmetric, so after 240 ms the width is at its narrowest, 0.04, and hides the
    // swap.
    const flip = setTimeout(() => setFront(false), SPIN_MS / 2);
    return () => clearTimeout(flip);
  }, [isCounting, hasCounted, spin]);

  const spinStyle = useAnimatedStyle(() => ({
    transform: [{ scaleX: interpolate(spin.get(), [0, 0.5, 1], [1, 0.04, 1]) }],
  }));
  return { front, spinStyle };
}
