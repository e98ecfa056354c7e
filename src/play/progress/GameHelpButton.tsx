/*
 * Draws a rounded help button whose press goes straight to `onPress`. One shared value, `beat`,
 * runs from 0 to 1 and drives both the swelling of the whole button and the brightness of the glow
 * layer drawn behind it, so the two move in step without rendering again.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';

type Props = {
  readonly onPress: () => void;
  /**
   * Changes the visible text only; the accessibility label is fixed.
   */
  readonly label?: string;
  /** Pulses twice at mount to attract attention. */
  readonly pulse?: boolean;
  /**
   * Shrinks the icon and text by a step, while the padding and the minimum height of 36 stay.
   */
  readonly compact?: boolean;
};

const INK = '#C9B8FF';

export function GameHelpButton({ onPress, label = 'How to play', pulse = true, compact = false }: Props) {
  const beat = useSharedValue(0);
  useEffect(() => {
    // Four runs with reversal go 0, 1, 0, 1, 0: two pulses in 2.8 seconds. The count must stay
    // even, or the button would come to rest swollen.
    if (pulse) beat.set(withRepeat(withTiming(1, { duration: 700, easing: Easing.inOut(Easing.ease) }), 4, true));
    return () => cancelAll(beat);
  }, [beat, pulse]);
  const swell = useAnimatedStyle(() => ({ transform: [{ scale: 1 + 0.06 * beat.get() }] }));
  const glow = useAnimatedStyle(() => ({ opacity: 0.3 + 0.5 * beat.get() }));

  return (
    <Animated.View style={swell}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.glow, glow]} />
      <Pressable
        accessibilityLabel="How to play this level"
        accessibilityRole="button"
        hitSlop={8}
        onPress={onPress}
        style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
      >
        <MaterialCommunityIcons color={INK} name="help-circle-outline" size={compact ? 16 : 18} />
        <GameText style={[styles.label, { fontSize: compact ? 12 : 13 }]}>{label}</GameText>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  glow: { borderRadius: 18, boxShadow: `0 0 12px ${INK}` },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 13,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(168,158,224,0.34)',
    backgroundColor: 'rgba(46,38,92,0.7)',
  },
  pressed: { opacity: 0.7 },
  label: { fontFamily: appFonts.poppins.semiBold, color: INK },
});
