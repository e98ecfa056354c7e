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
  /** Half the way up and down. */
  readonly bob?: number;
  /** Half the swell, as a share of the size. */
  readonly breathe?: number;
  /** Milliseconds from low to high. */
  readonly period?: number;
  /** Share of the period that it starts later. */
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
