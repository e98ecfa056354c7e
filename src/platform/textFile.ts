import { File, Paths } from 'expo-file-system';

/** Reads a small file from the app's document folder; null when it does not exist. */
export async function readTextFile(name: string): Promise<string | null> {
  const file = new File(Paths.document, name);
  return file.exists ? file.text() : null;
}

export async function writeTextFile(name: string, text: string): Promise<void> {
  const file = new File(Paths.document, name);
  if (!file.exists) file.create();
  file.write(text);
}
