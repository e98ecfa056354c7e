import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import { useState, type ComponentProps } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { AvatarImage } from '@/account/AvatarImage';
import { selectWallets } from '@/core/money/walletSlice';
import { appFonts } from '@/core/text/appFonts';
import { unreadText } from '@/shell/kit/UnreadPill';
import { useAppTheme } from '@/shell/kit/useAppTheme';
import { useAppSelector } from '@/store/hooks';
import { AddWalletBottomSheet } from '@/wallet/AddWalletBottomSheet';
import { CurrencyIcon } from '@/wallet/CurrencyIcon';
import { useHeaderWallet } from '@/wallet/useHeaderWallet';
import { WalletPickerSheet } from '@/wallet/WalletPickerSheet';

import { hoverStyle } from './hoverStyle';
import { SEPARATOR_COLOR } from './separator';

/** The bar above the content of a wide window. */
export function DesktopHeaderNav() {
  const { colors, gradients } = useAppTheme();
  const { currencyKey, currencySymbol, balance, messagesUnread, notificationsUnread } = useHeaderWallet();
  const hasSeveralWallets = useAppSelector((state) => selectWallets(state).length > 1);
  const avatar = useAppSelector((state) => state.auth.user?.avatar ?? '');
  const [isPicking, setPicking] = useState(false);
  const [isAdding, setAdding] = useState(false);
  const goToWallet = () => router.navigate('/user/wallet');

  return (
    <View style={[styles.bar, { backgroundColor: colors.background }]}>
      <View style={styles.spacer} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`Wallet balance ${currencySymbol}${balance}${hasSeveralWallets ? '. Switch wallet' : ''}`}
        onPress={() => (hasSeveralWallets ? setPicking(true) : goToWallet())}
        style={({ pressed }) => ({ opacity: pressed ? 0.85 : 1 })}
      >
        <LinearGradient colors={gradients.walletPill} start={{ x: 1, y: 0 }} end={{ x: 0.6, y: 1 }} style={styles.wallet}>
          <CurrencyIcon currencyKey={currencyKey} />
          <Text style={[styles.amount, { color: colors.onCta }]}>{currencySymbol}</Text>
          <Text style={[styles.amount, { color: colors.onCta }]}>{balance}</Text>
          {hasSeveralWallets && <Ionicons name="chevron-down" size={14} color={colors.onCta} style={styles.chevron} />}
        </LinearGradient>
      </Pressable>
      <WalletPickerSheet
        visible={isPicking}
        onRequestClose={() => setPicking(false)}
        onGoToWallet={goToWallet}
        onAddWallet={() => setAdding(true)}
      />
      <AddWalletBottomSheet visible={isAdding} onClose={() => setAdding(false)} />
      <IconButton
        icon="chatbubble-ellipses-outline"
        label="Messages"
        count={messagesUnread}
        onPress={() => router.navigate('/user/messages')}
      />
      <IconButton
        icon="notifications-outline"
        label="Notifications"
        count={notificationsUnread}
        onPress={() => router.navigate('/user/notifications')}
      />
      <IconButton
        icon="person-circle-outline"
        label="Profile"
        avatarUri={avatar}
        onPress={() => router.navigate('/user/account/edit')}
      />
    </View>
  );
}

type IconButtonProps = {
  readonly icon: ComponentProps<typeof Ionicons>['name'];
  readonly label: string;
  readonly count?: number;
  readonly avatarUri?: string;
  readonly onPress: () => void;
};

function IconButton({ icon, label, count = 0, avatarUri, onPress }: IconButtonProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={count > 0 ? `${label}, ${count} unread` : label}
      hitSlop={2}
      onPress={onPress}
      style={hoverStyle(styles.round, colors.drawerMenuBackground)}
    >
      {avatarUri ? (
        <AvatarImage uri={avatarUri} size={26} style={styles.avatar} />
      ) : (
        <Ionicons name={icon} size={22} color={colors.onBackground} />
      )}
      {count > 0 && (
        <View style={[styles.badge, { backgroundColor: colors.notificationCount }]}>
          <Text style={[styles.badgeText, { color: colors.onPrimary }]}>{unreadText(count)}</Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 68,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 28,
    borderBottomWidth: 1,
    borderBottomColor: SEPARATOR_COLOR,
  },
  spacer: { flex: 1 },
  wallet: {
    height: 36,
    minWidth: 150,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 14,
    borderRadius: 18,
  },
  amount: { fontFamily: appFonts.lexend.bold, fontSize: 13 },
  chevron: { opacity: 0.85 },
  round: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  avatar: { borderRadius: 13, overflow: 'hidden' },
  badge: {
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 4,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
  badgeText: { fontFamily: appFonts.inter.regular, fontSize: 9 },
});
