/*
 * Draws a labelled button from two tables, one for the colours of each variant and one for the
 * measures of each size. The colours are resolved against the current theme on each render.
 * Pressing, `disabled` and `busy` are passed on to `Touchable`, while this component decides
 * whether the whole button is dimmed or only its fill.
 */
import { ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colorOf, type Paint } from '@/kit/theme/paint';
import type { AppThemeGradients } from '@/kit/theme/themeGradients';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AppText } from './AppText';
import { Gradient } from './Gradient';
import { Icon, type IconName } from './Icon';
import { Touchable } from './Touchable';

/**
 * Only `ink` is required. What a look leaves out matters too: a disabled button fades its fill
 * alone only if it has a fill and no border.
 */
type Look = {
  readonly ink: Paint;
  readonly fill?: Paint;
  readonly border?: Paint;
  readonly gradient?: keyof AppThemeGradients;
};

/**
 * `satisfies` checks each entry against `Look` but keeps the exact keys, from which the `variant`
 * prop takes its permitted names.
 */
const LOOKS = {
  /** A screen's one main action. */
  primary: { ink: 'onPrimary', fill: 'primary', gradient: 'primary' },
  /** Play, and add funds. */
  cta: { ink: 'onCta', fill: 'cta', gradient: 'ctaOrange' },
  secondary: { ink: 'onBackground', fill: 'cardSurface', border: 'cardBorder' },
  outline: { ink: 'accent', border: 'primarySurfaceBorder' },
  text: { ink: 'accent' },
  /** Confirms something that can't be undone. */
  danger: { ink: 'onError', fill: 'error' },
  dangerOutline: { ink: 'errorText', border: 'dangerBorder' },
} as const satisfies Record<string, Look>;

/**
 * `text` is the label's font size. `icon` also sizes the spinner, so the width stays the same when
 * the spinner replaces an icon of that size.
 */
const SIZES = {
  large: { minHeight: 52, padding: space.xl, text: 15, icon: 18 },
  medium: { minHeight: MIN_TOUCH, padding: space.lg, text: 14, icon: 16 },
  small: { minHeight: 34, padding: space.md, text: 13, icon: 14 },
} as const;

export type ButtonProps = {
  readonly label: string;
  /**
   * The result is ignored here, so an async function can be passed as well.
   */
  readonly onPress: () => unknown;
  readonly variant?: keyof typeof LOOKS;
  readonly size?: keyof typeof SIZES;
  readonly icon?: IconName;
  readonly iconAfter?: IconName;
  /** Overrides the colour of the label and the icons. */
  readonly color?: Paint;
  readonly disabled?: boolean;
  /** Shows a spinner beside the label and ignores presses. */
  readonly busy?: boolean;
  /** What screen readers say in place of the label. */
  readonly accessibilityLabel?: string;
  readonly style?: StyleProp<ViewStyle>;
};

export function Button({
  label,
  variant = 'primary',
  size = 'large',
  icon,
  iconAfter,
  color,
  busy,
  accessibilityLabel,
  style,
  ...touch
}: ButtonProps) {
  const theme = useAppTheme();
  // Widened to `Look` because the entries don't all have the same keys, and reading `fill` or
  // `border` from their exact types would not compile.
  const look: Look = LOOKS[variant];
  const metrics = SIZES[size];
  // Only the fill is dimmed: the label of a disabled main button often says what is missing.
  const isFaded = Boolean(touch.disabled && look.fill && !look.border);
  // A faded button also passes over `color`: its label stands on a fill at 0.3 opacity, where an
  // ink chosen for the full fill could be hard to read.
  const ink = colorOf(theme, isFaded ? 'onBackground' : (color ?? look.ink));
  const fill = look.fill && colorOf(theme, look.fill);
  // When faded, the frame has no background of its own. Opacity on the frame would dim the label
  // with it, so the fill becomes a separate layer behind the content.
  const frame: ViewStyle = {
    minHeight: metrics.minHeight,
    paddingHorizontal: variant === 'text' ? space.sm : metrics.padding,
    backgroundColor: isFaded ? undefined : fill,
    ...(look.border && { borderWidth: 1, borderColor: colorOf(theme, look.border) }),
  };
  // The fill layer and the gradient come first so that the label and icons are painted over them.
  // A disabled `primary` gets the faded layer and no gradient; a disabled `secondary` has a
  // border, so `dims` stays true for it. While busy, the spinner takes the place of `icon`, but
  // `iconAfter` stays.
  return (
    <Touchable
      {...touch}
      busy={busy}
      dims={!isFaded}
      label={accessibilityLabel ?? label}
      style={[styles.button, frame, style]}
    >
      {isFaded ? <View style={[StyleSheet.absoluteFill, styles.faded, { backgroundColor: fill }]} /> : null}
      {look.gradient && !isFaded ? <Gradient colors={look.gradient} style={StyleSheet.absoluteFill} /> : null}
      {busy ? <ActivityIndicator size={metrics.icon} color={ink} aria-hidden /> : null}
      {icon && !busy ? <Icon name={icon} size={metrics.icon} color={ink} /> : null}
      <AppText variant="strong" size={metrics.text} color={ink} center style={styles.label}>
        {label}
      </AppText>
      {iconAfter ? <Icon name={iconAfter} size={metrics.icon} color={ink} /> : null}
    </Touchable>
  );
}

/**
 * `overflow` cuts the absolutely placed layers to the rounded corners, and `flexShrink` lets a
 * long label wrap instead of pushing the icons out.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    paddingVertical: space.xs,
    borderRadius: radius.control,
    overflow: 'hidden',
  },
  faded: { opacity: 0.3 },
  label: { flexShrink: 1 },
});
