/*
 * Lays its children on a rounded gradient decorated with two large discs. The discs come before
 * the children, so the content is painted over them, and they ignore touches. The caller's style
 * is applied last and can override the card's padding and gap, as AmountCard does in a low window.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Gradient } from '@/kit/controls/Gradient';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly gradient?: 'walletCard' | 'walletCardActive' | 'walletCardInactive';
  readonly style?: StyleProp<ViewStyle>;
  readonly children: ReactNode;
};

export const WALLET_CARD_RADIUS = 20;

/** The violet card on which balances, amounts and account numbers stand. Its text takes the `walletCard…` colours. */
export function WalletCardSurface({ gradient = 'walletCard', style, children }: Props) {
  const { colors } = useAppTheme();
  const glow = { backgroundColor: colors.walletCardSurfaceLow };
  return (
    <Gradient colors={gradient} style={[styles.card, style]}>
      <View style={[styles.disc, styles.upper, glow]} />
      <View style={[styles.disc, styles.lower, glow]} />
      {children}
    </Gradient>
  );
}

/**
 * The discs stick out on purpose, the upper one 70 above and 50 to the right, and overflow
 * 'hidden' trims them to the card's rounded edge.
 */
const styles = StyleSheet.create({
  card: { borderRadius: WALLET_CARD_RADIUS, padding: space.lg, gap: space.md, overflow: 'hidden' },
  disc: { position: 'absolute', borderRadius: 999, pointerEvents: 'none' },
  upper: { width: 180, height: 180, top: -70, right: -50 },
  lower: { width: 120, height: 120, bottom: -60, left: -30 },
});
