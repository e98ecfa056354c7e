/*
 * Draws a right-aligned row with the wallet pill and round buttons for messages, notifications and
 * the profile. One wallet hook feeds both the pill and the two unread counts, and the store
 * supplies the avatar. The buttons share one component that chooses between picture and icon and
 * adds a badge when there is something unread.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import type { ComponentProps } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AvatarImage } from '@/account/AvatarImage';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { unreadText } from '@/kit/controls/UnreadPill';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';
import { HeaderWalletPill } from '@/wallet/HeaderWalletPill';
import { useHeaderWallet } from '@/wallet/useHeaderWallet';

import { hoverStyle } from './hoverStyle';
import { SEPARATOR_COLOR } from './separator';

/** The bar above the content of a wide window. */
export function DesktopHeaderNav() {
  const { colors } = useAppTheme();
  // Besides feeding the pill, the result carries the unread counts for the buttons below.
  const header = useHeaderWallet();
  // Empty without a user or an avatar, which makes the profile button fall back to its icon.
  const avatar = useAppSelector((state) => state.auth.user?.avatar ?? '');

  return (
    <View style={[styles.bar, { backgroundColor: colors.background }]}>
      <View style={styles.spacer} />
      <HeaderWalletPill wallet={header} />
      <IconButton
        icon="chatbubble-ellipses-outline"
        label="Messages"
        count={header.messagesUnread}
        onPress={() => router.navigate('/user/messages')}
      />
      <IconButton
        icon="notifications-outline"
        label="Notifications"
        count={header.notificationsUnread}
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

/**
 * `icon` is required even for a button with an avatar, because it is what shows while `avatarUri`
 * is empty or missing.
 */
type IconButtonProps = {
  readonly icon: ComponentProps<typeof Ionicons>['name'];
  readonly label: string;
  readonly count?: number;
  readonly avatarUri?: string;
  readonly onPress: () => void;
};

/**
 * The count defaults to 0, so the profile button, which passes none, gets neither a badge nor an
 * unread note in its label.
 */
function IconButton({ icon, label, count = 0, avatarUri, onPress }: IconButtonProps) {
  const { colors } = useAppTheme();
  // The touch area reaches 2 beyond the button on each side. With a gap of 6 in the bar,
  // neighbouring areas stay 2 apart and do not compete for a press.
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
        <Icon name={icon} size={22} color={colors.onBackground} />
      )}
      {count > 0 && (
        <View style={[styles.badge, { backgroundColor: colors.notificationCount }]}>
          <AppText family="inter" size={9} color="onPrimary">
            {unreadText(count)}
          </AppText>
        </View>
      )}
    </Pressable>
  );
}

/**
 * Radii are half the sizes, which gives circles: 20 for the button of 40, 13 for the avatar of 26
 * and 9 for the badge of 18. The badge is positioned absolutely so that its appearance does not
 * move the icon, and it has a minimum width so that longer counts can widen it into a pill.
 */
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
});
