import * as SecureStore from 'expo-secure-store';

/** Texts in the phone's encrypted storage. Keys hold letters, digits, ".", "-" and "_" alone. */
export function getItem(key: string): Promise<string | null> {
  return SecureStore.getItemAsync(key);
}

export function setItem(key: string, text: string): Promise<void> {
  return SecureStore.setItemAsync(key, text);
}

export function deleteItem(key: string): Promise<void> {
  return SecureStore.deleteItemAsync(key);
}
