/*
 * Builds the drawer's menu, in which a press first closes the drawer and then, one tick later,
 * runs the entry's action. Entries for the main tabs try the tab bar first and fall back to a
 * route, while the others go to a route or open the community link. The drawer's own state decides
 * whether presses count, and the store supplies the unread numbers.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { router } from 'expo-router';
import {
  DrawerContentScrollView,
  getDrawerStatusFromState,
  type DrawerContentComponentProps,
} from 'expo-router/drawer';
import type { ComponentProps, ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { openCommunity } from '@/core/links/communityLink';
import { useReferOffers } from '@/core/money/useReferOffers';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { UnreadPill } from '@/kit/controls/UnreadPill';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { selectMessagesUnread } from '@/messaging/selectConversations';
import { offScreenStyle } from '@/platform/offScreenStyle';
import { AppAuthLogout } from '@/session/AppAuthLogout';
import { useAppSelector } from '@/store/hooks';

import { hoverStyle } from './hoverStyle';
import { openBarTab } from './tabBarPress';

/** The menu of the signed-in area. */
export function CustomDrawerContent(props: DrawerContentComponentProps) {
  const color = useAppTheme().colors.onBackground;
  const messages = useAppSelector(selectMessagesUnread);
  const notifications = useAppSelector((state) => state.notifications.unreadCount);
  // Both referral entries depend on this one flag and so appear and vanish together.
  const { open: offersOpen } = useReferOffers();
  // Read from the navigator's state on each render, so it turns true once the close has been
  // recorded there, and later presses are then ignored.
  const isClosed = getDrawerStatusFromState(props.state) === 'closed';
  useDoubleTapShield(!isClosed);

  // A plain function that returns an element, not a component: a component defined in here would
  // be a new type on each render and would remount its entries.
  const entry = (label: string, icon: ReactNode, action: () => void, count?: number) => (
    <MenuEntry
      label={label}
      icon={icon}
      count={count}
      onPress={() => {
        // Ignore the second press of a double tap, which lands while the drawer is closing.
        if (isClosed) return;
        // Closing comes before the action, which may replace the screen or leave the app for the
        // community link.
        props.navigation.closeDrawer();
        // Navigate on the next tick: a browser needs separate history entries for the drawer and the screen.
        setTimeout(action, 0);
      }}
    />
  );
  const ion = (name: ComponentProps<typeof Ionicons>['name']) => <Icon name={name} size={24} color={color} />;
  // Named after the icon set, not after the community entry, whose icon comes from `ion`. The
  // icons are hidden from screen readers because the entry has a label of its own.
  const community = (name: ComponentProps<typeof MaterialCommunityIcons>['name']) => (
    <MaterialCommunityIcons aria-hidden name={name} size={24} color={color} />
  );
  const material = (name: ComponentProps<typeof MaterialIcons>['name']) => (
    <MaterialIcons aria-hidden name={name} size={24} color={color} />
  );

  // The order of the calls is the order on screen. An action is passed as a function and must not
  // run here, which is why `toTab` returns one instead of navigating itself.
  return (
    <DrawerContentScrollView {...props} style={offScreenStyle(isClosed)} contentContainerStyle={styles.content}>
      {entry('Home', community('home-outline'), toTab('home', '/user/home'))}
      {entry('Play', ion('grid-outline'), toTab('games', '/user/games'))}
      {entry('Wallet', ion('wallet-outline'), toTab('wallet', '/user/wallet'))}
      {offersOpen && entry('Refer & Earn', community('gift-outline'), () => router.push('/user/refer'))}
      {offersOpen && entry('Referral leaderboard', ion('podium-outline'), () => router.push('/user/refer-leaderboard'))}
      {entry('Messages', ion('chatbubbles-outline'), () => router.push('/user/messages'), messages)}
      {entry('Notifications', ion('notifications-outline'), () => router.push('/user/notifications'), notifications)}
      {entry('Game History', community('history'), () => router.navigate('/user/games/history'))}
      {entry('How to Play', community('directions'), () => router.push('/user/games/how-to-play'))}
      {entry('Brevanto Community', ion('people-outline'), () => void openCommunity())}
      {entry('Live Chat', community('chat-outline'), () => router.push('/user/support/live-chat'))}
      {entry('Help Center', material('help-center'), () => router.push('/user/faqs'))}
      {entry('Support Tickets', material('question-answer'), () => router.push('/user/support/tickets'))}
      {entry('Account Settings', ion('settings-outline'), toTab('account', '/user/account'))}
      <AppAuthLogout />
    </DrawerContentScrollView>
  );
}

type EntryProps = {
  readonly label: string;
  readonly icon: ReactNode;
  /**
   * Left out for entries that have nothing to count.
   */
  readonly count?: number;
  readonly onPress: () => void;
};

/**
 * Zero and a missing count are treated alike in the spoken label: "Messages" for 0, "Messages, 3
 * unread" for 3. The label has to include the number because it replaces the texts inside the
 * button for a screen reader.
 */
function MenuEntry({ label, icon, count, onPress }: EntryProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={count ? `${label}, ${count} unread` : label}
      onPress={onPress}
      style={hoverStyle(styles.entry, colors.primarySurface)}
    >
      {icon}
      <AppText numberOfLines={1} weight="medium" style={styles.label}>
        {label}
      </AppText>
      <UnreadPill count={count} />
    </Pressable>
  );
}

/** Opens a tab at its first screen, or navigates to its path when the tab navigator is not mounted. */
function toTab(tab: string, path: string) {
  // The tab bar is looked up at the time of the press and not of the render, since the tab
  // navigator may have been mounted or unmounted in between.
  return () => {
    if (!openBarTab(tab)) router.navigate(path);
  };
}

const styles = StyleSheet.create({
  // No safe-area padding: the app frame already clears the status bar.
  content: { minHeight: '100%', paddingTop: 12 },
  entry: { minHeight: 48, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 14, borderRadius: 12 },
  label: { flexShrink: 1, marginLeft: 14 },
});
