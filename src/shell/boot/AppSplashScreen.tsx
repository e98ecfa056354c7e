import { useEffect } from 'react';

import { hideSplash, holdSplash } from '@/platform/splash';

holdSplash(200);

/** Hides the native splash screen as soon as the app has rendered. */
export function AppSplashScreen() {
  useEffect(hideSplash, []);
  return null;
}
