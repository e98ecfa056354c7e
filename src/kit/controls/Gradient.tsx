/*
 * Draws a linear gradient behind its children, with stops taken from the current theme or passed
 * in directly.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ViewProps } from 'react-native';

import type { AppThemeGradients, GradientStops } from '@/kit/theme/themeGradients';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = ViewProps & {
  /** The name of a theme gradient, or the stops themselves. */
  readonly colors: keyof AppThemeGradients | GradientStops;
  readonly direction?: keyof typeof ENDS;
};

/**
 * Points are fractions of the view's size, from the top left corner: `right` runs from (0, 0) to
 * (1, 0), so straight across.
 */
const START = { x: 0, y: 0 };
const ENDS = { diagonal: { x: 1, y: 1 }, down: { x: 0, y: 1 }, right: { x: 1, y: 0 } };

export function Gradient({ colors, direction = 'diagonal', ...view }: Props) {
  const { gradients } = useAppTheme();
  const stops = typeof colors === 'string' ? gradients[colors] : colors;
  return <LinearGradient {...view} colors={stops} start={START} end={ENDS[direction]} />;
}
