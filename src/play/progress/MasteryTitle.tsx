/*
 * Looks up the tier of a level and draws its title as a gradient pill over a glowing layer. The
 * tier supplies the colours and decides whether the glow breathes or holds steady, while `size`
 * picks the measurements. The animation restarts when the tier's pulse settings change, not at
 * every new level.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentProps, useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';

import { titleForLevel } from './masteryTiers';

type Props = {
  /** The level that the player sees. */
  readonly level: number;
  /**
   * One of the keys of `SIZES`, so a size added there is accepted here without another edit.
   */
  readonly size?: keyof typeof SIZES;
  readonly showLevel?: boolean;
  readonly style?: StyleProp<ViewStyle>;
};

/**
 * `blur` is the spread of the glow's shadow. The glow's corners get 2 more than `radius`.
 */
const SIZES = {
  xs: { padV: 2, padH: 7, font: 9, icon: 9, gap: 3, radius: 8, blur: 7 },
  sm: { padV: 3, padH: 9, font: 11, icon: 11, gap: 4, radius: 10, blur: 7 },
  md: { padV: 5, padH: 12, font: 13, icon: 13, gap: 5, radius: 12, blur: 10 },
} as const;

/**
 * Keyed by the exact title text of a tier. A title without an entry, such as Rookie, gets the
 * plain shield outline, so a renamed title would silently lose its icon.
 */
const ICONS: Readonly<Record<string, ComponentProps<typeof MaterialCommunityIcons>['name']>> = {
  Pro: 'shield-half-full',
  Master: 'shield-star-outline',
  Elite: 'shield-crown-outline',
  Legend: 'crown-outline',
  Mythic: 'crown',
};

/**
 * Opacity of the glow for tiers that don't pulse.
 */
const CALM_GLOW = 0.85;

/** The badge of a mastery title. */
export function MasteryTitle({ level, size = 'sm', showLevel = false, style }: Props) {
  const { title, gradient, glow, ink, pulse, holographic } = titleForLevel(level);
  const { padV, padH, font, icon, gap, radius, blur } = SIZES[size];
  const beat = useSharedValue(0);
  useEffect(() => {
    // A reversing repeat swings between its starting value and 1, so a beat left halfway by the
    // previous tier would make the new swing shallower.
    beat.set(0);
    if (pulse)
      beat.set(
        withRepeat(withTiming(1, { duration: holographic ? 1500 : 1900, easing: Easing.inOut(Easing.ease) }), -1, true),
      );
    // The repeat count of -1 never ends by itself, so it has to be stopped at unmount and before a
    // restart.
    return () => cancelAll(beat);
  }, [beat, pulse, holographic]);
  // A pulsing glow moves between 0.5 and 1.
  const glowing = useAnimatedStyle(() => ({ opacity: pulse ? 0.5 + 0.5 * beat.get() : CALM_GLOW }));

  return (
    <View style={[styles.badge, style]}>
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          { borderRadius: radius + 2, backgroundColor: glow, boxShadow: `0 0 ${blur}px ${glow}` },
          glowing,
        ]}
      />
      <LinearGradient
        colors={gradient}
        end={{ x: 1, y: 1 }}
        start={{ x: 0, y: 0 }}
        style={[
          styles.pill,
          { borderColor: glow, borderRadius: radius, gap, paddingHorizontal: padH, paddingVertical: padV },
        ]}
      >
        <MaterialCommunityIcons color={ink} name={ICONS[title] ?? 'shield-outline'} size={icon} />
        <GameText numberOfLines={1} style={[styles.text, { color: ink, fontSize: font }]}>
          {(showLevel ? `${title} · Lv ${level}` : title).toUpperCase()}
        </GameText>
      </LinearGradient>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { alignSelf: 'flex-start' },
  pill: { flexDirection: 'row', alignItems: 'center', borderWidth: 1 },
  text: { fontFamily: appFonts.poppins.extraBold, letterSpacing: 0.4 },
});
