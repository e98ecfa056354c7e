/*
 * Draws a full-screen countdown overlay: the parent supplies the numbers, and the overlay times
 * its own ending. While the count is above 0 it shows whatever number it is given; at 0, with the
 * overlay active, local timers carry the phase from "go" through "gone" to "done". One effect
 * keyed on the phase reports to the parent, sets the fade and arms the next timer. Two shared
 * values, one for fading in and one for fading out, together give the overlay's opacity, while the
 * rings and each number animate on values of their own.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
  ZoomIn,
} from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameText } from '@/play/kit/GameText';

type Props = {
  /**
   * The number to show. The parent lowers it; nothing here counts down.
   */
  readonly count: number;
  /**
   * Matters only while counting: false hides the numbers and keeps a count of 0 from starting
   * "GO!". Once "GO!" has begun, the ending runs on without it.
   */
  readonly active: boolean;
  /** A "#RRGGBB" colour; the theme's call-to-action colour by default. */
  readonly accent?: string;
  readonly label?: string;
  readonly hint?: string;
  /** Called when "GO!" appears. */
  readonly onComplete?: () => void;
  /** Called when the overlay has faded out, which is when the attempt's clock should start. */
  readonly onRevealed?: () => void;
};

/**
 * "counting" shows the numbers, "go" shows "GO!" and still blocks touches, "gone" fades out and lets touches through,
 * "done" draws nothing.
 */
type Phase = 'counting' | 'go' | 'gone' | 'done';

const FADE_IN_MS = 200;
/**
 * "GO!" stays for 560 ms and then fades for 460 ms, so `onRevealed` comes about 1020 ms after
 * `onComplete`.
 */
const GO_HOLD_MS = 560;
const FADE_MS = 460;

/**
 * Numbered from 1, so that a dot is filled when its number is at most the filled total.
 */
const DOTS = [1, 2, 3, 4, 5];
const BREATH = { duration: 1000, easing: Easing.inOut(Easing.ease) };

