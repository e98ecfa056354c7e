/*
 * Draws the aiming beam as glowing lines, sparks and a fiery tip, all laid out along a horizontal
 * axis from the stage's centre. The outer view turns that axis to the aim's angle, and inner views
 * stretch or slide along it by the aim's reach. Both come from a shared value read inside animated
 * styles, so following the finger needs no React render; the mood store only switches the beam on
 * and off.
 */
import { type ReactNode, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';

import { lighten } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { MARBLE_D } from './engine';
import { FROG_BOX } from './marbleGame';
import type { Aim } from './useAimInput';
import type { FrogMood } from './useFrogMood';

/**
 * The aim's angle is in radians with 0 pointing right, and its reach is a share of the side, like
 * MOUTH.
 */
type Props = { readonly side: number; readonly aim: SharedValue<Aim> };

/** Where the beam leaves the frog, as a share of the stage's side. */
const MOUTH = 0.42 * FROG_BOX;
/** Each spark's position as a fraction of the beam's length, and its radius in marble diameters. */
const SPARKS = [
  [0.42, 0.16],
  [0.62, 0.13],
  [0.82, 0.1],
] as const;

/** The beam from the frog's mouth to the finger. It is drawn once, pointing right; following the finger only transforms it. */
export function AimBeam({ side, aim, mood }: Props & { readonly mood: FrogMood }) {
  // A beam that is not shown stays mounted at zero opacity, so aiming again does not have to build
  // the SVG anew.
  const isShown = useSyncExternalStore(mood.subscribe, mood.isAiming);
  const { cta } = useAppTheme().colors;
  const bright = lighten(cta, 0.55);
  const m = MARBLE_D * side;
  // Stacked from wide and faint to thin and bright, which reads as a glow. The minimums keep the
  // lines visible on a small stage; with m at 20 the heights are 10, 5.2 and 2.
  const lines = [
    { height: Math.max(6, 0.5 * m), backgroundColor: cta, opacity: 0.2 },
    { height: Math.max(3, 0.26 * m), backgroundColor: lighten(cta, 0.18), opacity: 0.55 },
    { height: Math.max(1.5, 0.1 * m), backgroundColor: bright, opacity: 0.95 },
  ];
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${aim.get().angle}rad` }] }));
  const stretched = useAnimatedStyle(() => {
    // A finger closer than the mouth would give a negative length and mirror the lines, so the
    // length stops just above zero.
    const length = Math.max(0.001, aim.get().reach - MOUTH);
    // Scaling works about the line's middle, so the middle is first moved half a length past the
    // mouth. With side 300, MOUTH 0.1 and reach 0.5, the length is 0.4: the centre moves 90 px and
    // the 300 px line shrinks to 120 px, covering 30 to 150.
    return { transform: [{ translateX: (MOUTH + length / 2) * side }, { scaleX: length }] };
  });
  return (
    <Animated.View style={[styles.centred, !isShown && styles.hidden, turned]}>
      <Animated.View style={[styles.centred, stretched]}>
        {lines.map((line) => (
          <View key={line.opacity} style={[styles.loose, { width: side }, line]} />
        ))}
      </Animated.View>
      {SPARKS.map(([share, radius]) => (
        <OnBeam aim={aim} key={share} share={share} side={side}>
          <View style={[styles.spark, { width: 2 * radius * m, height: 2 * radius * m, backgroundColor: bright }]} />
        </OnBeam>
      ))}
      <OnBeam aim={aim} share={1} side={side}>
        <Svg height={1.5 * m} viewBox="0 0 2 2" width={1.5 * m}>
          <Defs>
            <RadialGradient id="fireTip">
              <Stop offset="0" stopColor={bright} stopOpacity={0.98} />
              <Stop offset="0.55" stopColor={cta} stopOpacity={0.7} />
              <Stop offset="1" stopColor={cta} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Circle cx={1} cy={1} fill="url(#fireTip)" r={1} />
        </Svg>
      </OnBeam>
    </Animated.View>
  );
}

/**
 * Puts its children at a share of the way from mouth (0) to finger (1). They sit outside the
 * stretched view, so sparks and tip move without being squashed.
 */
function OnBeam({ side, aim, share, children }: Props & { readonly share: number; readonly children: ReactNode }) {
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: (MOUTH + (aim.get().reach - MOUTH) * share) * side }],
  }));
  return <Animated.View style={[styles.loose, place]}>{children}</Animated.View>;
}

/**
 * The loose style sets no left or top, so the centring parent puts such a view in the middle, and
 * the translations count from there.
 */
const styles = StyleSheet.create({
  centred: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  loose: { position: 'absolute' },
  hidden: { opacity: 0 },
  spark: { borderRadius: 999, opacity: 0.85 },
});
