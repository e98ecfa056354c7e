/*
 * Shows a full-screen picture that fades and grows in, holds it briefly and then tells the store
 * that the splash is over. Three shared values carry the motion: opacity and scale run the entry,
 * and the end of the scale animation starts both the pulse and the closing timer. The pulse
 * repeats without end, so the effect passes all three values to `cancelAll` when it is cleaned up.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { updateShowOnboardingSplashScreen } from '@/core/app/appLoadingSlice';
import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { cancelAll } from '@/kit/controls/cancelAll';
import { Picture } from '@/kit/controls/Picture';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppDispatch } from '@/store/hooks';
import landscape from '@assets/images/splash/splash-landscape-2560x1440.webp';
import portrait from '@assets/images/splash/splash-portrait-1290x2796.webp';

import { BOOT_BACKGROUND } from './PageLoader';

const ENTRY = { duration: 600, easing: Easing.out(Easing.cubic) };
/**
 * Counted from the end of the entry: 600 ms of entry plus 700 ms of hold close the splash after
 * about 1300 ms. Under reduced motion the entry jumps to its end, so about 700 ms remain.
 */
const HOLD_MS = 700;
/**
 * This is the time for one direction. Growing and shrinking back takes 2800 ms, so the hold ends
 * halfway through the first growth.
 */
const PULSE = { duration: 1400, easing: Easing.inOut(Easing.quad) };
const PULSE_SCALE = 1.025;

/** The animated picture that every launch begins with. */
export function OnboardingSplashScreen() {
  return (
    <View style={styles.fill}>
      <OnboardingGradientBackground>
        <OnboardingSplashScreenItem />
      </OnboardingGradientBackground>
    </View>
  );
}

type FrameProps = { readonly children?: ReactNode; readonly style?: StyleProp<ViewStyle> };

function OnboardingGradientBackground({ children, style }: FrameProps) {
  const { gradients } = useAppTheme();
  // The gradient ends at 1.1, a little below the bottom edge, so its last colour is never quite
  // reached.
  return (
    <LinearGradient
      colors={gradients.onboardingBackdrop}
      end={{ x: 0, y: 1.1 }}
      start={{ x: 0, y: 0 }}
      style={[styles.fill, style]}
    >
      {children}
    </LinearGradient>
  );
}

function OnboardingSplashScreenItem() {
  const dispatch = useAppDispatch();
  const { width, height } = useWindowDimensions();
  // The portrait image would crop the app's name on a phone in landscape.
  const isWide = width >= APP_MAX_SCREEN_WIDTH || width > height;
  const opacity = useSharedValue(0);
  const scale = useSharedValue(0.96);
  const pulse = useSharedValue(1);

  useEffect(() => {
    // The animation callbacks run on the UI thread, but a dispatch belongs on the React Native
    // thread. `scheduleOnRN` below carries the call across.
    const end = () => dispatch(updateShowOnboardingSplashScreen(false));
    opacity.set(withTiming(1, ENTRY));
    scale.set(
      withTiming(1, ENTRY, () => {
        // `-1` repeats without end, and `true` runs every second pass backwards, so the scale
        // glides back to 1 instead of jumping.
        pulse.set(withRepeat(withTiming(PULSE_SCALE, PULSE), -1, true));
        // The opacity is already heading for 1, so nothing visible changes here. The delayed,
        // zero-length animation serves as a timer whose callback closes the splash.
        opacity.set(
          withDelay(
            HOLD_MS,
            withTiming(1, { duration: 0 }, (finished) => {
              // A cancelled animation also calls back, with `finished` false. Without this test,
              // unmounting during the hold would still dispatch.
              if (finished) scheduleOnRN(end);
            }),
            // Keep the delay under reduced motion, so that the splash stays long enough to be seen.
            ReduceMotion.Never,
          ),
        );
      }),
    );
    return () => cancelAll(pulse, opacity, scale);
  }, [dispatch, opacity, pulse, scale]);

  // The two scales are multiplied, so the entry and the pulse never overwrite each other: 0.96 × 1
  // at the start, and 1 × 1.025 at the peak of the pulse.
  const moving = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() * pulse.get() }],
  }));

  return (
    <View style={[styles.fill, styles.solid]}>
      <Animated.View style={[StyleSheet.absoluteFill, moving]}>
        <Picture source={isWide ? landscape : portrait} contentFit="cover" style={styles.picture} label="Brevanto" />
      </Animated.View>
    </View>
  );
}

/**
 * The pulse makes the picture larger than its frame, and `overflow: 'hidden'` cuts off what sticks
 * out.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  solid: { backgroundColor: BOOT_BACKGROUND, overflow: 'hidden' },
  picture: { flex: 1 },
});
