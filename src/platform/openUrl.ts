import { Linking } from 'react-native';

/** Opens a URL outside the app; false when that failed. */
export async function openUrl(address: string): Promise<boolean> {
  try {
    await Linking.openURL(address);
    return true;
  } catch {
    return false;
  }
}
