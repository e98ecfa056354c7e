/*
 * Shows a short card when a level's order is filled. The card springs in on mount, and a timer
 * reports to the parent, which removes it. The removal starts the fade-out, so the parent must
 * unmount the banner for it to go away.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeOut, useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { GameText } from '@/play/kit/GameText';
import { useDoneAfter } from '@/play/kit/useDoneAfter';

import { font, palette, shadow } from './tokens';

type Props = {
  /** The new level, counted from 1. */
  readonly level: number;
  readonly onDone: () => void;
};

/**
 * The fade-out of 250 ms comes after this time, not within it.
 */
const SHOW_MS = 1400;

/** The card for a filled order. It stands above the board's middle, where the bonus rises. Each level needs its own `key`. */
export function OrderBanner({ level, onDone }: Props) {
  useDoneAfter(SHOW_MS, onDone);
  const springIn = useSpringIn();
  // The outer view holds the place and the fade-out, the inner one the spring, so the two
  // opacities don't compete. Touches pass through to the board.
  return (
    <Animated.View aria-live="polite" exiting={FadeOut.duration(250)} pointerEvents="none" style={styles.place}>
      <Animated.View style={springIn}>
        <LinearGradient colors={palette.magenta} style={styles.card}>
          <GameText style={styles.eyebrow}>ORDER COMPLETE</GameText>
          <GameText style={styles.title}>{`Level ${level}!`}</GameText>
          <GameText style={styles.subtitle}>Sweet! Fresh order & full moves</GameText>
        </LinearGradient>
      </Animated.View>
    </Animated.View>
  );
}

function useSpringIn() {
  const scale = useSharedValue(0.6);
  const opacity = useSharedValue(0);
  useEffect(() => {
    // Damping of 16 is far below the critical value of about 47 (2 × √556), so the card grows past
    // full size before it rests.
    scale.set(withSpring(1, { mass: 1, stiffness: 556, damping: 16 }));
    opacity.set(withTiming(1, { duration: 220 }));
    // Stops both animations if the banner goes away before they end.
    return () => cancelAll(scale, opacity);
  }, [scale, opacity]);
  return useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] }));
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: '50%', marginTop: -178, alignSelf: 'center' },
  card: {
    alignItems: 'center',
    paddingVertical: 12,
    paddingHorizontal: 24,
    borderRadius: 28,
    borderWidth: 1.5,
    borderColor: palette.rimHi,
    boxShadow: shadow.lift2,
  },
  eyebrow: { fontFamily: font.body, fontSize: 11, lineHeight: 15, letterSpacing: 2.4, color: palette.ink },
  title: { fontFamily: font.display, fontSize: 34, lineHeight: 42, color: palette.ink },
  subtitle: { fontFamily: font.body, fontSize: 12, lineHeight: 17, color: palette.inkSoft, textAlign: 'center' },
});
