/** A browser has no files of the app's own: plain storage. */
export async function readTextFile(name: string): Promise<string | null> {
  return localStorage.getItem(name);
}

export async function writeTextFile(name: string, text: string): Promise<void> {
  localStorage.setItem(name, text);
}
