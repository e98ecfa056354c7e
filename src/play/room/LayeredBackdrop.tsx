import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useId, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, {
  Circle,
  Defs,
  LinearGradient as LinearGradientDef,
  Polygon,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';

import { cancelAll } from '@/kit/controls/cancelAll';
import { gradientStop } from '@/kit/theme/gradientStop';
import type { GradientStops } from '@/kit/theme/themeGradients';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly colors: GradientStops;
  readonly glowWarm?: string;
  readonly glowCool?: string;
  readonly particleColor?: string;
  readonly particleCount?: number;
  readonly rays?: boolean;
  /** Drawn over everything else. */
  readonly foreground?: ReactNode;
};

/** Left edges of the light rays, on a canvas of 100 by 160. */
const RAYS = [18, 40, 62, 84];
const RISE = 520;

/** The backdrop of a game without scene art: a gradient with glows, light rays and rising motes. */
export function LayeredBackdrop({
  colors,
  glowWarm,
  glowCool,
  particleColor,
  particleCount = 14,
  rays = true,
  foreground,
}: Props) {
  const theme = useAppTheme().colors;
  const isStill = useReducedMotion();
  const id = useId();
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <LinearGradient colors={colors} end={{ x: 0.9, y: 1 }} start={{ x: 0.1, y: 0 }} style={StyleSheet.absoluteFill} />
      <Svg height="100%" preserveAspectRatio="none" style={StyleSheet.absoluteFill} viewBox="0 0 100 160" width="100%">
        <Defs>
          <Glow color={glowWarm ?? theme.backdropGlowWarm} id={`${id}warm`} />
          <Glow color={glowCool ?? theme.backdropGlowCool} id={`${id}cool`} />
          <LinearGradientDef id={`${id}ray`} x1="0" x2="0" y1="0" y2="1">
            <Stop offset="0%" {...gradientStop(theme.rayLight)} />
            <Stop offset="100%" {...gradientStop(theme.rayLight, 0)} />
          </LinearGradientDef>
          <RadialGradient cx="50%" cy="42%" id={`${id}vignette`} r="75%">
            <Stop offset="55%" {...gradientStop(theme.backdropVignette, 0)} />
            <Stop offset="100%" {...gradientStop(theme.backdropVignette)} />
          </RadialGradient>
        </Defs>
        <Circle cx={82} cy={26} fill={`url(#${id}warm)`} r={46} />
        <Circle cx={16} cy={120} fill={`url(#${id}cool)`} r={54} />
        {rays
          ? RAYS.map((x, index) => (
              <Polygon
                fill={`url(#${id}ray)`}
                key={x}
                opacity={0.6 - 0.08 * index}
                points={`${x},0 ${x + 7},0 ${x + 26 + 4 * index},160 ${x + 14 + 4 * index},160`}
              />
            ))
          : null}
        <Rect fill={`url(#${id}vignette)`} height={160} width={100} />
      </Svg>
      {isStill
        ? null
        : Array.from({ length: particleCount }, (_, index) => (
            <Mote color={particleColor ?? theme.backdropParticle} key={index} />
          ))}
      {foreground}
    </View>
  );
}

function Glow({ id, color }: { readonly id: string; readonly color: string }) {
  return (
    <RadialGradient id={id}>
      <Stop offset="0%" {...gradientStop(color)} />
      <Stop offset="100%" {...gradientStop(color, 0)} />
    </RadialGradient>
  );
}

/** One speck of light that rises in an endless loop. */
function Mote({ color }: { readonly color: string }) {
  const [{ left, size, duration, delay, drift }] = useState(() => ({
    left: 6 + 88 * Math.random(),
    size: 2.5 + 4.5 * Math.random(),
    duration: 9000 + 9000 * Math.random(),
    delay: 6000 * Math.random(),
    drift: (Math.random() - 0.5) * 40,
  }));
  const way = useSharedValue(0);
  useEffect(() => {
    way.set(withDelay(delay, withRepeat(withTiming(1, { duration, easing: Easing.linear }), -1)));
    return () => cancelAll(way);
  }, [way, delay, duration]);
  const rising = useAnimatedStyle(() => ({
    opacity: Math.sin(way.get() * Math.PI) * 0.9,
    transform: [{ translateY: -RISE * way.get() }, { translateX: drift * Math.sin(2 * Math.PI * way.get()) }],
  }));
  const place = {
    left: `${left}%`,
    width: size,
    height: size,
    borderRadius: size / 2,
    backgroundColor: color,
  } as const;
  return <Animated.View style={[styles.mote, place, rising]} />;
}

const styles = StyleSheet.create({ mote: { position: 'absolute', bottom: 0 } });
