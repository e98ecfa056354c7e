import { memo, useState } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import Animated, { Easing, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import { BURST_MS, type BurstOptions } from './juice';
import { useDoneAfter } from './useDoneAfter';
import { useProgress } from './useProgress';

type Props = BurstOptions & {
  readonly x: number;
  readonly y: number;
  readonly durationMs?: number;
  /** When the animation starts. A new value plays it again with the same views. */
  readonly beginsAt?: number;
  readonly onDone?: () => void;
};

type Flight = {
  readonly color: string;
  readonly across: number;
  readonly down: number;
  readonly size: number;
  readonly turn: number;
};

const EASE = Easing.out(Easing.cubic);
/** How far particles sink while they fly. */
const DROP = 40;
/** The burst's smallest scale. Particles divide their own scale by it, so it must not be 0. */
const NEAREST = 0.02;
/** Past this progress the particles are invisible. Constant styles then stop the updates to their views. */
const FARTHEST = 0.95;
const UNSEEN = { opacity: 0, transform: [{ translateY: 0 }, { scale: NEAREST }] };
const AT_REST = { transform: [{ scale: 1 }] };

/**
 * Particles that fly apart from one point. The whole burst scales up while each particle scales down, so a frame
 * computes two styles and not one for each particle. Memoised so that a new effect doesn't render the others.
 */
export const ParticleBurst = memo(function ParticleBurst({
  x,
  y,
  colors = [],
  count = 12,
  distance = 78,
  size = 11,
  durationMs = BURST_MS,
  shape = 'circle',
  beginsAt,
  onDone,
}: Props) {
  const { gameParticleFallback } = useAppTheme().colors;
  const [flights] = useState(() =>
    Array.from({ length: count }, (_, index): Flight => {
      const angle = between(0, 2 * Math.PI);
      const reach = between(0.45 * distance, distance);
      return {
        color: colors[index % colors.length] ?? gameParticleFallback,
        across: Math.cos(angle) * reach,
        down: Math.sin(angle) * reach,
        size: between(0.6 * size, size),
        turn: between(-220, 220),
      };
    }),
  );
  const progress = useProgress(durationMs, EASE, beginsAt);
  useDoneAfter(durationMs + 120, onDone);
  const widening = useAnimatedStyle(() => {
    const p = progress.get();
    if (p > FARTHEST) return UNSEEN;
    return { opacity: 1 - p, transform: [{ translateY: DROP * p * p }, { scale: Math.max(NEAREST, p) }] };
  });
  const shrinking = useAnimatedStyle(() => {
    const p = progress.get();
    if (p > FARTHEST) return AT_REST;
    return { transform: [{ scale: (1 - 0.6 * p) / Math.max(NEAREST, p) }] };
  });
  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.origin, { left: x + 0.4 * size, top: y + 0.4 * size }, widening]}
    >
      {flights.map(({ color, across, down, size: side, turn }) => {
        const look = {
          width: side,
          height: side,
          borderRadius: shape === 'square' ? 2 : side / 2,
          backgroundColor: color,
        };
        const place = { left: across - side / 2, top: down - side / 2 };
        return shape === 'square' ? (
          <Animated.View key={across} style={[styles.particle, place, shrinking]}>
            <Turning look={look} progress={progress} turn={turn} />
          </Animated.View>
        ) : (
          <Animated.View key={across} style={[styles.particle, place, look, shrinking]} />
        );
      })}
    </Animated.View>
  );
});

type TurningProps = { readonly look: ViewStyle; readonly turn: number; readonly progress: SharedValue<number> };

function Turning({ look, turn, progress }: TurningProps) {
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn * progress.get()}deg` }] }));
  return <Animated.View style={[look, turning]} />;
}

function between(from: number, to: number): number {
  return from + Math.random() * (to - from);
}

const styles = StyleSheet.create({
  origin: { position: 'absolute', width: 0, height: 0 },
  particle: { position: 'absolute' },
});
