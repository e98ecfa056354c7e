import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, ScrollView, StyleSheet, Text } from 'react-native';

import { CURRENCY_SYMBOLS } from '@/core/money/currencies';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { formatHeaderBalance } from './useHeaderWallet';
import { canAddWallet, useWalletSwitcher } from './useWalletSwitcher';
import { walletFlag } from './walletFlags';

type Props = {
  readonly onAddWallet?: () => void;
  /** Told the currency of the pressed chip, also of the one that was active already. */
  readonly onSwitched?: (currency: string) => void;
};

/** One chip for each wallet; a press makes it the active one. */
export function WalletChipRow({ onAddWallet, onSwitched }: Props) {
  const { colors } = useAppTheme();
  const { wallets, activeCurrency, switchTo } = useWalletSwitcher();
  if (wallets.length === 0 || (wallets.length === 1 && !onAddWallet)) return null;

  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.scroll}
      contentContainerStyle={styles.row}
      accessibilityRole="tablist"
    >
      {wallets.map(({ currency, balance }) => {
        const selected = currency === activeCurrency;
        const amount = `${CURRENCY_SYMBOLS[currency] ?? ''}${formatHeaderBalance(balance)}`;
        const fill = selected ? colors.primary : colors.cardSurface;
        const label = selected ? colors.onPrimary : colors.mutedText;
        return (
          <Pressable
            key={currency}
            accessibilityRole="tab"
            accessibilityLabel={`${currency} wallet, ${amount}${selected ? ', selected' : ''}`}
            aria-selected={selected}
            onPress={() => {
              switchTo(currency);
              onSwitched?.(currency);
            }}
            style={({ pressed }) => [
              styles.chip,
              { backgroundColor: fill, borderColor: selected ? colors.primary : colors.cardBorder },
              pressed && styles.pressed,
            ]}
          >
            <Text style={styles.flag}>{walletFlag(currency)}</Text>
            <Text style={[styles.code, selected && styles.selectedCode, { color: label }]}>{currency}</Text>
          </Pressable>
        );
      })}
      {onAddWallet && canAddWallet(wallets) ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Add a wallet"
          onPress={onAddWallet}
          style={({ pressed }) => [
            styles.chip,
            styles.add,
            { borderColor: colors.primarySurfaceBorder },
            pressed && styles.pressed,
          ]}
        >
          <Ionicons name="add" size={16} color={colors.accent} />
          <Text style={[styles.code, { color: colors.accent }]}>Add</Text>
        </Pressable>
      ) : null}
    </ScrollView>
  );
}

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
  pressed: { opacity: 0.75 },
  flag: { fontSize: 15 },
  code: { fontFamily: appFonts.lexend.medium, fontSize: 14 },
  selectedCode: { fontFamily: appFonts.lexend.bold },
});
