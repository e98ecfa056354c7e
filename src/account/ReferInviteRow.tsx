/*
 * Shows a one-line referral offer that opens the refer screen when pressed. The outer component
 * picks the line, from one currency's terms or from the player's offers, and decides whether there
 * is anything to draw. The inner one draws it and measures its own width to choose between a
 * side-by-side and a stacked layout.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { useMonetizationConfig } from '@/core/money/monetization';
import { referLine } from '@/core/money/referralTerms';
import { useReferOffers } from '@/core/money/useReferOffers';
import { AppText } from '@/kit/controls/AppText';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { useHold, useInPlace } from '@/kit/data/useHold';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  /** Shows only this currency's offer. Without it, the row shows the offers for the player's wallets. */
  readonly currency?: string | null;
  /** The currency whose offer is listed first when there are several. */
  readonly preferred?: string | null;
  /**
   * Applied after the row's own styles, so it can override them.
   */
  readonly style?: StyleProp<ViewStyle>;
};

type ViewProps = { readonly line: string; readonly onPress: () => void; readonly style?: StyleProp<ViewStyle> };

/** Below this width the "Invite" pill moves under the line. */
const NARROW_WIDTH = 380;

/** The invitation to refer a friend. Draws nothing while there is no offer. */
export function ReferInviteRow({ currency, preferred, style }: Props) {
  const { config, isAwaited } = useMonetizationConfig();
  // Runs even when `currency` is set, because a hook cannot be called conditionally; its line then
  // goes unused, and `preferred` has no effect.
  const offers = useReferOffers(preferred);
  useHold(isAwaited, 'optional');
  const line = currency ? referLine(config, currency) : offers.line;
  // The hook gets a plain yes or no, so the `line` check below is still needed to rule out a
  // missing text for the view.
  const isInPlace = useInPlace(Boolean(line));
  return isInPlace && line ? (
    <ReferInviteRowView line={line} style={style} onPress={() => router.push('/user/refer')} />
  ) : null;
}

function ReferInviteRowView({ line, onPress, style }: ViewProps) {
  const { colors, dark } = useAppTheme();
  // The wide layout is assumed until the first layout event. The width measured is the row's own,
  // not the window's: 379 stacks the pill under the line, 380 keeps them side by side.
  const [isNarrow, setNarrow] = useState(false);
  const surface = { backgroundColor: dark ? colors.cardSurface : colors.surface, borderColor: colors.cardBorder };
  return (
    <Touchable
      label={line}
      onPress={onPress}
      onLayout={({ nativeEvent }) => setNarrow(nativeEvent.layout.width < NARROW_WIDTH)}
      style={[styles.frame, surface, isNarrow ? styles.narrow : styles.wide, style]}
    >
      <Row gap={space.md} style={isNarrow ? styles.across : styles.fill}>
        <IconBadge icon="gift-outline" color="cta" size={34} round style={[styles.ring, { borderColor: colors.cta }]} />
        <AppText size={13} style={styles.fill}>
          {line}
        </AppText>
      </Row>
      <Pill label="Invite" variant="solid" color="cta" textColor="onCta" size={13} style={styles.pill} />
    </Touchable>
  );
}

/**
 * In the stacked layout `flex-end` puts the pill on the right, and `across` stretches the icon and
 * text back to the full width. In the wide layout `fill` gives them the space that the pill
 * leaves.
 */
const styles = StyleSheet.create({
  frame: { gap: 10, padding: space.md, borderRadius: radius.card, borderWidth: 1 },
  wide: { flexDirection: 'row', alignItems: 'center' },
  narrow: { alignItems: 'flex-end' },
  across: { alignSelf: 'stretch' },
  fill: { flex: 1 },
  ring: { borderWidth: 1.5 },
  pill: { paddingHorizontal: space.lg, paddingVertical: space.xs },
});
