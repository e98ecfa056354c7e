import { loadAsync } from 'expo-font';

/** The faces are files of the Android package (app.config.ts), so the loader finds them registered and copies nothing. */
export function loadFaces(names: readonly string[]): Promise<void> {
  return loadAsync(Object.fromEntries(names.map((name) => [name, `asset:///fonts/${name}.ttf`])));
}

/** For faces that no first screen needs. A phone reads a font's file when a text first uses it. */
export const registerFaces = loadFaces;
