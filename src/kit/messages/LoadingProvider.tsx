/*
 * Covers the app while an operation runs. The store's flag mounts and unmounts
 * `ProcessingOverlay`, which takes touches from its first frame but stays invisible until a timer
 * starts the fade. One shared value, `fade`, drives both the backdrop and the card.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { AppText } from '@/kit/controls/AppText';
import { cancelAll } from '@/kit/controls/cancelAll';
import { LottiePlayer } from '@/kit/controls/LottiePlayer';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';
import loader from '@assets/animations/loader.json';

/** An operation that ends sooner than this only blocks touches, so the card never flashes. */
const DELAY_MS = 180;
/**
 * The card is fully opaque 180 + 160 = 340 ms after the flag is set.
 */
const FADE_MS = 160;

/** The app-wide "Please wait..." overlay, shown while `showProcessingOverlay` is set. */
export function LoadingProvider() {
  const show = useAppSelector((state) => state.appFormsData.showProcessingOverlay);
  // Unmounting makes the overlay vanish without a fade, and gives each new showing a fresh delay
  // and a `fade` of 0.
  return show ? <ProcessingOverlay /> : null;
}

function ProcessingOverlay() {
  const { colors } = useAppTheme();
  const fade = useSharedValue(0);
  useEffect(() => {
    const delay = setTimeout(() => {
      fade.set(withTiming(1, { duration: FADE_MS, easing: Easing.out(Easing.quad) }));
    }, DELAY_MS);
    // A short operation ends before the timer fires, which must then not start a fade for an
    // overlay that is gone.
    return () => {
      clearTimeout(delay);
      cancelAll(fade);
    };
  }, [fade]);
  // Stops at 0.9, so the screen beneath still shows through faintly.
  const backdrop = useAnimatedStyle(() => ({ opacity: 0.9 * fade.get() }));
  // The card grows slightly as it appears: at a `fade` of 0.5 its scale is 0.98.
  const card = useAnimatedStyle(() => ({ opacity: fade.get(), transform: [{ scale: 0.96 + 0.04 * fade.get() }] }));

  // The second layer has no animated style of its own. It fills the window from the start and so
  // blocks touches while the backdrop and the card are still at opacity 0.
  return (
    <>
      <Animated.View style={[styles.layer, { backgroundColor: colors.background }, backdrop]} />
      <View style={[styles.layer, styles.centre]} testID="processing-overlay">
        <Animated.View
          accessible
          accessibilityRole="progressbar"
          accessibilityLabel="Please wait"
          aria-busy
          aria-live="polite"
          style={[styles.card, { backgroundColor: colors.background, borderColor: colors.cardBorder }, card]}
        >
          {/* `cardSurface` is translucent, so it is layered on the opaque background above. */}
          <View style={[styles.content, { backgroundColor: colors.cardSurface }]}>
            <LottiePlayer source={loader} size={150} loop />
            <AppText numberOfLines={1} adjustsFontSizeToFit variant="strong" center style={styles.text}>
              Please wait...
            </AppText>
          </View>
        </Animated.View>
      </View>
    </>
  );
}

/**
 * Both layers have the same `zIndex`, so their order in the tree puts the card above the backdrop.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 9 },
  centre: { alignItems: 'center', justifyContent: 'center' },
  card: { width: 200, borderRadius: 24, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  content: { alignItems: 'center', paddingTop: 8, paddingBottom: 20, paddingHorizontal: 16 },
  text: { letterSpacing: 0.3 },
});
