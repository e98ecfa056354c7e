import { withAlpha } from './lighten';
import type { AppTheme, AppThemeColors } from './themes';

type ColorName = {
  [Name in keyof AppThemeColors]: AppThemeColors[Name] extends string ? Name : never;
}[keyof AppThemeColors];

/** The name of a theme colour ("mutedText"), or a colour itself ("#FFD700", `colors.tierGold`). */
export type Paint = ColorName | (string & {});

export function colorOf({ colors }: AppTheme, paint: Paint): string {
  const named: unknown = Reflect.get(colors, paint);
  return typeof named === 'string' ? named : paint;
}

/** The shade of a status colour that can be read as text on the screen's background: amber on white can't. */
export function inkOf(theme: AppTheme, paint: Paint): string {
  const { colors } = theme;
  const color = colorOf(theme, paint);
  if (color === colors.primary || color === colors.accentViolet) return colors.accent;
  if (color === colors.error || color === colors.danger) return colors.errorText;
  if (theme.dark) return color;
  if (color === colors.success || color === colors.successBright) return colors.successText;
  if (color === colors.warning || color === colors.cta || color === colors.orange) return colors.ctaText;
  if (color === colors.accentBlue) return colors.infoText;
  if (color === colors.dangerBright) return colors.errorText;
  return color === colors.neutralGray || color === colors.cream ? colors.secondary : color;
}

/** A see-through version of a colour, for the fill behind a label of that colour. */
export function tintOf(theme: AppTheme, paint: Paint, alpha = 0.15): string {
  const color = colorOf(theme, paint);
  const channels = /^rgba?\(([^,]+,[^,]+,[^,)]+)/.exec(color)?.[1];
  return channels ? `rgba(${channels}, ${alpha})` : withAlpha(color, alpha);
}
