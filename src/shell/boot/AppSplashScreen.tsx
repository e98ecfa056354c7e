import { useEffect } from 'react';

import { hideSplash, holdSplash } from '@/platform/splash';

holdSplash(200);

/** Takes the phone's splash down as soon as the app has something of its own to show. */
export function AppSplashScreen() {
  useEffect(hideSplash, []);
  return null;
}
