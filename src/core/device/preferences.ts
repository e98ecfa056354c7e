import { deleteItem, getItem, setItem } from '@/platform/secureStore';

/** Reads a preference: a short text that survives a restart. No function in this file ever rejects. */
export async function getPreference(key: string): Promise<string | null> {
  try {
    return await getItem(storageKey(key));
  } catch {
    return null;
  }
}

/** False when the text could not be stored. */
export async function setPreference(key: string, text: string): Promise<boolean> {
  try {
    await setItem(storageKey(key), text);
    return true;
  } catch {
    return false;
  }
}

export async function removePreference(key: string): Promise<void> {
  try {
    await deleteItem(storageKey(key));
  } catch {
    // The preference stays stored until the next removal succeeds.
  }
}

/** Replaces the characters that secure storage does not allow in a key. */
function storageKey(key: string): string {
  return key.replace(/[^A-Za-z0-9_.-]/g, '.');
}
