/*
 * Lays out a fixed-width rail with the brand on top, scrolling sections in the middle and the
 * account entry and logout at the foot. Feature and offer flags go into `railSections`, which
 * returns the sections to draw. Each item works out from the current path whether it is selected,
 * and a press leads to the community link, a tab or a route.
 */
import { router, usePathname } from 'expo-router';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { openCommunity } from '@/core/links/communityLink';
import { useReferOffers } from '@/core/money/useReferOffers';
import { selectActiveWalletCurrency } from '@/core/money/walletSlice';
import { useFeatureFlags } from '@/core/settings/featureFlags';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Touchable } from '@/kit/controls/Touchable';
import { UnreadPill } from '@/kit/controls/UnreadPill';
import { BrandLogo } from '@/kit/theme/BrandLogo';
import { RAIL_WIDTH } from '@/kit/theme/layoutMetrics';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { selectMessagesUnread } from '@/messaging/selectConversations';
import { AppAuthLogout } from '@/session/AppAuthLogout';
import { useAppSelector } from '@/store/hooks';

import { hoverStyle } from './hoverStyle';
import { ACCOUNT_ITEM, isSelected, PAYOUT_ACCOUNTS, railSections, TAB_ROOTS, type RailItemRecord } from './railItems';
import { SEPARATOR_COLOR } from './separator';
import { openBarTab } from './tabBarPress';

/** The rail beside the content of a wide window. */
export function DesktopSidebar() {
  const { colors } = useAppTheme();
  const { moneyOutLocked } = useFeatureFlags();
  const { open: referOffersOpen } = useReferOffers();
  // The keys are the values that an item's `badge` may take. A new kind of badge needs its count
  // added here.
  const counts = {
    messages: useAppSelector(selectMessagesUnread),
    notifications: useAppSelector((state) => state.notifications.unreadCount),
  };

  // The account entry and logout sit outside the scroll view, so they stay in view however long
  // the sections grow. A section without a heading gets the key "main", which is unique only while
  // there is just one such section.
  return (
    <View
      role="navigation"
      accessibilityLabel="Main navigation"
      style={[styles.rail, { backgroundColor: colors.background }]}
    >
      <Touchable role="link" label="Brevanto home" onPress={() => router.navigate('/user/home')} style={styles.brand}>
        <BrandLogo width={48} />
        <AppText weight="bold" size={20}>
          Brevanto
        </AppText>
      </Touchable>
      <ScrollView bounces={false} showsVerticalScrollIndicator={false} style={styles.scroll}>
        {railSections({ moneyOutLocked, referOffersOpen }).map(({ heading, items }, index) => (
          <View key={heading ?? 'main'} style={index > 0 && styles.section}>
            {heading && (
              <AppText weight="medium" size={11} muted style={styles.heading}>
                {heading}
              </AppText>
            )}
            {items.map((item) => (
              <RailItem key={item.href} item={item} count={item.badge && counts[item.badge]} />
            ))}
          </View>
        ))}
      </ScrollView>
      <View style={styles.footer}>
        <RailItem item={ACCOUNT_ITEM} />
        <AppAuthLogout />
      </View>
    </View>
  );
}

/**
 * `count` is undefined for items without a badge, as the account entry in the footer shows.
 */
type RailItemProps = { readonly item: RailItemRecord; readonly count?: number };

function RailItem({ item, count }: RailItemProps) {
  const { colors } = useAppTheme();
  // The path hook lives in the item, so every item follows navigation by itself and the rail
  // passes no selection down.
  const selected = isSelected(usePathname(), item);
  const walletCurrency = useAppSelector(selectActiveWalletCurrency);

  // The order of the cases matters. The community item's `href` is not a path and must be caught
  // before anything navigates to it. Payout accounts come next because they need the wallet's
  // currency as a parameter; with no active currency the item falls through to the last case and
  // opens without one.
  const open = () => {
    // Undefined for an item that is not the root of a tab; such an item goes straight to the
    // router.
    const tab = TAB_ROOTS[item.href];
    if (item.href === 'community') void openCommunity();
    else if (item.href === PAYOUT_ACCOUNTS && walletCurrency) {
      // Passed as an object so that the router encodes the currency into the address, for example
      // as `currency=GHS`.
      router.navigate({ pathname: PAYOUT_ACCOUNTS, params: { currency: walletCurrency } });
    } else if (!tab || !openBarTab(tab)) router.navigate(item.href);
  };

  // The marker is drawn for unselected items too, only without a colour, so that icon and label
  // keep their place when the selection changes. The selected state is given twice, as
  // accessibility state and as `aria-current`, the web's way to mark the current page.
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityState={{ selected }}
      aria-current={selected ? 'page' : undefined}
      onPress={open}
      style={hoverStyle(
        [styles.item, selected && { backgroundColor: colors.drawerMenuBackground }],
        colors.drawerMenuBackground,
      )}
    >
      <View style={[styles.marker, selected && { backgroundColor: colors.primary }]} />
      <Icon
        name={selected ? item.iconActive : item.icon}
        size={20}
        color={selected ? colors.onBackground : colors.mutedText}
      />
      <AppText numberOfLines={1} weight={selected ? 'bold' : 'medium'} muted={!selected} style={styles.label}>
        {item.label}
      </AppText>
      <UnreadPill count={count} />
    </Pressable>
  );
}

/**
 * The brand's minimum height of 68 equals the height of the desktop header bar, so the two line
 * up; change them together.
 */
const styles = StyleSheet.create({
  rail: { width: RAIL_WIDTH, flexShrink: 0, borderRightWidth: 1, borderRightColor: SEPARATOR_COLOR },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 68, paddingHorizontal: 20 },
  scroll: { flex: 1, paddingHorizontal: 12 },
  section: { marginTop: 14 },
  heading: { marginBottom: 4, marginLeft: 14, letterSpacing: 1, textTransform: 'uppercase', opacity: 0.75 },
  item: { height: 40, flexDirection: 'row', alignItems: 'center', gap: 10, paddingRight: 12, borderRadius: 10 },
  marker: { width: 3, height: 20, borderRadius: 2 },
  label: { flex: 1 },
  footer: {
    paddingHorizontal: 12,
    paddingTop: 8,
    paddingBottom: 16,
    borderTopWidth: 1,
    borderTopColor: SEPARATOR_COLOR,
  },
});
