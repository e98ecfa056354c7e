import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';

export type CharacterMotion = {
  /** Half of the vertical travel, in points. */
  readonly bob?: number;
  /** Half of the change in scale, as a fraction of the full size. */
  readonly breathe?: number;
  /** Duration of one sweep from low to high, in milliseconds. */
  readonly period?: number;
  /** Start delay, as a fraction of `period`. */
  readonly phase?: number;
  readonly enabled?: boolean;
};

type Props = CharacterMotion & { readonly children?: ReactNode; readonly style?: StyleProp<ViewStyle> };

/** Makes a drawn character breathe: it swells as it rises. */
export function AnimatedCharacter({
  children,
  bob = 3,
  breathe = 0.03,
  period = 2600,
  phase = 0,
  enabled = true,
  style,
}: Props) {
  const breath = useSharedValue(0);
  useEffect(() => {
    const sweep = { duration: period, easing: Easing.inOut(Easing.sin) };
    const whole = withSequence(withTiming(1, sweep), withTiming(0, sweep));
    breath.set(enabled ? withDelay(Math.round(phase * period), withRepeat(whole, -1)) : 0);
    return () => cancelAll(breath);
  }, [breath, enabled, period, phase]);
  const motion = useAnimatedStyle(() => {
    const swing = (breath.get() - 0.5) * 2;
    return { transform: [{ translateY: -swing * bob }, { scale: 1 + swing * breathe }] };
  });
  return <Animated.View style={[style, motion]}>{children}</Animated.View>;
}
