/*
 * Starts the loading of stored state and draws the frame around the screens. An effect on mount
 * secures a device id and then starts the loads without waiting for their results; until the store
 * counts as ready, a loader stands in for the screens. After that, the navigator mounts with its
 * route groups guarded by the sign-in flag. The alerts, banners and the tap shield sit beside that
 * switch, so they are mounted during loading as well.
 */
import { NavigationBar } from 'expo-navigation-bar';
import { ThemeProvider } from 'expo-router';
import { DefaultTheme } from 'expo-router/react-navigation';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { StyleSheet, useColorScheme } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaView } from 'react-native-safe-area-context';

import { fetchDBAppLoadingData } from '@/core/app/appLoadingSlice';
import { initDBAuthData } from '@/core/auth/authSlice';
import { ensureDeviceId } from '@/core/auth/deviceIdentity';
import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { hydrateDisplayPrefs } from '@/core/settings/displaySlice';
import { SocketProvider } from '@/core/socket/SocketProvider';
import { AlertSheetHost } from '@/kit/messages/AlertSheetHost';
import { AppAlertModal } from '@/kit/messages/AppAlertModal';
import { DoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { LoadingProvider } from '@/kit/messages/LoadingProvider';
import { SupportViewBanner } from '@/kit/messages/SupportViewBanner';
import { ChipGutterWallpaper } from '@/kit/theme/ChipGutterWallpaper';
import { darkTheme, resolveTheme } from '@/kit/theme/themes';
import { useAppLayout } from '@/kit/theme/useAppLayout';
import { CookieConsent } from '@/kit/web/CookieConsent';
import { UpdateBanner } from '@/notifications/updates/UpdateBanner';
import { whenIdle } from '@/platform/whenIdle';
import { useScoreSync } from '@/play/attempt/useScoreSync';
import { ROOM_COLOR } from '@/play/room/RoomBackdrop';
import { useIsGameOpen } from '@/play/room/useIsGameOpen';
import { SessionRestore } from '@/session/restore/SessionRestore';
import { AppStack } from '@/shell/frame/AppStack';
import { preloadLaterScreens } from '@/shell/later/laterScreen';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { bustStaleImageCacheOnce } from './bustStaleImageCacheOnce';
import { MaintenanceGate } from './MaintenanceGate';
import { PageLoader } from './PageLoader';
import { selectStoreReady } from './selectStoreReady';
import { SessionRoutes } from './SessionRoutes';

// Navigators are transparent, so the app frame's background shows unless a screen paints its own.
const navigationTheme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: 'transparent' } };

