/*
 * Shows the current wallet's symbol and balance as a gradient pill and decides what a press does.
 * With two or more wallets a press opens the picker sheet; otherwise it goes straight to the
 * wallet page. The pill owns the open state of both the picker and the sheet for adding a wallet,
 * and the picker reaches the second one through a callback. Width decides the wording, the type
 * size and the kind of navigation.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { selectWallets } from '@/core/money/walletSlice';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Touchable } from '@/kit/controls/Touchable';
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
  // The selector returns a boolean and not the list, so by itself it causes a new render only when
  // the count crosses between one and several, not when a balance changes.
  const hasSeveral = useAppSelector((state) => selectWallets(state).length > 1);
  const [isPicking, setPicking] = useState(false);
  const [isAdding, setAdding] = useState(false);

  // Used only for the accessible label. A null balance would be spelled out as "null" here, which
  // is why the label below tests for null first and drops this string.
  const amount = `${isDesktop ? 'Wallet balance ' : ''}${currencySymbol}${balance}`;
  // Tells a screen reader what the press will do: several wallets give ". Switch wallet", a single
  // one gives ". Go to wallet" on a narrow layout and nothing extra on desktop.
  const action = hasSeveral ? '. Switch wallet' : isDesktop ? '' : '. Go to wallet';
  // Shared by the pill itself, when there is one wallet, and by the picker's link, so both routes
  // to the wallet page behave alike.
  const goToWallet = () => {
    if (isDesktop) router.navigate('/user/wallet');
    else router.push('/user/wallet');
  };

  return (
    <>
      <Touchable
        label={balance === null ? 'Go to wallet' : amount + action}
        onPress={() => (hasSeveral ? setPicking(true) : goToWallet())}
        style={styles.area}
      >
        <LinearGradient
          colors={gradients.walletPill}
          start={{ x: 1, y: 0 }}
          end={{ x: 0.6, y: 1 }}
          style={[styles.pill, isDesktop && styles.desktopPill]}
        >
          <CurrencyIcon currencyKey={currencyKey} />
          {currencySymbol ? (
            <AppText weight="bold" size={13} color="onCta">
              {currencySymbol}
            </AppText>
          ) : null}
          <AppText
            numberOfLines={1}
            adjustsFontSizeToFit
            weight="bold"
            size={isDesktop ? 13 : 12}
            color="onCta"
            style={styles.balance}
          >
            {balance ?? '—'}
          </AppText>
          {hasSeveral ? (
            <View style={[styles.chevron, { backgroundColor: colors.walletCardChipStrong }]}>
              <Icon name="chevron-down" size={12} color={colors.onPrimary} />
            </View>
          ) : null}
        </LinearGradient>
      </Touchable>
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
  balance: { flexShrink: 1 },
  chevron: { width: 18, height: 18, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
});
