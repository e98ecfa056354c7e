import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { setCompletedOnboarding } from '@/core/app/appLoadingSlice';
import { leaveFor } from '@/shell/links/leaveFor';
import { openSavedRoute } from '@/shell/links/openSavedRoute';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { OnboardingScreensInit } from './OnboardingScreensInit';
import { BOOT_BACKGROUND } from './PageLoader';

/** The start gate: redirects a signed-in player, and shows anyone else the welcome slides or the sign-in screen. */
export function AppAuth() {
  const store = useAppStore();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const isSignedIn = useAppSelector((state) => state.auth.isLoggedIn && state.auth.signedOut !== true);
  // Only a player who arrives signed in is redirected here. `SessionRoutes` handles later sign-ins.
  const [cameSignedIn] = useState(isSignedIn);

  useEffect(() => {
    if (isSignedIn && !store.getState().appLoading.completedOnboarding) store.dispatch(setCompletedOnboarding(true));
  }, [store, isSignedIn]);

  useEffect(() => {
    if (cameSignedIn) openSavedRoute(store, leaveFor);
  }, [store, cameSignedIn]);

  return (
    <View style={styles.page}>
      {!isLoggedIn && (
        <Animated.View entering={FadeIn} style={styles.fill}>
          <OnboardingScreensInit />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flex: 1, alignSelf: 'stretch', backgroundColor: BOOT_BACKGROUND },
});
