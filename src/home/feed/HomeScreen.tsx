import { FlatList, ScrollView, StyleSheet, View } from 'react-native';

import { WEB_ORIGIN } from '@/core/settings/settings';
import { HomeSkeleton } from '@/home/sections/HomeSkeleton';
import { notePageScrollEnd, notePageScrollStart } from '@/home/sections/pageScroll';
import { AppText } from '@/kit/controls/AppText';
import { Screen } from '@/kit/controls/Screen';
import { Touchable } from '@/kit/controls/Touchable';
import { AppRefreshControl } from '@/kit/data/AppRefreshControl';
import { DrawTogether } from '@/kit/data/DrawTogether';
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
  const problem = <FeedError error={error} hasFeed={hasFeed} onRetry={retry} />;
  return (
    <Screen header={<TopHeaderBar />}>
      {error && !hasFeed ? (
        problem
      ) : (
        <>
          <DrawTogether skeleton={<HomeSkeleton />}>
            <Feed refreshing={refreshing} refresh={refresh} />
          </DrawTogether>
          {problem}
        </>
      )}
    </Screen>
  );
}

function Feed({ refreshing, refresh }: FeedProps) {
  const { isDesktop } = useBreakpoint();
  const arranged = useArrivingFeed();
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

function section(key: HomeSectionKey) {
  return <ScreenUI key={key} section={key} />;
}

type ErrorProps = { readonly error: string | null; readonly hasFeed: boolean; readonly onRetry: () => void };

/** Beneath an older feed, which must not move, or in the place of one that has never loaded. */
function FeedError({ error, hasFeed, onRetry }: ErrorProps) {
  if (!error) return null;
  return (
    <View style={styles.problem}>
      <ErrorBanner
        error={error}
        onRetry={onRetry}
        dismissible={hasFeed}
        fallbackMessage="Couldn't refresh — pull down or tap retry."
      />
      {BROWSER_MAY_HELP.test(error) ? (
        <Touchable role="link" onPress={() => openUrl(WEB_ORIGIN)}>
          <AppText variant="label" color="accent" center style={styles.link}>
            Use Brevanto in your browser for now
          </AppText>
        </Touchable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  notices: { gap: space.sm, paddingHorizontal: space.gutter },
  gutter: { paddingHorizontal: space.gutter },
  end: { paddingBottom: 40 },
  problem: { gap: space.xs, paddingHorizontal: space.gutter, paddingVertical: space.sm },
  link: { textDecorationLine: 'underline' },
});
