import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, ReduceMotion, useAnimatedStyle, useReducedMotion } from 'react-native-reanimated';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { GameText } from './GameText';
import { FLOAT_MS, type FloatOptions } from './juice';
import { useDoneAfter } from './useDoneAfter';
import { useProgress } from './useProgress';

type Props = FloatOptions & {
  readonly x: number;
  readonly y: number;
  readonly text: string;
  /** When the animation starts. A new value plays it again. */
  readonly beginsAt?: number;
  readonly onDone?: () => void;
};

/** Wide enough that only a whole sentence wraps. */
const WIDTH = 480;
const RISE = 56;
const LIFE_MS = 760;
/** When the fade-in ends and when the fade-out ends. */
const FADE_MS = { in: 110, out: 670 };
/** When the text is largest and when it has settled at its normal size. */
const GROW_MS = { large: 150, settled: 280 };
const OVERSHOOT = 2.2;

/** A short text that rises from a point of the board. Memoised so that a new effect doesn't render the others. */
export const ScoreFloat = memo(function ScoreFloat({
  x,
  y,
  text,
  color,
  fontSize = 22,
  isBare,
  beginsAt,
  onDone,
}: Props) {
  const { gameScoreFloat } = useAppTheme().colors;
  // The text carries information, so with reduced motion it still appears and fades, but doesn't move.
  const isStill = useReducedMotion();
  const progress = useProgress(FLOAT_MS, Easing.linear, beginsAt, ReduceMotion.Never);
  useDoneAfter(LIFE_MS, onDone);

  const style = useAnimatedStyle(() => {
    const ms = FLOAT_MS * progress.get();
    const coming = Math.min(1, ms / FADE_MS.in);
    const going = Math.min(1, Math.max(0, ms - FADE_MS.in) / (FADE_MS.out - FADE_MS.in));
    const opacity = (1 - (1 - coming) ** 2) * (1 - going * going);
    if (isStill) return { opacity, transform: [{ translateY: -RISE }, { scale: 1 }] };
    const late = 1 - Math.min(1, ms / GROW_MS.large);
    const shrunk = 1 - Math.min(1, Math.max(0, ms - GROW_MS.large) / (GROW_MS.settled - GROW_MS.large));
    const grown = 1 - late * late * ((OVERSHOOT + 1) * late - OVERSHOOT);
    const scale = ms < GROW_MS.large ? 0.6 + 0.58 * grown : 1 + 0.18 * shrunk * shrunk;
    return { opacity, transform: [{ translateY: -RISE * (1 - (1 - ms / FLOAT_MS) ** 3) }, { scale }] };
  });
  return (
    <Animated.View pointerEvents="none" style={[styles.place, { left: x - WIDTH / 2, top: y }, style]}>
      <GameText
        style={[
          styles.text,
          isBare && styles.bare,
          { fontSize, lineHeight: Math.round(fontSize * 1.4), color: color ?? gameScoreFloat },
        ]}
      >
        {text}
      </GameText>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  place: { position: 'absolute', width: WIDTH, alignItems: 'center' },
  // A dark plate keeps the text readable over tiles of any colour.
  text: {
    paddingHorizontal: 9,
    borderRadius: 999,
    overflow: 'hidden',
    backgroundColor: 'rgba(14,9,36,0.78)',
    fontFamily: appFonts.poppins.bold,
    letterSpacing: 0.5,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  bare: {
    backgroundColor: 'transparent',
    textShadowColor: '#0E0924',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 4,
  },
});
