/*
 * Draws a typed amount in large type on the wallet card, with a label line above it and the
 * caller's extra lines below. It keeps no state of its own: the typed text goes through
 * displayTypedAmount, and that one result feeds the visible figure, the accessible label and the
 * choice of type size. A low window reduces type size, padding and line height together.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { CURRENCY_FLAGS, getCurrencySymbol } from '@/core/money/currencies';
import { displayTypedAmount } from '@/core/money/typedAmount';
import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useIsLowWindow } from '@/kit/theme/useIsLowWindow';

import { WalletCardSurface } from './WalletCardSurface';

type Props = {
  readonly label: string;
  readonly currency: string;
  readonly amountText: string;
  /** Stands opposite the label. */
  readonly aside?: string;
  /** Lines under the amount. */
  readonly children?: ReactNode;
};

/** What the amount keypad has typed so far. */
export function AmountCard({ label, currency, amountText, aside, children }: Props) {
  const symbol = getCurrencySymbol(currency);
  // The formatted string is the one measured further down, so the length test counts the
  // characters on display and not the keys pressed.
  const amount = displayTypedAmount(amountText);
  const isLow = useIsLowWindow();
  // The second size of each pair is for amounts of more than 11 characters: 12 characters are
  // drawn at 26 in a normal window and at 20 in a low one, while 11 still get 36 or 28. What is
  // too wide even then is shrunk by adjustsFontSizeToFit.
  const [size, longSize] = isLow ? [28, 20] : [36, 26];
  return (
    <WalletCardSurface style={[styles.card, isLow && styles.low]}>
      <Row justify={aside ? 'space-between' : 'center'} style={styles.top}>
        <AppText variant="label" color="walletCardTextSecondary">
          {label}
        </AppText>
        {aside ? (
          <AppText variant="label" color="walletCardTextSecondary" tabular>
            {aside}
          </AppText>
        ) : null}
      </Row>
      <Row
        accessible
        role="status"
        aria-label={`${label}: ${symbol}${amount}`}
        style={[styles.line, isLow && styles.lowLine]}
      >
        <AppText weight="semiBold" size={20} color="walletCardLabelStrong">
          {`${CURRENCY_FLAGS[currency] ?? ''} ${symbol}`}
        </AppText>
        <AppText
          variant="display"
          size={amount.length > 11 ? longSize : size}
          color="walletCardText"
          tabular
          numberOfLines={1}
          adjustsFontSizeToFit
          style={styles.amount}
        >
          {amount}
        </AppText>
      </Row>
      {children}
    </WalletCardSurface>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: space.xs },
  low: { paddingVertical: space.sm, gap: 0 },
  top: { alignSelf: 'stretch' },
  line: { maxWidth: '100%', minHeight: 46 },
  lowLine: { minHeight: 36 },
  amount: { flexShrink: 1 },
});
