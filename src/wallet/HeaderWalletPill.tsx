import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { selectWallets } from '@/core/money/walletSlice';
import { appFonts } from '@/kit/theme/appFonts';
import { useBreakpoint } from '@/kit/theme/useAppLayout';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';

import { AddWalletBottomSheet } from './AddWalletBottomSheet';
import { CurrencyIcon } from './CurrencyIcon';
import type { HeaderWallet } from './useHeaderWallet';
import { WalletPickerSheet } from './WalletPickerSheet';

/** The balance in both header bars. It opens the wallet, or the picker where there are several. */
export function HeaderWalletPill({ wallet }: { readonly wallet: HeaderWallet }) {
  const { currencyKey, currencySymbol, balance } = wallet;
  const { colors, gradients } = useAppTheme();
  const { isDesktop } = useBreakpoint();
  const hasSeveral = useAppSelector((state) => selectWallets(state).length > 1);
  const [isPicking, setPicking] = useState(false);
  const [isAdding, setAdding] = useState(false);

  const amount = `${currencySymbol}${balance}`;
  const action = hasSeveral ? '. Switch wallet' : isDesktop ? '' : '. Go to wallet';
  const goToWallet = () => {
    if (isDesktop) router.navigate('/user/wallet');
    else router.push('/user/wallet');
  };

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${isDesktop ? 'Wallet balance ' : ''}${amount}${action}`}
        onPress={() => (hasSeveral ? setPicking(true) : goToWallet())}
        style={({ pressed }) => [styles.area, pressed && styles.pressed]}
      >
        <LinearGradient
          colors={gradients.walletPill}
          start={{ x: 1, y: 0 }}
          end={{ x: 0.6, y: 1 }}
          style={[styles.pill, isDesktop && styles.desktopPill]}
        >
          <CurrencyIcon currencyKey={currencyKey} />
          {currencySymbol ? <Text style={[styles.symbol, { color: colors.onCta }]}>{currencySymbol}</Text> : null}
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.balance, isDesktop && styles.desktopBalance, { color: colors.onCta }]}
          >
            {balance}
          </Text>
          {hasSeveral ? (
            <View style={[styles.chevron, { backgroundColor: colors.walletCardChipStrong }]}>
              <Ionicons name="chevron-down" size={12} color={colors.onPrimary} />
            </View>
          ) : null}
        </LinearGradient>
      </Pressable>
      <WalletPickerSheet
        visible={isPicking}
        onRequestClose={() => setPicking(false)}
        onGoToWallet={goToWallet}
        onAddWallet={() => setAdding(true)}
      />
      <AddWalletBottomSheet visible={isAdding} onClose={() => setAdding(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  area: { height: 50, flexShrink: 1, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: 150,
    height: 33,
    paddingHorizontal: 8,
    borderRadius: 18,
  },
  desktopPill: { height: 36, paddingHorizontal: 14 },
  symbol: { fontFamily: appFonts.lexend.bold, fontSize: 13 },
  balance: { flexShrink: 1, fontFamily: appFonts.lexend.bold, fontSize: 12 },
  desktopBalance: { fontSize: 13 },
  chevron: { width: 18, height: 18, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
});
