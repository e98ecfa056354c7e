import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { tintOf, type Paint } from '@/kit/theme/paint';
import type { AppTheme } from '@/kit/theme/themes';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { Touchable, type TouchableProps } from './Touchable';

type Props = Pick<TouchableProps, 'onPress' | 'label' | 'role' | 'selected' | 'disabled'> & {
  /** Fills and outlines the card with a tint of this colour. A selected card is tinted with the primary colour. */
  readonly tint?: Paint;
  readonly padding?: number;
  readonly gap?: number;
  readonly style?: StyleProp<ViewStyle>;
  readonly children?: ReactNode;
};

/** The one surface that groups content. With `onPress` the whole card is a button. */
export function Card({ tint, padding = space.lg, gap = space.sm, style, children, ...touch }: Props) {
  const theme = useAppTheme();
  const paint = tint ?? (touch.selected ? 'primary' : undefined);
  const surface = paint
    ? { backgroundColor: tintOf(theme, paint, 0.12), borderColor: tintOf(theme, paint, touch.selected ? 1 : 0.38) }
    : cardLook(theme);
  const look = [styles.card, surface, { padding, gap }, style];
  if (!touch.onPress) return <View style={look}>{children}</View>;
  return (
    <Touchable {...touch} style={look}>
      {children}
    </Touchable>
  );
}

/** The plain card's colours, for a list whose rows make up one card. */
export function cardLook({ dark, colors }: AppTheme) {
  // Muted text is too faint on the light theme's grey card colour.
  return { backgroundColor: dark ? colors.cardSurface : colors.surface, borderColor: colors.cardBorder };
}

/** A hairline between the rows of a card, or between columns with `vertical`. */
export function Divider({ vertical, style }: { readonly vertical?: boolean; readonly style?: StyleProp<ViewStyle> }) {
  const { colors } = useAppTheme();
  return <View style={[vertical ? styles.down : styles.across, { backgroundColor: colors.cardDivider }, style]} />;
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.card, borderWidth: 1, overflow: 'hidden' },
  across: { height: 1, alignSelf: 'stretch' },
  down: { width: 1, alignSelf: 'stretch' },
});
