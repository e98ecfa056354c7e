import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { ConfettiOptions } from './juice';
import { useDoneAfter } from './useDoneAfter';
import { useProgress } from './useProgress';

type Props = ConfettiOptions & { readonly durationMs?: number; readonly onDone?: () => void };

type Piece = {
  readonly color: string;
  readonly left: number;
  readonly drift: number;
  /** Milliseconds that it starts later. */
  readonly delay: number;
  readonly size: number;
  readonly spin: number;
  readonly isRound: boolean;
};

const SPREAD_MS = 700;

/** Coloured paper that falls over the whole parent. */
export function Confetti({ count = 80, colors, durationMs = 2600, onDone }: Props) {
  const { width, height } = useWindowDimensions();
  const { gameConfetti } = useAppTheme().colors;
  const [pieces] = useState(() =>
    Array.from({ length: count }, (_, index): Piece => {
      const palette = colors ?? gameConfetti;
      return {
        color: palette[index % palette.length] ?? '',
        left: Math.random() * width,
        drift: (Math.random() - 0.5) * 100,
        delay: Math.random() * SPREAD_MS,
        size: 7 + Math.random() * 6,
        spin: (Math.random() - 0.5) * 1080,
        isRound: Math.random() > 0.5,
      };
    }),
  );
  // One clock for all pieces.
  const progress = useProgress(durationMs + SPREAD_MS);
  useDoneAfter(durationMs + 800, onDone);
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      {pieces.map((piece) => (
        <Paper durationMs={durationMs} fall={height + 60} key={piece.left} piece={piece} progress={progress} />
      ))}
    </View>
  );
}

type PaperProps = {
  readonly piece: Piece;
  readonly fall: number;
  readonly durationMs: number;
  readonly progress: SharedValue<number>;
};

function Paper({ piece, fall, durationMs, progress }: PaperProps) {
  const { color, left, drift, delay, size, spin, isRound } = piece;
  const style = useAnimatedStyle(() => {
    const run = Math.min(1, Math.max(0, (progress.get() * (durationMs + SPREAD_MS) - delay) / durationMs));
    const t = run * run;
    return {
      // What still waits must not hang at the top.
      opacity: t === 0 ? 0 : t < 0.85 ? 1 : (1 - t) / 0.15,
      transform: [
        { translateX: Math.sin(3 * Math.PI * t) * drift },
        { translateY: fall * t },
        { rotate: `${spin * t}deg` },
      ],
    };
  });
  const height = isRound ? size : size / 2;
  return (
    <Animated.View
      style={[
        styles.paper,
        { left, width: size, height, borderRadius: isRound ? size / 2 : 2, backgroundColor: color },
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({ paper: { position: 'absolute', top: -20 } });
