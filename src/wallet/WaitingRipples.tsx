/*
 * Draws a round badge with an icon, surrounded by three rings that grow and fade in turn. The mode
 * drives everything: useRipplesMotion turns it into three shared values, phase for the rings,
 * breathe for the slow pulse of the badge and credited for the final swell. Each value has its own
 * effect, so a change of mode restarts only the motion that depends on it. With reduced motion a
 * single faint ring replaces the moving ones.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { Icon } from '@/kit/controls/Icon';
import { useLiveReducedMotion } from '@/platform/reduceMotion';

export type RipplesMode = 'waiting' | 'checking' | 'credited' | 'stopped';

type Props = {
  readonly mode: RipplesMode;
  /** The colour of the rings. */
  readonly color: string;
  readonly coreColor: string;
  readonly iconColor: string;
  /** The diameter of the rings. */
  readonly size?: number;
};

type Motion = { readonly phase: SharedValue<number>; readonly credited: SharedValue<number> };

/**
 * The count is tied to the index / 3 in Ring, which spaces the rings evenly; change both together.
 */
const RINGS = [0, 1, 2];
const TIMING = { cycleMs: 2600, checkingCycleMs: 1300, breathMs: 1400, settleMs: 150 } as const;

/** A badge that sends out rings while the app waits for money or for a bank. */
export function WaitingRipples({ mode, color, coreColor, iconColor, size = 132 }: Props) {
  const still = useLiveReducedMotion();
  const { phase, credited, breathe } = useRipplesMotion(mode, still);
  // The two effects add up: breathing alone peaks at 1.04, and a credit that arrives at half a
  // breath settles at 1 + 0.02 + 0.12 = 1.14.
  const swell = useAnimatedStyle(() => ({ transform: [{ scale: 1 + 0.04 * breathe.get() + 0.12 * credited.get() }] }));
  const ring = { ...circle(size), borderColor: color };

  return (
    <View aria-hidden style={[styles.centred, styles.frame, { width: size * 1.4, height: size * 1.4 }]}>
      {still ? (
        <View style={[styles.ring, ring, styles.faint]} />
      ) : (
        RINGS.map((index) => <Ring key={index} index={index} look={ring} phase={phase} credited={credited} />)
      )}
      <Animated.View style={[styles.centred, circle(size / 2), { backgroundColor: coreColor }, swell]}>
        <Icon name={mode === 'credited' ? 'checkmark' : 'shield-checkmark'} size={size / 4} color={iconColor} />
      </Animated.View>
    </View>
  );
}

function Ring({ index, look, phase, credited }: Motion & { readonly index: number; readonly look: object }) {
  const spread = useAnimatedStyle(() => {
    // One phase serves all the rings, each a third of a cycle ahead of the one before. At phase
    // 0.5 the ring with index 2 has 0.5 + 0.667 = 1.167, which wraps to 0.167: scale 0.7 and
    // opacity about 0.46.
    const progress = (phase.get() + index / 3) % 1;
    // Opacity reaches zero at the end of the cycle, so the jump back to the small size isn't seen.
    // The credited factor fades out all the rings together.
    return { opacity: (1 - progress) * 0.55 * (1 - credited.get()), transform: [{ scale: 0.55 + 0.9 * progress }] };
  });
  return <Animated.View style={[styles.ring, look, spread]} />;
}

function useRipplesMotion(mode: RipplesMode, still: boolean) {
  const phase = useSharedValue(0);
  const credited = useSharedValue(0);
  const breathe = useSharedValue(0);
  const isCredited = mode === 'credited';

  useEffect(() => {
    if (still || mode === 'credited' || mode === 'stopped') return undefined;
    const duration = mode === 'checking' ? TIMING.checkingCycleMs : TIMING.cycleMs;
    // A repeat without reversal runs again from the value it started at. Without this reset, a
    // switch to 'checking' at 0.6 would leave each later cycle running only from 0.6 to 1.
    phase.set(0);
    phase.set(withRepeat(withTiming(1, { duration, easing: Easing.out(Easing.quad) }), -1));
    return () => cancelAll(phase);
  }, [mode, still, phase]);

  useEffect(() => {
    // The spring is underdamped (12, where about 23.7 would be critical), so the badge swells a
    // little past its final size before it settles. Leaving the credited mode eases back without a
    // bounce.
    credited.set(
      isCredited
        ? withSpring(1, { damping: 12, stiffness: 140, mass: 1 })
        : withTiming(0, { duration: TIMING.settleMs }),
    );
    return () => cancelAll(credited);
  }, [isCredited, credited]);

  // Not restarted for the other modes: a repeat swings only between its start and 1, so each restart would shrink it.
  useEffect(() => {
    if (still || isCredited) return undefined;
    // The last argument reverses each repeat, so a full breath in and out takes twice breathMs,
    // 2800 ms.
    breathe.set(withRepeat(withTiming(1, { duration: TIMING.breathMs, easing: Easing.inOut(Easing.sin) }), -1, true));
    return () => cancelAll(breathe);
  }, [isCredited, still, breathe]);

  return { phase, credited, breathe };
}

function circle(diameter: number) {
  return { width: diameter, height: diameter, borderRadius: diameter / 2 };
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  frame: { alignSelf: 'center' },
  ring: { position: 'absolute', borderWidth: 2 },
  faint: { opacity: 0.25 },
});
