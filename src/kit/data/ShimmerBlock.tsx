import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** Stands in for content that loads; `style` gives it the size and shape of what comes. */
export function ShimmerBlock({ style }: { readonly style?: StyleProp<ViewStyle> }) {
  const { colors } = useAppTheme();
  // Standing still at the pulse's start, the block could hardly be seen.
  const isStill = useReducedMotion();
  const opacity = useSharedValue(isStill ? 1 : 0.4);
  useEffect(() => {
    if (isStill) return undefined;
    opacity.set(withRepeat(withTiming(1, { duration: 850, easing: Easing.inOut(Easing.ease) }), -1, true));
    return () => cancelAll(opacity);
  }, [opacity, isStill]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[{ backgroundColor: colors.cardBorder }, style, pulse]} />;
}
