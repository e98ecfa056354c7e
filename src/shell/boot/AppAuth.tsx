import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { setCompletedOnboarding } from '@/core/app/appLoadingSlice';
import { clearPostLoginRedirect } from '@/core/auth/authSlice';
import { resolvePostLoginTarget } from '@/session/postLoginRoute';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { OnboardingScreensInit } from './OnboardingScreensInit';
import { BOOT_BACKGROUND } from './PageLoader';

/** Sends on whoever comes here signed in; everyone else stays and meets the slides or the sign-in screen. */
export function AppAuth() {
  const store = useAppStore();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const isSignedIn = useAppSelector((state) => state.auth.isLoggedIn && state.auth.signedOut !== true);
  // A later sign-in, here or on a screen above, is the session routes' to send on.
  const [cameSignedIn] = useState(isSignedIn);

  useEffect(() => {
    if (isSignedIn && !store.getState().appLoading.completedOnboarding) store.dispatch(setCompletedOnboarding(true));
  }, [store, isSignedIn]);

  useEffect(() => {
    if (!cameSignedIn) return;
    // Read here, not selected: using the remembered route up must not send the player on a second time.
    const { auth } = store.getState();
    if (auth.postLoginRedirect) store.dispatch(clearPostLoginRedirect());
    router.replace(resolvePostLoginTarget(auth.postLoginRedirect));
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
