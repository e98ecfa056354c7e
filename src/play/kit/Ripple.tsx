/*
 * Draws one circular outline that grows and fades out as a single progress value runs, then
 * reports that it is done. It stays mounted until its parent reacts to onDone, as JuiceOverlay
 * does by dispatching the key.
 */
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle } from 'react-native-reanimated';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { RingOptions } from './juice';
import { useDoneAfter } from './useDoneAfter';
import { useProgress } from './useProgress';

type Props = RingOptions & { readonly x: number; readonly y: number; readonly onDone?: () => void };

const EASE = Easing.out(Easing.cubic);

/** A ring that widens around a point. */
export function Ripple({ x, y, color, size = 80, maxScale = 2.6, durationMs = 520, onDone }: Props) {
  const { gameParticleFallback } = useAppTheme().colors;
  const progress = useProgress(durationMs, EASE);
  useDoneAfter(durationMs + 80, onDone);
  // Opacity falls as the scale grows. With the defaults, progress 0.5 gives opacity 0.35 and scale
  // 0.3 + 2.3 * 0.5 = 1.45, so the 80-point ring looks 116 wide.
  const style = useAnimatedStyle(() => {
    const p = progress.get();
    return { opacity: 0.7 * (1 - p), transform: [{ scale: 0.3 + (maxScale - 0.3) * p }] };
  });
  return (
    <Animated.View
      pointerEvents="none"
      style={[
        styles.ring,
        {
          left: x - size / 2,
          top: y - size / 2,
          width: size,
          height: size,
          borderRadius: size / 2,
          borderColor: color ?? gameParticleFallback,
        },
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({ ring: { position: 'absolute', borderWidth: 3 } });