/** Loads the stored state, then renders the screens inside the app-wide providers and overlays. */
export function AppBase() {
  const dispatch = useAppDispatch();
  const storeReady = useAppSelector(selectStoreReady);
  // A player who signs in from an invite link skips the slides, so being signed in also ends onboarding.
  const isOnboarding = useAppSelector(({ appLoading, auth }) => !appLoading.completedOnboarding && !auth.isLoggedIn);
  const themeMode = useAppSelector((state) => state.display.themeMode);
  const scheme = useColorScheme();
  // Passes null for a scheme that is neither light nor dark, so resolveTheme has just three cases
  // to handle.
  const theme = resolveTheme(themeMode, scheme === 'light' || scheme === 'dark' ? scheme : null);
  const { isWide, hasGutter, shellWidth } = useAppLayout();
  // The game room is dark in both themes. The frame shows beside it, behind the camera's hole.
  const isInRoom = useIsGameOpen();
  // Onboarding takes the dark theme's colour in either mode. With a light theme, the frame is
  // therefore dark with light bar icons during the slides, and turns to the light background with
  // dark icons afterwards. An open game overrides both with the room's colour.
  const screenColor = isOnboarding ? darkTheme.colors.onboardingBackground : theme.colors.background;
  const frame = isInRoom ? ROOM_COLOR : screenColor;
  const barStyle = isInRoom || isOnboarding || theme.dark ? 'light' : 'dark';

  // The device id is awaited before the loads start. The calls after it run side by side, so their
  // results can reach the store in any order and none may rely on another having finished.
  useEffect(() => {
    async function boot() {
      await ensureDeviceId();
      void dispatch(fetchDBAppLoadingData());
      void dispatch(initDBAuthData());
      void dispatch(hydrateDisplayPrefs());
      void bustStaleImageCacheOnce();
    }
    void boot();
  }, [dispatch]);

  // The safe area leaves out the bottom edge, so a screen has to add that inset itself, as the
  // welcome slides do. Where there is a gutter, the column is transparent and lets the layers
  // behind it show; otherwise it paints the frame colour. The banners and the shield come after
  // the column because later siblings are drawn on top.
  return (
    <PaperProvider theme={theme}>
      <StatusBar style={barStyle} />
      <NavigationBar style={barStyle} />
      <AppAlertModal />
      <AlertSheetHost />
      <LoadingProvider />
      <GestureHandlerRootView style={[styles.root, { backgroundColor: frame }]}>
        <ChipGutterWallpaper columnWidth={shellWidth} />
        <SafeAreaView
          edges={['left', 'right', 'top']}
          style={[styles.column, !isWide && styles.capped, { backgroundColor: hasGutter ? 'transparent' : frame }]}
        >
          {storeReady ? <Screens /> : <PageLoader />}
        </SafeAreaView>
        <UpdateBanner />
        <CookieConsent />
        <DoubleTapShield />
      </GestureHandlerRootView>
    </PaperProvider>
  );
}

/**
 * Mounts only when the store is ready, which keeps the score sync, the session components and the
 * route guards from acting on the state before that.
 */
function Screens() {
  // Here also a session that ends during the splash leaves no player's records behind.
  useScoreSync();
  // Feeds two opposite guards, so just one of the public and protected groups can be open at a
  // time, and a change of the flag removes the other group's screens from the history. The index,
  // invite and join routes have no guard and open in either state.
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  // Downloaded behind the first screen, so that the others open at once, also after the network has gone.
  useEffect(() => whenIdle(preloadLaterScreens, { timeout: 1000 }), []);
  // The session components stand outside the maintenance gate, so they stay mounted whatever the
  // gate decides to show. They are inside the socket provider and the theme, like the navigator.
  return (
    <ThemeProvider value={navigationTheme}>
      <SocketProvider>
        <SessionRoutes />
        <SessionRestore />
        <MaintenanceGate>
          <SupportViewBanner />
          <AppStack screenOptions={{ contentStyle: styles.transparent, animation: 'fade' }}>
            <AppStack.Protected guard={!isLoggedIn}>
              <AppStack.Screen name="(public)" options={{ headerShown: false }} />
            </AppStack.Protected>
            <AppStack.Protected guard={isLoggedIn}>
              <AppStack.Screen name="(protected)" options={{ headerShown: false }} />
            </AppStack.Protected>
            <AppStack.Screen name="index" options={{ headerShown: false }} />
            <AppStack.Screen name="invite/index" options={{ headerShown: false }} />
            <AppStack.Screen name="invite/join/[code]" options={{ headerShown: false }} />
            <AppStack.Screen name="join/[code]" options={{ headerShown: false }} />
            <AppStack.Screen name="+not-found" />
          </AppStack>
        </MaintenanceGate>
      </SocketProvider>
    </ThemeProvider>
  );
}

/**
 * The root centres its children, which puts a capped column in the middle of a window wider than
 * the cap. Clipping keeps a screen that slides or overflows from being drawn outside that column.
 */
const styles = StyleSheet.create({
  root: { flex: 1, width: '100%', alignItems: 'center' },
  column: { flex: 1, width: '100%' },
  capped: { maxWidth: APP_MAX_SCREEN_WIDTH, overflow: 'hidden' },
  transparent: { backgroundColor: 'transparent' },
});
