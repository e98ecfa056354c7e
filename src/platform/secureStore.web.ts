// A browser has no secure storage: plain storage, for development only.

export async function getItem(key: string): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setItem(key: string, text: string): Promise<void> {
  localStorage.setItem(key, text);
}

export async function deleteItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}
