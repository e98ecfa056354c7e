/*
 * Chooses what the start route shows. A loader stands in while the store isn't ready, but for four
 * seconds at most; after that the splash or the start gate renders with whatever state the store
 * holds.
 */
import { useEffect, useState } from 'react';

import { PageMeta } from '@/kit/web/PageMeta';
import { useAppSelector } from '@/store/hooks';

import { AppAuth } from './AppAuth';
import { OnboardingSplashScreen } from './OnboardingSplashScreen';
import { PageLoader } from './PageLoader';
import { selectStoreReady } from './selectStoreReady';

const LONGEST_WAIT_MS = 4000;

/** The start route: a spinner while the store loads, the splash once per launch, then the start gate. */
export function AppRootScreen() {
  const storeReady = useAppSelector(selectStoreReady);
  const showSplash = useAppSelector((state) => state.appLoading.showOnboardingSplashScreen);
  const [waitOver, setWaitOver] = useState(false);

  // Runs on even if the store is ready sooner; waitOver then turns true without changing the
  // choice below. The clean-up stops the timer when the route unmounts.
  useEffect(() => {
    const timer = setTimeout(() => setWaitOver(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <>
      <PageMeta
        title="Brevanto — skill tournaments, best run wins"
        description="Join short skill-based tournaments. Everyone in a group plays the identical board, so the best run wins. Free practice always available."
        canonicalPath="/"
      />
      {!storeReady && !waitOver ? <PageLoader /> : showSplash ? <OnboardingSplashScreen /> : <AppAuth />}
    </>
  );
}
