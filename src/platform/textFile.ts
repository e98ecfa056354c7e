import { File, Paths } from 'expo-file-system';

/** A small text of the app's own, kept over restarts; null when there is none. */
export async function readTextFile(name: string): Promise<string | null> {
  const file = new File(Paths.document, name);
  return file.exists ? file.text() : null;
}

export async function writeTextFile(name: string, text: string): Promise<void> {
  const file = new File(Paths.document, name);
  if (!file.exists) file.create();
  file.write(text);
}
