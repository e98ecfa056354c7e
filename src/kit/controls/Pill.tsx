/*
 * Draws a small label with an optional dot and icon. One ink colour, worked out from the variant,
 * serves the text, the dot, the icon and the outline, so these always match.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colorOf, inkOf, tintOf, type Paint } from '@/kit/theme/paint';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AppText } from './AppText';
import { Icon, type IconName } from './Icon';

export type PillProps = {
  readonly label: string;
  readonly color?: Paint;
  readonly variant?: 'tint' | 'outline' | 'solid';
  /** The label's colour. By default it is `color`, and white on a solid pill. */
  readonly textColor?: Paint;
  readonly icon?: IconName;
  readonly dot?: boolean;
  /** The font size. */
  readonly size?: number;
  readonly style?: StyleProp<ViewStyle>;
};

/** A short status or tag. It can't be pressed: that is a `Chip`. */
export function Pill({
  label,
  color = 'primary',
  variant = 'tint',
  textColor,
  icon,
  dot,
  size = 11,
  style,
}: PillProps) {
  const theme = useAppTheme();
  // `textColor` wins over the variant. The result is resolved here because the dot and the border
  // take it directly as a style value.
  const ink = colorOf(theme, textColor ?? (variant === 'solid' ? 'onPrimary' : inkOf(theme, color)));
  // Only the entry for `variant` is used. `outline` sets no background, so what lies beneath shows
  // through.
  const surface = {
    tint: { backgroundColor: tintOf(theme, color) },
    outline: { borderColor: ink },
    solid: { backgroundColor: colorOf(theme, color) },
  }[variant];
  return (
    <View style={[styles.pill, surface, style]}>
      {dot ? <View style={[styles.dot, { backgroundColor: ink }]} /> : null}
      {icon ? <Icon name={icon} size={size + 1} color={ink} /> : null}
      <AppText weight="semiBold" size={size} color={ink} numberOfLines={1} style={styles.label}>
        {label}
      </AppText>
    </View>
  );
}

/**
 * The transparent border takes up its width in every variant, so an outlined pill is no larger
 * than a tinted one. `flexShrink` lets a long label be cut short instead of pushing past the
 * pill's edge.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: space.sm,
    paddingVertical: 2,
    borderRadius: radius.round,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  label: { flexShrink: 1 },
});
