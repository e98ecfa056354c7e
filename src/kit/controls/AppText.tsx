import type { Ref } from 'react';
import { Text, type TextProps, type TextStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { colorOf, type Paint } from '@/kit/theme/paint';
import type { AppTheme } from '@/kit/theme/themes';
import { typeScale, type FontWeight, type TextVariant } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

export type AppTextProps = TextProps & {
  readonly variant?: TextVariant;
  /** Overrides the variant's weight. */
  readonly weight?: FontWeight;
  /** Overrides the variant's font size; the line height follows it. */
  readonly size?: number;
  readonly color?: Paint;
  /** Secondary text, in the shade of grey that can be read on every surface. */
  readonly muted?: boolean;
  readonly center?: boolean;
  /** Digits of equal width, for amounts and countdowns. */
  readonly tabular?: boolean;
  /** Screen readers announce the text as a heading. */
  readonly header?: boolean;
  readonly family?: 'lexend' | 'poppins' | 'inter';
  readonly ref?: Ref<Text>;
};

/** The largest system font scale that the layouts are designed for. */
const MAX_FONT_SCALE = 1.4;

/** Text in the app's font and type scale. */
export function AppText({
  variant,
  weight,
  size,
  color,
  muted,
  center,
  tabular,
  header,
  family,
  style,
  ...text
}: AppTextProps) {
  const look = textStyleOf(useAppTheme(), { variant, weight, size, color, muted, center, tabular, family });
  return (
    <Text
      accessibilityRole={header ? 'header' : undefined}
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...text}
      style={[look, style]}
    />
  );
}

/** The style that `AppText` gives these props, for a shared style sheet. */
export function textStyleOf(
  theme: AppTheme,
  { variant = 'body', weight, size: ownSize, color, muted, center, tabular, family = 'lexend' }: AppTextProps,
): TextStyle {
  const size = ownSize ?? typeScale[variant].size;
  return {
    fontFamily: appFonts[family][weight ?? typeScale[variant].weight],
    fontSize: size,
    lineHeight: Math.round(size * (size > 20 ? 1.25 : 1.4)),
    color: colorOf(theme, color ?? (muted ? 'quietText' : 'onBackground')),
    ...(center && { textAlign: 'center' }),
    ...(tabular && { fontVariant: ['tabular-nums'] }),
    ...(variant === 'overline' && { textTransform: 'uppercase', letterSpacing: 0.6 }),
  };
}
