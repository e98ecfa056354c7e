import { router } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { clearPostLoginRedirect } from '@/core/auth/authSlice';
import { setCompletedOnboarding } from '@/core/settings/appLoadingSlice';
import { resolvePostLoginTarget } from '@/session/postLoginRoute';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { OnboardingScreensInit } from './OnboardingScreensInit';
import { BOOT_BACKGROUND } from './PageLoader';

/** Sends a signed-in player on; everyone else stays and meets the slides or the sign-in screen. */
export function AppAuth() {
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const signedOut = useAppSelector((state) => state.auth.signedOut === true);
  const completedOnboarding = useAppSelector((state) => state.appLoading.completedOnboarding);
  const postLoginRedirect = useAppSelector((state) => state.auth.postLoginRedirect);

  useEffect(() => {
    if (!isLoggedIn || signedOut) return;
    if (!completedOnboarding) dispatch(setCompletedOnboarding(true));
    const target = resolvePostLoginTarget(postLoginRedirect);
    if (postLoginRedirect) dispatch(clearPostLoginRedirect());
    router.replace(target);
  }, [dispatch, isLoggedIn, signedOut, completedOnboarding, postLoginRedirect]);

  return <View style={styles.page}>{!isLoggedIn && <OnboardingScreensInit />}</View>;
}

const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch', backgroundColor: BOOT_BACKGROUND },
});