/** The 3-2-1 before every round. A count raised above 0 again starts it over. */
export function GameCountdownBase({ count, active, accent, label = 'Get ready', hint, onComplete, onRevealed }: Props) {
  const { colors } = useAppTheme();
  const color = accent ?? colors.cta;
  const [phase, setPhase] = useState<Phase>('counting');
  const fade = useSharedValue(0);

  // Setting state during render makes React render again before anything is drawn, so no frame
  // pairs a new count with an old phase. Each line checks the current phase first, which is what
  // stops the renders from looping.
  if (count > 0 && phase !== 'counting') setPhase('counting');
  if (count <= 0 && active && phase === 'counting') setPhase('go');

  // An effect event sees the newest callbacks without being a dependency. Were they dependencies,
  // a parent passing new functions on every render would rerun the effect below, restarting its
  // timer and reporting again.
  const enter = useEffectEvent((entered: Phase) => {
    if (entered === 'go') onComplete?.();
    if (entered === 'done') onRevealed?.();
  });

  useEffect(() => {
    enter(phase);
    // All phases but "gone" put the fade back to 0, so a countdown restarted halfway through the
    // fade is opaque again.
    fade.set(phase === 'gone' ? withTiming(1, { duration: FADE_MS, easing: Easing.in(Easing.cubic) }) : 0);
    if (phase !== 'go' && phase !== 'gone') return undefined;
    const isGo = phase === 'go';
    const timer = setTimeout(() => setPhase(isGo ? 'gone' : 'done'), isGo ? GO_HOLD_MS : FADE_MS);
    // Raising the count during "go" or "gone" changes the phase, and this clears the old timer
    // before it can end the new countdown.
    return () => clearTimeout(timer);
  }, [phase, fade]);

  const isShown = phase !== 'done' && (phase !== 'counting' || active);
  const shown = useSharedValue(0);
  // Going back to 0 when hidden lets the next showing fade in from nothing.
  useEffect(() => shown.set(isShown ? withTiming(1, { duration: FADE_IN_MS }) : 0), [shown, isShown]);

  useEffect(() => () => cancelAll(fade, shown), [fade, shown]);

  // The two values are multiplied, so either can hide the overlay. Fully shown and halfway through
  // the fade, the opacity is 1 * (1 - 0.5) = 0.5 and the scale is 1.03.
  const fading = useAnimatedStyle(() => ({
    opacity: shown.get() * (1 - fade.get()),
    transform: [{ scale: 1 + 0.06 * fade.get() }],
  }));

  // This return must stay below the hooks, which have to run in the same order on every render.
  if (!isShown) return null;
  const isCounting = phase === 'counting';
  return (
    <Animated.View
      pointerEvents={phase === 'gone' ? 'none' : 'auto'}
      style={[StyleSheet.absoluteFill, styles.overlay, fading]}
    >
      <LinearGradient colors={['#070A18', '#0A0F24', '#070A18']} style={StyleSheet.absoluteFill} />
      <LinearGradient
        colors={[`${color}22`, 'transparent', `${color}18`]}
        end={{ x: 1, y: 1 }}
        start={{ x: 0, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
      <GameText style={[styles.label, { color: colors.mutedText }]}>{label.toUpperCase()}</GameText>
      <View accessibilityLiveRegion="polite" style={styles.stage}>
        <Rings color={color} />
        {isCounting ? (
          <NumberTick color={colors.onBackground} count={count} key={count} />
        ) : (
          <Animated.Text
            entering={ZoomIn.springify().damping(9).stiffness(150)}
            style={[styles.go, { color, textShadowColor: color }]}
          >
            GO!
          </Animated.Text>
        )}
      </View>
      {hint ? <GameText style={[styles.hint, { color: colors.mutedText }]}>{hint}</GameText> : null}
      {isCounting ? (
        <ProgressDots color={color} count={count} rest={colors.cardBorder} />
      ) : (
        <View style={styles.dots} />
      )}
    </Animated.View>
  );
}

/** The pulsing disc and two rings behind the number, driven by one shared value. */
function Rings({ color }: { readonly color: string }) {
  const breath = useSharedValue(0);
  useEffect(() => {
    // -1 repeats without end and `true` reverses every other run, so one full breath, 0 to 1 and
    // back, takes two seconds. As it never finishes, the cleanup has to cancel it.
    breath.set(withRepeat(withTiming(1, BREATH), -1, true));
    return () => cancelAll(breath);
  }, [breath]);

  const disc = useAnimatedStyle(() => ({
    opacity: 0.2 + 0.24 * breath.get(),
    transform: [{ scale: 0.9 + 0.18 * breath.get() }],
  }));
  const ring = useAnimatedStyle(() => ({
    opacity: 0.28 + 0.24 * breath.get(),
    transform: [{ scale: 1 + 0.12 * breath.get() }],
  }));
  // Runs against the other two: as they grow, this one shrinks from 1.12 to 1 and dims from 0.8 to
  // 0.5.
  const thin = useAnimatedStyle(() => ({
    opacity: 0.5 + 0.3 * (1 - breath.get()),
    transform: [{ scale: 1.12 - 0.12 * breath.get() }],
  }));
  return (
    <>
      <Animated.View style={[styles.round, round(190), { backgroundColor: color }, disc]} />
      <Animated.View style={[styles.round, round(210), { borderColor: color, borderWidth: 3 }, ring]} />
      <Animated.View style={[styles.round, round(176), { borderColor: color, borderWidth: 1.5 }, thin]} />
    </>
  );
}

/** One number of the countdown. It pops when it mounts, so each number needs its own `key`. */
function NumberTick({ count, color }: { readonly count: number; readonly color: string }) {
  const pop = useSharedValue(0);
  useEffect(() => {
    pop.set(
      withSequence(
        withTiming(1.18, { duration: 160, easing: Easing.out(Easing.back(2)) }),
        withTiming(1, { duration: 220, easing: Easing.out(Easing.quad) }),
      ),
    );
    return () => cancelAll(pop);
  }, [pop]);
  // The scale starts at 0.6 and rests at 0.6 + 1 = 1.6, so the number settles larger than its font
  // size. Opacity starts at 0.15 and is full once `pop` reaches 0.85.
  const style = useAnimatedStyle(() => ({
    opacity: Math.min(1, pop.get() + 0.15),
    transform: [{ scale: 0.6 + pop.get() }],
  }));
  return <Animated.Text style={[styles.number, { color }, style]}>{Math.max(1, count)}</Animated.Text>;
}

function ProgressDots({
  count,
  color,
  rest,
}: {
  readonly count: number;
  readonly color: string;
  readonly rest: string;
}) {
  // A count of 3 fills 5 - 3 = 2 dots and a count of 1 fills 4; 5 or more fills none. Fractions
  // round up, so 2.4 counts as 3.
  const filled = DOTS.length - Math.min(DOTS.length, Math.max(1, Math.ceil(count)));
  return (
    <View style={styles.dots}>
      {DOTS.map((dot) => (
        <View
          key={dot}
          style={[styles.dot, dot <= filled ? { backgroundColor: color } : { backgroundColor: rest, opacity: 0.5 }]}
        />
      ))}
    </View>
  );
}

/**
 * Half the size as radius makes a circle: 210 gives 105.
 */
function round(size: number) {
  return { width: size, height: size, borderRadius: size / 2 };
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', zIndex: 20 },
  label: { fontFamily: appFonts.poppins.semiBold, fontSize: 15, letterSpacing: 4 },
  stage: { width: 240, height: 240, alignItems: 'center', justifyContent: 'center', marginVertical: 16 },
  round: { position: 'absolute' },
  number: {
    fontFamily: appFonts.poppins.bold,
    fontSize: 132,
    lineHeight: 160,
    textShadowColor: 'rgba(0,0,0,0.45)',
    textShadowOffset: { width: 0, height: 4 },
    textShadowRadius: 14,
  },
  go: { fontFamily: appFonts.poppins.extraBold, fontSize: 88, lineHeight: 110, textShadowRadius: 24 },
  hint: { fontFamily: appFonts.poppins.regular, fontSize: 14, textAlign: 'center', paddingHorizontal: 24 },
  dots: { flexDirection: 'row', gap: 10, height: 9, marginTop: 22 },
  dot: { width: 9, height: 9, borderRadius: 4.5 },
});
