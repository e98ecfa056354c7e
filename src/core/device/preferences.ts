import { deleteItem, getItem, setItem } from '@/platform/secureStore';

/** Short texts that survive a restart. Nothing here ever fails towards its caller. */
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
    // It stays until the next try.
  }
}

/** The storage takes no other characters. */
function storageKey(key: string): string {
  return key.replace(/[^A-Za-z0-9_.-]/g, '.');
}
