import * as SplashScreen from 'expo-splash-screen';

/** Keeps the phone's own splash up until the app takes it down; call it before the first render. */
export function holdSplash(fadeMs: number): void {
  SplashScreen.preventAutoHideAsync().catch(() => {});
  SplashScreen.setOptions({ fade: true, duration: fadeMs });
}

export function hideSplash(): void {
  SplashScreen.hideAsync().catch(() => {});
}
