import { useNavigation, useRouter } from 'expo-router';
import { DrawerActions } from 'expo-router/react-navigation';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Picture } from '@/kit/controls/Picture';
import { Touchable } from '@/kit/controls/Touchable';
import { unreadText } from '@/kit/controls/UnreadPill';
import { useBreakpoint } from '@/kit/theme/useAppLayout';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { HeaderWalletPill } from '@/wallet/HeaderWalletPill';
import { useHeaderWallet } from '@/wallet/useHeaderWallet';
import messageIcon from '@assets/images/header/message-icon.png';
import menuIcon from '@assets/images/header/nav-menu-icon.png';
import notificationIcon from '@assets/images/header/notification-icon.png';

/** The header bar of the main screens. On a desktop it renders nothing, and `DesktopHeaderNav` takes its place. */
export function TopHeaderBar() {
  const { colors } = useAppTheme();
  const { isDesktop } = useBreakpoint();
  const router = useRouter();
  const navigation = useNavigation();
  // Called on a desktop too, because it keeps the wallet list loaded.
  const header = useHeaderWallet();
  if (isDesktop) return null;

  return (
    <View style={[styles.bar, { backgroundColor: colors.background }]}>
      <View style={styles.left}>
        <Touchable
          label="Menu"
          // The action bubbles up to the nearest drawer navigator.
          onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
          style={styles.button}
        >
          <Picture source={menuIcon} style={styles.menu} />
        </Touchable>
      </View>
      <HeaderWalletPill wallet={header} />
      <View style={styles.right}>
        <CountButton
          label="Messages"
          count={header.messagesUnread}
          icon={messageIcon}
          height={20}
          onPress={() => router.navigate('/user/messages')}
        />
        <CountButton
          label="Notifications"
          count={header.notificationsUnread}
          icon={notificationIcon}
          height={24}
          onPress={() => router.navigate('/user/notifications')}
        />
      </View>
    </View>
  );
}

function CountButton({
  label,
  count,
  icon,
  height,
  onPress,
}: {
  readonly label: string;
  readonly count: number;
  readonly icon: number;
  readonly height: number;
  readonly onPress: () => void;
}) {
  const { colors } = useAppTheme();
  return (
    <Touchable label={count > 0 ? `${label}, ${count} unread` : label} onPress={onPress} style={styles.button}>
      <View>
        <Picture source={icon} style={{ width: 24, height }} />
        {count > 0 ? (
          <View style={[styles.badge, { backgroundColor: colors.notificationCount }]}>
            <AppText family="inter" size={9} color="onPrimary">
              {unreadText(count)}
            </AppText>
          </View>
        ) : null}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    height: 50,
    paddingHorizontal: 8,
  },
  button: { height: 50, paddingHorizontal: 10, alignItems: 'center', justifyContent: 'center' },
  menu: { width: 25, height: 18 },
  // As wide as the right side, which centres the pill. This side shrinks first for a long balance.
  left: { flexGrow: 1, flexShrink: 100, flexBasis: 88, minWidth: 45, alignItems: 'flex-start' },
  right: { flexGrow: 1, flexBasis: 88, flexDirection: 'row', justifyContent: 'flex-end' },
  badge: {
    position: 'absolute',
    top: -8,
    right: -9,
    minWidth: 18,
    height: 18,
    // Widens the circle for "99+" alone.
    paddingHorizontal: 3,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
