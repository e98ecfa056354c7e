import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { useAppTheme } from '@/shell/kit/useAppTheme';

import type { BurstOptions } from './juice';
import { useDoneAfter } from './useDoneAfter';
import { useProgress } from './useProgress';

type Props = BurstOptions & {
  readonly x: number;
  readonly y: number;
  readonly durationMs?: number;
  readonly onDone?: () => void;
};

type Flight = {
  readonly color: string;
  readonly across: number;
  readonly down: number;
  readonly size: number;
  readonly turn: number;
  readonly radius: number;
};

const EASE = Easing.out(Easing.cubic);
/** How far particles sink while they fly. */
const DROP = 40;

/** Particles that fly apart from one point. */
export function ParticleBurst({
  x,
  y,
  colors = [],
  count = 12,
  distance = 78,
  size = 11,
  durationMs = 640,
  shape = 'circle',
  onDone,
}: Props) {
  const { gameParticleFallback } = useAppTheme().colors;
  const [flights] = useState(() =>
    Array.from({ length: count }, (_, index): Flight => {
      const angle = between(0, 2 * Math.PI);
      const reach = between(0.45 * distance, distance);
      const side = between(0.6 * size, size);
      return {
        color: colors[index % colors.length] ?? gameParticleFallback,
        across: Math.cos(angle) * reach,
        down: Math.sin(angle) * reach,
        size: side,
        turn: between(-220, 220),
        radius: shape === 'square' ? 2 : side / 2,
      };
    }),
  );
  const progress = useProgress(durationMs, EASE);
  useDoneAfter(durationMs + 120, onDone);
  return (
    <View pointerEvents="none" style={[styles.origin, { left: x, top: y }]}>
      {flights.map((flight) => (
        <Particle flight={flight} key={flight.across} progress={progress} />
      ))}
    </View>
  );
}

function Particle({ flight, progress }: { readonly flight: Flight; readonly progress: SharedValue<number> }) {
  const { across, down, size, turn, color, radius } = flight;
  const style = useAnimatedStyle(() => {
    const p = progress.get();
    return {
      opacity: 1 - p,
      transform: [
        { translateX: across * p },
        { translateY: down * p + DROP * p * p },
        { scale: 1 - 0.6 * p },
        { rotate: `${turn * p}deg` },
      ],
    };
  });
  return <Animated.View style={[styles.particle, { width: size, height: size, borderRadius: radius, backgroundColor: color }, style]} />;
}

function between(from: number, to: number): number {
  return from + Math.random() * (to - from);
}

const styles = StyleSheet.create({
  origin: { position: 'absolute', width: 0, height: 0 },
  particle: { position: 'absolute' },
});
