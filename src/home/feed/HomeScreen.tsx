import { FlatList, ScrollView, StyleSheet, View } from 'react-native';

import { WEB_ORIGIN } from '@/core/settings/settings';
import { selectHomeError } from '@/home/homeSlice';
import { notePageScrollEnd, notePageScrollStart } from '@/home/sections/pageScroll';
import { AppText } from '@/kit/controls/AppText';
import { Screen } from '@/kit/controls/Screen';
import { Touchable } from '@/kit/controls/Touchable';
import { AppRefreshControl } from '@/kit/data/AppRefreshControl';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { useBreakpoint } from '@/kit/theme/useAppLayout';
import { InstallAppBanner } from '@/kit/web/InstallAppBanner';
import { WebPushPrompt } from '@/kit/web/WebPushPrompt';
import { openUrl } from '@/platform/openUrl';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';
import { useAppSelector } from '@/store/hooks';

import { DesktopColumns } from './DesktopColumns';
import { GhanaWalletPrompt } from './GhanaWalletPrompt';
import { HOME_SECTIONS, type HomeSectionKey, PRIMARY_SECTIONS, ScreenUI, SECONDARY_SECTIONS } from './homeSections';
import { HomeWalletTabs } from './HomeWalletTabs';
import { useHomeScreen } from './useHomeScreen';

/** Failures that the web app may not share: it has its own session and may take another route to the service. */
const BROWSER_MAY_HELP = /blocking Brevanto|session needs refreshing/i;

export function HomeScreen() {
  const { isDesktop } = useBreakpoint();
  const { refreshing, refresh, retry } = useHomeScreen();
  const refreshControl = <AppRefreshControl refreshing={refreshing} onRefresh={refresh} />;
  return (
    <Screen header={<TopHeaderBar />}>
      <View style={styles.notices}>
        <FeedError onRetry={retry} />
        <WebPushPrompt />
        <InstallAppBanner />
        <GhanaWalletPrompt />
        <HomeWalletTabs />
      </View>
      {isDesktop ? (
        <ScrollView refreshControl={refreshControl} contentContainerStyle={styles.end}>
          <DesktopColumns primary={PRIMARY_SECTIONS.map(section)} secondary={SECONDARY_SECTIONS.map(section)} />
        </ScrollView>
      ) : (
        <FlatList
          data={HOME_SECTIONS}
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
    </Screen>
  );
}

function section(key: HomeSectionKey) {
  return <ScreenUI key={key} section={key} />;
}

function FeedError({ onRetry }: { readonly onRetry: () => void }) {
  const error = useAppSelector(selectHomeError);
  return (
    <>
      <ErrorBanner error={error} onRetry={onRetry} fallbackMessage="Couldn't refresh — pull down or tap retry." />
      {error && BROWSER_MAY_HELP.test(error) ? (
        <Touchable role="link" onPress={() => openUrl(WEB_ORIGIN)}>
          <AppText variant="label" color="accent" center style={styles.link}>
            Use Brevanto in your browser for now
          </AppText>
        </Touchable>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  notices: { gap: space.sm, paddingHorizontal: space.gutter },
  gutter: { paddingHorizontal: space.gutter },
  end: { paddingBottom: 40 },
  link: { textDecorationLine: 'underline' },
});
