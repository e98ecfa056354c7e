/*
 * Draws a rounded button with text, an optional icon before it and an optional count badge on its
 * corner. It keeps no state of its own: the props pick a colour and a stack of styles, and the
 * pressed look comes from the Pressable's own callback. Later styles in that stack override
 * earlier ones, so their order matters.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { GameText } from './GameText';

type Props = {
  readonly text: string;
  /** The accessibility label. */
  readonly label: string;
  /**
   * Isn't called while the button is disabled or busy, because both switch the Pressable off.
   */
  readonly onPress: () => void;
  readonly icon?: ComponentProps<typeof Ionicons>['name'];
  /** Draws it as the primary action. */
  readonly isMain?: boolean;
  /**
   * Blocks presses and also dims the whole button to 0.4 opacity, badge included.
   */
  readonly disabled?: boolean;
  /** Ignores presses without dimming the button, for example while a move is animating. */
  readonly busy?: boolean;
  /** How many uses are left; 0 shows no badge. */
  readonly badge?: number;
  /** A larger size, for buttons that are pressed during play. */
  readonly isLarge?: boolean;
};

export function PillButton({
  text,
  label,
  onPress,
  icon,
  isMain = false,
  disabled = false,
  busy = false,
  badge = 0,
  isLarge = false,
}: Props) {
  const { colors } = useAppTheme();
  // Shared by the icon and the text. A main button keeps its own colour even when it is also
  // large, because isMain is tested first.
  const ink = isMain ? colors.onCta : isLarge ? colors.onBackground : '#C9B8FF';
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      disabled={disabled || busy}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [
        styles.pill,
        isMain ? { ...styles.main, backgroundColor: colors.cta } : styles.quiet,
        isLarge && styles.large,
        disabled && styles.disabled,
        pressed && styles.pressed,
      ]}
    >
      {icon ? <Ionicons color={ink} name={icon} size={isMain || isLarge ? 18 : 16} /> : null}
      <GameText style={[styles.text, (isMain || isLarge) && styles.mainText, { color: ink }]}>{text}</GameText>
      {badge > 0 ? (
        <View style={[styles.badge, { backgroundColor: colors.tilePowerupBadge }]}>
          <GameText style={[styles.count, { color: colors.tileTextDark }]}>{badge}</GameText>
        </View>
      ) : null}
    </Pressable>
  );
}

/**
 * A button that is both main and large takes its height of 46 and padding of 18 from `large`, but
 * keeps the shadow of `main`. The badge is positioned absolutely, so showing it doesn't shift the
 * icon or text.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    maxWidth: '100%',
    minHeight: 36,
    borderRadius: 22,
    paddingHorizontal: 14,
  },
  quiet: { borderWidth: 1, borderColor: 'rgba(168,158,224,0.34)', backgroundColor: 'rgba(46,38,92,0.7)' },
  main: { minHeight: 44, paddingHorizontal: 20, boxShadow: '0 6px 18px rgba(234,163,41,0.35)' },
  large: { minHeight: 46, borderRadius: 23, paddingHorizontal: 18 },
  badge: {
    position: 'absolute',
    top: -7,
    right: -5,
    minWidth: 22,
    height: 22,
    paddingHorizontal: 5,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: { fontFamily: appFonts.poppins.extraBold, fontSize: 12, lineHeight: 16 },
  disabled: { opacity: 0.4 },
  pressed: { transform: [{ scale: 0.96 }] },
  text: { flexShrink: 1, textAlign: 'center', fontFamily: appFonts.poppins.semiBold, fontSize: 13 },
  mainText: { fontFamily: appFonts.poppins.bold, fontSize: 15 },
});
