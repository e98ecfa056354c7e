import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';

import { appFonts } from '@/core/text/appFonts';
import { cancelAll } from '@/shell/kit/cancelAll';
import { useAppTheme } from '@/shell/kit/useAppTheme';

import type { FloatOptions } from './juice';
import { useDoneAfter } from './useDoneAfter';

type Props = FloatOptions & { readonly x: number; readonly y: number; readonly text: string; readonly onDone?: () => void };

/** Wide enough that no text breaks. */
const WIDTH = 280;
const RISE = 56;
const LIFE_MS = 760;
/** The text tells something: with reduced motion it stands still, but it still shows and fades. */
const reduceMotion = ReduceMotion.Never;

/** A short text that rises from a point of the board. */
export function ScoreFloat({ x, y, text, color, fontSize = 22, onDone }: Props) {
  const { gameScoreFloat } = useAppTheme().colors;
  const opacity = useSharedValue(0);
  const rise = useSharedValue(0);
  const scale = useSharedValue(0.6);
  useEffect(() => {
    opacity.set(
      withSequence(
        withTiming(1, { duration: 110, easing: Easing.out(Easing.quad), reduceMotion }),
        withTiming(0, { duration: 560, easing: Easing.in(Easing.quad), reduceMotion }),
      ),
    );
    rise.set(withTiming(-RISE, { duration: 680, easing: Easing.out(Easing.cubic) }));
    scale.set(
      withSequence(
        withTiming(1.18, { duration: 150, easing: Easing.out(Easing.back(2.2)) }),
        withTiming(1, { duration: 130, easing: Easing.out(Easing.quad) }),
      ),
    );
    return () => cancelAll(opacity, rise, scale);
  }, [opacity, rise, scale]);
  useDoneAfter(LIFE_MS, onDone);

  const style = useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ translateY: rise.get() }, { scale: scale.get() }] }));
  return (
    <Animated.Text
      pointerEvents="none"
      style={[styles.text, { left: x - WIDTH / 2, top: y, fontSize, color: color ?? gameScoreFloat }, style]}
    >
      {text}
    </Animated.Text>
  );
}

const styles = StyleSheet.create({
  text: {
    position: 'absolute',
    width: WIDTH,
    textAlign: 'center',
    fontFamily: appFonts.poppins.bold,
    letterSpacing: 0.5,
    fontVariant: ['tabular-nums'],
    textShadowColor: 'rgba(0,0,0,0.35)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 4,
  },
});
