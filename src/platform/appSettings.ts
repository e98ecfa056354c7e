import { Linking } from 'react-native';

/** Opens the app's own page in the phone's settings. Rejects where there is none, as in a browser. */
export async function openAppSettings(): Promise<void> {
  await Linking.openSettings();
}
