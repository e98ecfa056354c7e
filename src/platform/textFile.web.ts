/** A browser has no app files, so localStorage stands in. */
export async function readTextFile(name: string): Promise<string | null> {
  return localStorage.getItem(name);
}

export async function writeTextFile(name: string, text: string): Promise<void> {
  localStorage.setItem(name, text);
}
