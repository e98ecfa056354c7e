/*
 * Renders a rounded button in two looks, a filled one for the main action and an outlined one for
 * the others. The isMain flag picks the size, background and ink together, and pressed or disabled
 * styles are laid over that choice.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly text: string;
  /** What a screen reader says. */
  readonly label: string;
  readonly onPress: () => void;
  /**
   * Typed from Ionicons itself, so a name that the icon set lacks fails the type check.
   */
  readonly icon?: ComponentProps<typeof Ionicons>['name'];
  /** The one that the player is led to. */
  readonly isMain?: boolean;
  readonly disabled?: boolean;
};

export function PillButton({ text, label, onPress, icon, isMain = false, disabled = false }: Props) {
  const { colors } = useAppTheme();
  // One ink serves both the icon and the text, so they can't drift apart.
  const ink = isMain ? colors.onCta : '#C9B8FF';
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [
        styles.pill,
        isMain ? { ...styles.main, backgroundColor: colors.cta } : styles.quiet,
        disabled && styles.disabled,
        pressed && styles.pressed,
      ]}
    >
      {icon ? <Ionicons color={ink} name={icon} size={isMain ? 18 : 16} /> : null}
      <Text style={[styles.text, isMain && styles.mainText, { color: ink }]}>{text}</Text>
    </Pressable>
  );
}

/**
 * Later entries in the style array win: main raises the minimum height from 36 to 44. With a
 * hitSlop of 8 on each side, even a 36-point pill reacts over a height of 52.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 36,
    borderRadius: 22,
    paddingHorizontal: 14,
  },
  quiet: { borderWidth: 1, borderColor: 'rgba(168,158,224,0.34)', backgroundColor: 'rgba(46,38,92,0.7)' },
  main: { minHeight: 44, paddingHorizontal: 20, boxShadow: '0 6px 18px rgba(234,163,41,0.35)' },
  disabled: { opacity: 0.5 },
  pressed: { transform: [{ scale: 0.96 }] },
  text: { fontFamily: appFonts.poppins.semiBold, fontSize: 13 },
  mainText: { fontFamily: appFonts.poppins.bold, fontSize: 15 },
});
