import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { ThemeProvider } from 'react-native-paper';

import { Gradient } from '@/kit/controls/Gradient';
import { darkTheme } from '@/kit/theme/themes';
import { radius, space } from '@/kit/theme/tokens';

type Props = {
  readonly colors: ComponentProps<typeof Gradient>['colors'];
  readonly padding?: number;
  readonly gap?: number;
  readonly style?: StyleProp<ViewStyle>;
  readonly children: ReactNode;
};

/** A card on a dark gradient. Its content takes the dark theme's colours, so it can be read in the light theme too. */
export function DarkCard({ colors, padding = space.lg, gap = space.sm, style, children }: Props) {
  return (
    <Gradient colors={colors} style={[styles.card, { padding, gap }, style]}>
      <ThemeProvider theme={darkTheme}>{children}</ThemeProvider>
    </Gradient>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.card, borderWidth: 1, borderColor: darkTheme.colors.cardBorder, overflow: 'hidden' },
});
