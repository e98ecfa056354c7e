import { requireOptionalNativeModule } from 'expo';
import type * as IntentLauncher from 'expo-intent-launcher';

/** An older APK may run a newer over-the-air bundle without having this native module. */
export function hasIntentLauncher(): boolean {
  return typeof requireOptionalNativeModule('ExpoIntentLauncher')?.startActivity === 'function';
}

/** Opens a screen of Android or of another app, and resolves when that has closed. */
export async function startActivity(action: string, params: IntentLauncher.IntentLauncherParams): Promise<void> {
  // Loaded late: importing the package throws where its native module is missing.
  const { startActivityAsync } = require('expo-intent-launcher') as typeof IntentLauncher;
  await startActivityAsync(action, params);
}
