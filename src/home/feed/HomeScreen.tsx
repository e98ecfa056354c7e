/*
 * Puts the Home screen together: a full-page failure when there is no feed, otherwise the notices
 * and the sections, with a banner below when there is an error. `useHomeScreen` supplies the
 * loading state and the actions, and `ScreenUI` draws each section from its key, so mainly order
 * and frame are settled here. The narrow layout's list reports its scrolling to `pageScroll`,
 * which the featured carousel asks before it moves on.
 */
import { FlatList, ScrollView, StyleSheet, View } from 'react-native';

import { WEB_ORIGIN } from '@/core/settings/settings';
import { HomeSkeleton } from '@/home/sections/HomeSkeleton';
import { notePageScrollEnd, notePageScrollStart } from '@/home/sections/pageScroll';
import { AppText } from '@/kit/controls/AppText';
import { Screen } from '@/kit/controls/Screen';
import { Touchable } from '@/kit/controls/Touchable';
import { AppRefreshControl } from '@/kit/data/AppRefreshControl';
import { DrawTogether } from '@/kit/data/DrawTogether';
import { EmptyState } from '@/kit/data/EmptyState';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { useBreakpoint } from '@/kit/theme/useAppLayout';
import { InstallAppBanner } from '@/kit/web/InstallAppBanner';
import { WebPushPrompt } from '@/kit/web/WebPushPrompt';
import { openUrl } from '@/platform/openUrl';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

import { DesktopColumns } from './DesktopColumns';
import { GhanaWalletPrompt } from './GhanaWalletPrompt';
import { HOME_SECTIONS, type HomeSectionKey, PRIMARY_SECTIONS, ScreenUI, SECONDARY_SECTIONS } from './homeSections';
import { HomeWalletTabs } from './HomeWalletTabs';
import { useArrivingFeed } from './useArrivingFeed';
import { useHomeScreen } from './useHomeScreen';

type FeedProps = Pick<ReturnType<typeof useHomeScreen>, 'refreshing' | 'refresh'>;

/** Failures that the web app may not share: it has its own session and may take another route to the service. */
const BROWSER_MAY_HELP = /blocking Brevanto|session needs refreshing/i;

export function HomeScreen() {
  const { refreshing, refresh, retry, error, hasFeed } = useHomeScreen();
  // An error takes over the page only while there is nothing to show. Once a feed exists it stays
  // in view, and the error goes into the banner beneath it.
  if (error && !hasFeed) {
    return (
      <Screen header={<TopHeaderBar />} contentStyle={styles.failed}>
        <View role="alert">
          <EmptyState
            icon="cloud-offline-outline"
            title="Couldn't load Home"
            text={error}
            actions={[{ label: 'Retry', icon: 'refresh', onPress: retry }]}
          />
        </View>
        <BrowserLink error={error} />
      </Screen>
    );
  }
  return (
    <Screen header={<TopHeaderBar />}>
      <DrawTogether skeleton={<HomeSkeleton />}>
        <Feed refreshing={refreshing} refresh={refresh} />
      </DrawTogether>
      {error ? (
        <View style={styles.problem}>
          <ErrorBanner error={error} onRetry={retry} fallbackMessage="Couldn't refresh — pull down or tap retry." />
          <BrowserLink error={error} />
        </View>
      ) : null}
    </Screen>
  );
}

/**
 * The notices stand outside the scrolling part, so they stay in place while the sections move. In
 * the list, drag and momentum are both noted: a flick ends its drag before the list comes to rest,
 * and without the momentum events the page would count as still too early.
 */
function Feed({ refreshing, refresh }: FeedProps) {
  const { isDesktop } = useBreakpoint();
  // `arranged` returns the given keys in the order that suits this visit, such as an unfinished
  // game first. On a desktop only the primary column goes through it; the secondary one keeps its
  // fixed order.
  const arranged = useArrivingFeed();
  // One element serves both layouts, as only one of the two scrolling containers is mounted at a
  // time.
  const refreshControl = <AppRefreshControl refreshing={refreshing} onRefresh={refresh} />;
  return (
    <>
      <View style={styles.notices}>
        <WebPushPrompt />
        <InstallAppBanner />
        <GhanaWalletPrompt />
        <HomeWalletTabs />
      </View>
      {isDesktop ? (
        <ScrollView refreshControl={refreshControl} contentContainerStyle={styles.end}>
          <DesktopColumns
            primary={arranged(PRIMARY_SECTIONS).map(section)}
            secondary={SECONDARY_SECTIONS.map(section)}
          />
        </ScrollView>
      ) : (
        <FlatList
          data={arranged(HOME_SECTIONS)}
          keyExtractor={(key) => key}
          renderItem={({ item }) => section(item)}
          refreshControl={refreshControl}
          showsVerticalScrollIndicator={false}
          initialNumToRender={4}
          maxToRenderPerBatch={2}
          windowSize={21}
          removeClippedSubviews={false}
          onScrollBeginDrag={notePageScrollStart}
          onScrollEndDrag={notePageScrollEnd}
          onMomentumScrollBegin={notePageScrollStart}
          onMomentumScrollEnd={notePageScrollEnd}
          contentContainerStyle={[styles.gutter, styles.end]}
        />
      )}
    </>
  );
}

/**
 * The key is needed on a desktop, where the sections come from a plain `map`; the list takes its
 * keys from `keyExtractor`.
 */
function section(key: HomeSectionKey) {
  return <ScreenUI key={key} section={key} />;
}

function BrowserLink({ error }: { readonly error: string }) {
  // The test runs on the message that the player sees, so rewording such a message elsewhere can
  // make the link disappear. "Your session needs refreshing" brings it up, "No connection"
  // doesn't.
  if (!BROWSER_MAY_HELP.test(error)) return null;
  return (
    <Touchable role="link" onPress={() => openUrl(WEB_ORIGIN)}>
      <AppText variant="label" color="accent" center style={styles.link}>
        Use Brevanto in your browser for now
      </AppText>
    </Touchable>
  );
}

/**
 * `gutter` goes to the list and not to the desktop's ScrollView, because `DesktopColumns` has its
 * own side padding of 28. The notices need theirs as they lie outside both.
 */
const styles = StyleSheet.create({
  notices: { gap: space.sm, paddingHorizontal: space.gutter },
  gutter: { paddingHorizontal: space.gutter },
  end: { paddingBottom: 40 },
  failed: { justifyContent: 'center', paddingBottom: 60 },
  problem: { gap: space.xs, paddingHorizontal: space.gutter, paddingVertical: space.sm },
  link: { textDecorationLine: 'underline' },
});
