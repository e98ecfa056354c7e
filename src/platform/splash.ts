import * as SplashScreen from 'expo-splash-screen';

/** Keeps the native splash screen up until `hideSplash`. Call it before the first render. */
export function holdSplash(fadeMs: number): void {
  SplashScreen.preventAutoHideAsync().catch(() => {});
  SplashScreen.setOptions({ fade: true, duration: fadeMs });
}

export function hideSplash(): void {
  SplashScreen.hideAsync().catch(() => {});
}
