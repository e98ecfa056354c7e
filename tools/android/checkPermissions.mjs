import { existsSync, readFileSync } from 'node:fs';

/**
 * Fails when the generated Android project doesn't declare a permission that the app asks the player for.
 * Android refuses an undeclared one without showing a dialog.
 */

/** The last Android API level on which the app's calls ask for each permission. */
const ASKED_UNTIL = {
  CAMERA: Infinity,
  POST_NOTIFICATIONS: Infinity,
  // The photo picker needs both up to Android 12, and the camera the second up to Android 9.
  READ_EXTERNAL_STORAGE: 32,
  WRITE_EXTERNAL_STORAGE: 32,
};

const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8'));
const libraries = Object.keys(dependencies)
  .map((name) => `node_modules/${name}/android/src/main/AndroidManifest.xml`)
  .filter(existsSync);
const own = permissionsIn('android/app/src/main/AndroidManifest.xml');
// The build merges the manifests, and the app's own may remove what a library declares.
const declared = [...own, ...libraries.flatMap(permissionsIn)].filter(
  ({ name }) => !own.some((entry) => entry.name === name && entry.isRemoved),
);

const missing = Object.entries(ASKED_UNTIL).filter(([name, level]) => {
  const entries = declared.filter((entry) => entry.name === `android.permission.${name}`);
  return entries.length === 0 || Math.min(...entries.map((entry) => entry.lastLevel)) < level;
});
for (const [name, level] of missing) {
  const where = level === Infinity ? 'every Android' : `Android up to API level ${level}`;
  console.error(`${name} is asked for on ${where}, and the manifest doesn't declare it there.`);
}
process.exit(missing.length ? 1 : 0);

function permissionsIn(file) {
  const tags = readFileSync(file, 'utf8').match(/<uses-permission\b[^>]*>/g) ?? [];
  return tags.map((tag) => ({
    name: /android:name="([^"]+)"/.exec(tag)?.[1],
    lastLevel: Number(/android:maxSdkVersion="(\d+)"/.exec(tag)?.[1] ?? Infinity),
    isRemoved: tag.includes('tools:node="remove"'),
  }));
}
