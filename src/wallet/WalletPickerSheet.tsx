import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { CURRENCY_SYMBOLS } from '@/core/money/currencies';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { formatHeaderBalance } from './useHeaderWallet';
import { canAddWallet, useWalletSwitcher } from './useWalletSwitcher';
import { walletFlag } from './walletFlags';

type Props = {
  readonly visible: boolean;
  readonly onRequestClose: () => void;
  readonly onGoToWallet?: () => void;
  readonly onAddWallet?: () => void;
};

export function WalletPickerSheet({ visible, onRequestClose, onGoToWallet, onAddWallet }: Props) {
  const { colors } = useAppTheme();
  const { wallets, activeCurrency, switchTo } = useWalletSwitcher();

  function leaveTo(action: () => void) {
    onRequestClose();
    action();
  }

  return (
    <SheetScaffold visible={visible} onRequestClose={onRequestClose} title="Switch wallet" maxWidth={560}>
      <View style={styles.list} accessibilityRole="radiogroup">
        {wallets.map(({ currency, wallet_type, balance }) => {
          const active = currency === activeCurrency;
          return (
            <Pressable
              key={currency}
              accessibilityRole="radio"
              aria-checked={active}
              onPress={() => {
                switchTo(currency);
                onRequestClose();
              }}
              style={({ pressed }) => [
                styles.row,
                {
                  backgroundColor: active ? colors.primarySurface : 'transparent',
                  borderColor: active ? colors.primarySurfaceBorder : 'transparent',
                },
                pressed && styles.pressed,
              ]}
            >
              <Text style={styles.flag}>{walletFlag(currency)}</Text>
              <View style={styles.names}>
                <Text style={[styles.code, { color: colors.onBackground }]}>{currency}</Text>
                <Text style={[styles.type, { color: colors.mutedText }]}>
                  {wallet_type === 'LOCAL' ? 'Local wallet' : 'Global wallet'}
                </Text>
              </View>
              <Text numberOfLines={1} style={[styles.amount, { color: colors.onBackground }]}>
                {`${CURRENCY_SYMBOLS[currency] ?? ''}${formatHeaderBalance(balance)}`}
              </Text>
              <Ionicons
                name={active ? 'radio-button-on' : 'radio-button-off'}
                size={20}
                color={active ? colors.accent : colors.mutedText}
              />
            </Pressable>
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

function SheetLink({
  icon,
  label,
  onPress,
}: {
  readonly icon: ComponentProps<typeof Ionicons>['name'];
  readonly label: string;
  readonly onPress: () => void;
}) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, styles.link, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={22} color={colors.onBackground} />
      <Text style={[styles.code, { color: colors.onBackground }]}>{label}</Text>
    </Pressable>
  );
}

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
  pressed: { opacity: 0.7 },
  flag: { fontSize: 24 },
  names: { flex: 1 },
  code: { fontFamily: appFonts.lexend.semiBold, fontSize: 15 },
  type: { fontFamily: appFonts.lexend.regular, fontSize: 12 },
  amount: { flexShrink: 1, fontFamily: appFonts.lexend.semiBold, fontSize: 15 },
  divider: { height: 1, marginVertical: 10 },
});
