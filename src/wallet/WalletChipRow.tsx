/*
 * Lists the wallets as a sideways scrolling row of tabs and switches the active wallet on a press.
 * Wallets, active currency and the switch itself come from useWalletSwitcher, so the row keeps no
 * selection of its own and shows a change once the hook reports it. A dashed chip for adding a
 * wallet follows the tabs, outside the tablist because it is not a tab.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { CURRENCY_SYMBOLS } from '@/core/money/currencies';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { formatHeaderBalance } from './useHeaderWallet';
import { canAddWallet, useWalletSwitcher } from './useWalletSwitcher';
import { walletFlag } from './walletFlags';

type Props = {
  /**
   * Leaving this out does two things: it removes the dashed chip, and it hides the whole row when
   * there is only one wallet.
   */
  readonly onAddWallet?: () => void;
  /** Told the currency of the pressed chip, also of the one that was active already. */
  readonly onSwitched?: (currency: string) => void;
};

/** One chip for each wallet; a press makes it the active one. */
export function WalletChipRow({ onAddWallet, onSwitched }: Props) {
  const { colors } = useAppTheme();
  const { wallets, activeCurrency, switchTo } = useWalletSwitcher();
  // A single wallet offers nothing to switch to, so its chip is worth showing only where a wallet
  // can be added beside it. The return has to stay below the hooks, which must run in the same
  // order on each render.
  if (wallets.length === 0 || (wallets.length === 1 && !onAddWallet)) return null;

  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.scroll}
      contentContainerStyle={styles.row}
    >
      <Row role="tablist" aria-label="Wallets">
        {wallets.map(({ currency, balance }) => {
          const selected = currency === activeCurrency;
          // Also read out in the label, so a screen reader hears the balance that the chip itself
          // doesn't show. A currency without a known symbol gives the bare number.
          const amount = `${CURRENCY_SYMBOLS[currency] ?? ''}${formatHeaderBalance(balance)}`;
          const fill = selected ? colors.primary : colors.cardSurface;
          const label = selected ? colors.onPrimary : colors.mutedText;
          return (
            <Touchable
              key={currency}
              role="tab"
              label={`${currency} wallet, ${amount}${selected ? ', selected' : ''}`}
              selected={selected}
              onPress={() => {
                // The switch is requested before the caller is told, so whatever onSwitched does
                // comes after it. Neither call is skipped when the chip is already active.
                switchTo(currency);
                onSwitched?.(currency);
              }}
              style={[
                styles.chip,
                { backgroundColor: fill, borderColor: selected ? colors.primary : colors.cardBorder },
              ]}
            >
              <AppText size={15}>{walletFlag(currency)}</AppText>
              <AppText weight={selected ? 'bold' : 'medium'} color={label}>
                {currency}
              </AppText>
            </Touchable>
          );
        })}
      </Row>
      {onAddWallet && canAddWallet(wallets) ? (
        <Touchable
          label="Add a wallet"
          onPress={onAddWallet}
          style={[styles.chip, styles.add, { borderColor: colors.primarySurfaceBorder }]}
        >
          <Icon name="add" size={16} color={colors.accent} />
          <AppText weight="medium" color="accent">
            Add
          </AppText>
        </Touchable>
      ) : null}
    </ScrollView>
  );
}

/**
 * The add chip takes the shape of the others and changes only the border, so both keep the minimum
 * height of 44.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0 },
  row: { gap: 8, alignItems: 'center' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
    borderWidth: 1,
  },
  add: { borderStyle: 'dashed' },
});
