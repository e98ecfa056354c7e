/*
 * Shows the wallets in a bottom sheet as a radio list, with optional links below for adding a
 * wallet and for opening the wallet page. The parent owns the visibility: the sheet only asks to
 * be closed, and it does so after a wallet is chosen and before a link's action runs. The active
 * wallet comes from useWalletSwitcher, the same hook that WalletChipRow uses.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { CURRENCY_SYMBOLS } from '@/core/money/currencies';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { RadioMark } from '@/kit/controls/RadioMark';
import { Touchable } from '@/kit/controls/Touchable';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { formatHeaderBalance } from './useHeaderWallet';
import { canAddWallet, useWalletSwitcher } from './useWalletSwitcher';
import { walletFlag } from './walletFlags';

type Props = {
  readonly visible: boolean;
  readonly onRequestClose: () => void;
  /**
   * Without this callback the link to the wallet page isn't drawn.
   */
  readonly onGoToWallet?: () => void;
  /**
   * Not sufficient by itself: the link also needs canAddWallet to agree for the present list of
   * wallets.
   */
  readonly onAddWallet?: () => void;
};

export function WalletPickerSheet({ visible, onRequestClose, onGoToWallet, onAddWallet }: Props) {
  const { colors } = useAppTheme();
  const { wallets, activeCurrency, switchTo } = useWalletSwitcher();

  // Asks for the close first, because the action may open another sheet or leave the page. In
  // HeaderWalletPill, adding a wallet sets the state of a second sheet, and this one would
  // otherwise stay open along with it.
  function leaveTo(action: () => void) {
    onRequestClose();
    action();
  }

  return (
    <SheetScaffold visible={visible} onRequestClose={onRequestClose} title="Switch wallet" maxWidth={560}>
      <View style={styles.list} accessibilityRole="radiogroup">
        {wallets.map(({ currency, wallet_type, balance }) => {
          // Drives the checked state, the row's colours and the radio mark together, so they can't
          // disagree.
          const active = currency === activeCurrency;
          return (
            <Touchable
              key={currency}
              role="radio"
              aria-checked={active}
              onPress={() => {
                // Choosing the wallet that is already active takes the same path, so a press on
                // any row closes the sheet.
                switchTo(currency);
                onRequestClose();
              }}
              style={[
                styles.row,
                {
                  backgroundColor: active ? colors.primarySurface : 'transparent',
                  borderColor: active ? colors.primarySurfaceBorder : 'transparent',
                },
              ]}
            >
              <Text style={styles.flag}>{walletFlag(currency)}</Text>
              <View style={styles.names}>
                <AppText variant="strong">{currency}</AppText>
                <AppText variant="caption" muted>
                  {wallet_type === 'LOCAL' ? 'Local wallet' : 'Global wallet'}
                </AppText>
              </View>
              <AppText numberOfLines={1} variant="strong" style={styles.amount}>
                {`${CURRENCY_SYMBOLS[currency] ?? ''}${formatHeaderBalance(balance)}`}
              </AppText>
              <RadioMark selected={active} />
            </Touchable>
          );
        })}
      </View>
      <View style={[styles.divider, { backgroundColor: colors.cardDivider }]} />
      {onAddWallet && canAddWallet(wallets) ? (
        <SheetLink icon="add-circle-outline" label="Add a wallet" onPress={() => leaveTo(onAddWallet)} />
      ) : null}
      {onGoToWallet ? (
        <SheetLink icon="wallet-outline" label="Go to Wallet" onPress={() => leaveTo(onGoToWallet)} />
      ) : null}
    </SheetScaffold>
  );
}

/**
 * A plain action row under the list. It borrows the layout of the wallet rows but has no radio
 * role, since it selects nothing.
 */
function SheetLink({
  icon,
  label,
  onPress,
}: {
  /**
   * Typed from the Ionicons component itself, so a misspelt icon name fails at compile time.
   */
  readonly icon: ComponentProps<typeof Ionicons>['name'];
  readonly label: string;
  readonly onPress: () => void;
}) {
  const { colors } = useAppTheme();
  return (
    <Touchable onPress={onPress} style={[styles.row, styles.link]}>
      <Icon name={icon} size={22} color={colors.onBackground} />
      <AppText variant="strong">{label}</AppText>
    </Touchable>
  );
}

/**
 * Each row carries a border of width 1 even when it is transparent, so a row doesn't change size
 * when it becomes active. The link style comes after the row style in SheetLink and lowers the
 * minimum height from 60 to 48.
 */
const styles = StyleSheet.create({
  list: { gap: 6 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  link: { minHeight: 48 },
  flag: { fontSize: 24 },
  names: { flex: 1 },
  amount: { flexShrink: 1 },
  divider: { height: 1, marginVertical: 10 },
});
