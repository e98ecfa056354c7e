import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { ConfettiOptions } from './juice';
import { Later } from './Later';
import { useDoneAfter } from './useDoneAfter';
import { useProgress } from './useProgress';

type Props = ConfettiOptions & { readonly durationMs?: number; readonly onDone?: () => void };

/** A few pieces of paper that fall and whirl about one point. */
type Whirl = {
  readonly left: number;
  readonly drift: number;
  /** How long after the confetti's start it begins to fall, in milliseconds. */
  readonly delay: number;
  readonly spin: number;
  readonly papers: readonly ViewStyle[];
};

/** Every animated view costs time in each frame while the game goes on, so one view carries several pieces. */
const PAPERS_A_WHIRL = 4;
const WHIRL_RADIUS = 46;
const SPREAD_MS = 700;
/** Whirls mount in groups, by their delay. A whirl barely moves in its first moments, so its group may mount a little late. */
const WAVES = [0, 1, 2];
const WAVE_MS = SPREAD_MS / WAVES.length;
const WAVE_LAG_MS = 100;

/** Coloured paper that falls over the whole parent. Its views mount over several frames, after the move that caused it. */
export function Confetti({ count = 80, colors, durationMs = 2600, onDone }: Props) {
  const { width, height } = useWindowDimensions();
  const { gameConfetti } = useAppTheme().colors;
  const [whirls] = useState(() =>
    Array.from({ length: Math.ceil(count / PAPERS_A_WHIRL) }, (_, whirl): Whirl => ({
      left: Math.random() * width,
      drift: (Math.random() - 0.5) * 100,
      delay: Math.random() * SPREAD_MS,
      spin: (Math.random() - 0.5) * 1080,
      papers: Array.from({ length: PAPERS_A_WHIRL }, (__, index) =>
        paper(colors ?? gameConfetti, whirl * PAPERS_A_WHIRL + index),
      ),
    })),
  );
  // One shared value drives all pieces.
  const progress = useProgress(durationMs + SPREAD_MS);
  useDoneAfter(durationMs + 800, onDone);
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      {WAVES.map((wave) => (
        <Later key={wave} ms={wave * WAVE_MS + WAVE_LAG_MS}>
          {whirls
            .filter(({ delay }) => Math.floor(delay / WAVE_MS) === wave)
            .map((whirl) => (
              <Falling durationMs={durationMs} fall={height + 60} key={whirl.left} progress={progress} whirl={whirl} />
            ))}
        </Later>
      ))}
    </View>
  );
}

type FallingProps = {
  readonly whirl: Whirl;
  readonly fall: number;
  readonly durationMs: number;
  readonly progress: SharedValue<number>;
};

function Falling({ whirl, fall, durationMs, progress }: FallingProps) {
  const { left, drift, delay, spin, papers } = whirl;
  const style = useAnimatedStyle(() => {
    const run = Math.min(1, Math.max(0, (progress.get() * (durationMs + SPREAD_MS) - delay) / durationMs));
    const t = run * run;
    return {
      // Stay hidden until the fall begins, or pieces would hang at the top edge.
      opacity: t === 0 ? 0 : t < 0.85 ? 1 : (1 - t) / 0.15,
      transform: [
        { translateX: Math.sin(3 * Math.PI * t) * drift },
        { translateY: fall * t },
        { rotate: `${spin * t}deg` },
      ],
    };
  });
  return (
    <Animated.View style={[styles.whirl, { left }, style]}>
      {papers.map((look, index) => (
        <View key={index} style={look} />
      ))}
    </Animated.View>
  );
}

function paper(palette: readonly string[], index: number): ViewStyle {
  const size = 7 + Math.random() * 6;
  const isRound = Math.random() > 0.5;
  return {
    position: 'absolute',
    left: (2 * Math.random() - 1) * WHIRL_RADIUS,
    top: (2 * Math.random() - 1) * WHIRL_RADIUS,
    width: size,
    height: isRound ? size : size / 2,
    borderRadius: isRound ? size / 2 : 2,
    backgroundColor: palette[index % palette.length],
    transform: [{ rotate: `${Math.random() * 180}deg` }],
  };
}

const styles = StyleSheet.create({ whirl: { position: 'absolute', top: -20, width: 0, height: 0 } });
