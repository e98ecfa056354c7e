/*
 * Draws speed lines that rush down or to the left over an area while `amount` is above 0. Two
 * shared values drive them: `strength` eases toward the amount and sets the opacity, and `phase`
 * loops from 0 to 1 and sets the position. They run in separate effects, so a new amount changes
 * the brightness without restarting the movement.
 */
import { useEffect } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import { clamp } from '@/games/seeded/clamp';
import { cancelAll } from '@/kit/controls/cancelAll';

type Props = {
  /** From 0 to 1; at 0 the streaks are gone at once. */
  readonly amount: number;
  readonly direction: 'down' | 'left';
  readonly width: number;
  readonly height: number;
  readonly color?: string;
};

/**
 * `opacity` is the ceiling, reached at amount 1; an amount of 0.5 settles at 0.19.
 */
const STREAKS = { fadeMs: 280, loopMs: 520, opacity: 0.38, thickness: 2 } as const;

/** Shares of the area. Falling streaks leave the middle clear, flying ones keep above the obstacles. */
const PLACES = [
  { along: 0.08, left: 0.06, top: 0.1 },
  { along: 0.27, left: 0.14, top: 0.2 },
  { along: 0.43, left: 0.2, top: 0.3 },
  { along: 0.61, left: 0.8, top: 0.15 },
  { along: 0.76, left: 0.87, top: 0.25 },
  { along: 0.92, left: 0.94, top: 0.35 },
] as const;

export function SpeedStreaks(props: Props) {
  // Unmounting drops both shared values, so the next streaks fade in from 0 again.
  return props.amount > 0 ? <MovingStreaks {...props} /> : null;
}

/** A strip of two equal tiles that moves by one tile and starts again. */
function MovingStreaks({ amount, direction, width, height, color = 'rgba(255,255,255,0.85)' }: Props) {
  const strength = useSharedValue(0);
  const phase = useSharedValue(0);
  useEffect(() => strength.set(withTiming(clamp(amount, 0, 1), { duration: STREAKS.fadeMs })), [amount, strength]);
  useEffect(() => {
    // Repeats endlessly without reversing. The jump from 1 back to 0 is invisible because both
    // tiles look the same.
    phase.set(withRepeat(withTiming(1, { duration: STREAKS.loopMs, easing: Easing.linear }), -1));
    return () => cancelAll(phase, strength);
  }, [phase, strength]);

  const falls = direction === 'down';
  // Falling over a height of 600, the strip moves from -600 to 0; flying over a width of 300, from
  // 0 to -300. Either way its two tiles cover the area throughout.
  const moving = useAnimatedStyle(() => ({
    opacity: strength.get() * STREAKS.opacity,
    transform: [falls ? { translateY: (phase.get() - 1) * height } : { translateX: -phase.get() * width }],
  }));
  // In an area 500 high, the first falling streak starts at 10 in tile 0 and at 510 in tile 1, and
  // is 60 long. The offsets keep each streak inside its own tile: the last flying one spans 0.84
  // to 1 of the width. A place too near an end would stick out and be cut off at the loop's jump.
  const shapes = [0, 1].flatMap((tile) =>
    PLACES.map(({ along, left, top }): ViewStyle =>
      falls
        ? { left: left * width, top: (tile + along - 0.06) * height, width: STREAKS.thickness, height: 0.12 * height }
        : { left: (tile + along - 0.08) * width, top: top * height, width: 0.16 * width, height: STREAKS.thickness },
    ),
  );
  return (
    <View pointerEvents="none" style={styles.area}>
      <Animated.View style={[falls ? { width, height: 2 * height } : { width: 2 * width, height }, moving]}>
        {shapes.map((shape, index) => (
          <View key={index} style={[styles.streak, shape, { backgroundColor: color }]} />
        ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  streak: { position: 'absolute', borderRadius: 1 },
});
