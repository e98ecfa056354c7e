import { setStringAsync } from 'expo-clipboard';

/** Writes a text to the clipboard; false when it could not. */
export function copyText(text: string): Promise<boolean> {
  return setStringAsync(text).catch(() => false);
}
