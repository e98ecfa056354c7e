import * as SecureStore from 'expo-secure-store';

/** Reads from the phone's encrypted storage. Keys may hold only letters, digits, ".", "-" and "_". */
export function getItem(key: string): Promise<string | null> {
  return SecureStore.getItemAsync(key);
}

export function setItem(key: string, text: string): Promise<void> {
  return SecureStore.setItemAsync(key, text);
}

export function deleteItem(key: string): Promise<void> {
  return SecureStore.deleteItemAsync(key);
}
