import { Linking } from 'react-native';

/** Opens an address outside the app; false when the phone could not. */
export async function openUrl(address: string): Promise<boolean> {
  try {
    await Linking.openURL(address);
    return true;
  } catch {
    return false;
  }
}
