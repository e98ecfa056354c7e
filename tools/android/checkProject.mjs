import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { unzipSync } from 'fflate';

/**
 * Fails when the generated Android project would build an app that lacks something on some phones: what the config plugins
 * add, a permission, or the native code for their processor. That can happen after an update of the template or a library.
 */

const MAIN = 'android/app/src/main';
const namespace = /namespace '([^']+)'/.exec(readFileSync('android/app/build.gradle', 'utf8'))[1];
const activity = readFileSync(`${MAIN}/java/${namespace.replaceAll('.', '/')}/MainActivity.kt`, 'utf8');
const manifest = readFileSync(`${MAIN}/AndroidManifest.xml`, 'utf8');
const debugManifest = readFileSync('android/app/src/debug/AndroidManifest.xml', 'utf8');
const autolinking = ['node_modules/expo/bin/autolinking', 'resolve', '--platform', 'android', '--json'];
const linked = execFileSync(process.execPath, autolinking, { encoding: 'utf8' });
const theme = /<style name="AppTheme"[^]*?<\/style>/.exec(readFileSync(`${MAIN}/res/values/styles.xml`, 'utf8'))[0];

const RULES = [
  [
    activity,
    /savedInstanceState != null[^]+setIntent\([^]+super\.onCreate\(/,
    'a restored activity drops its old link',
  ],
  [activity, /addBeforeDestroyListener \{[^}]+setIntent\(/, 'the restart into an update drops it too'],
  [activity, /fun onNewIntent\([^}]+setIntent\(intent\)/, 'a link that brings a killed app back is followed'],
  [activity, /fun onNewIntent\([^}]+Listener\(\)\.onNewIntent\(intent\)/, 'a push that brings it back is followed too'],
  [manifest, /".MainActivity"[^>]*resizeableActivity="false"/, 'no game shares the screen with another app'],
  [manifest, /".MainActivity"[^>]*configChanges="[^"]*\|navigation\b/, 'a game pad that connects ends no run'],
  [manifest, /<application[^>]*usesCleartextTraffic="false"/, 'a release speaks no plain http'],
  [debugManifest, /<application[^>]*usesCleartextTraffic="true"/, 'a debug build reaches the local service'],
  [manifest, /<application[^>]*supportsRtl="false"/, 'no board is mirrored'],
  [linked, /"com.brevanto.errors.UncaughtErrorsPackage"/, 'an uncaught error ends the app'],
  [theme, /"android:enforceNavigationBarContrast"[^>]*>false</, 'the navigation bar shows what the app draws beneath'],
  [theme, /"android:windowLightNavigationBar"[^>]*>false</, 'the buttons are white on the splash screen'],
];

/** The last Android API level on which the app's calls ask for each permission. Android refuses an undeclared one silently. */
const ASKED_UNTIL = {
  CAMERA: Infinity,
  POST_NOTIFICATIONS: Infinity,
  // The photo picker needs both up to Android 12, and the camera the second up to Android 9.
  READ_EXTERNAL_STORAGE: 32,
  WRITE_EXTERNAL_STORAGE: 32,
};

const faults = [
  ...RULES.filter(([file, rule]) => !rule.test(file)).map(
    ([, , promise]) => `It no longer sees to it that ${promise}.`,
  ),
  ...missingPermissions(),
  ...missingArchitectures(),
];
for (const fault of faults) console.error(fault);
process.exit(faults.length ? 1 : 0);

function missingPermissions() {
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8'));
  const libraries = Object.keys(dependencies)
    .map((name) => `node_modules/${name}/android/src/main/AndroidManifest.xml`)
    .filter(existsSync)
    .map((file) => readFileSync(file, 'utf8'));
  const own = permissionsIn(manifest);
  // The build merges the manifests, and the app's own may remove what a library declares.
  const declared = [...own, ...libraries.flatMap(permissionsIn)].filter(
    ({ name }) => !own.some((entry) => entry.name === name && entry.isRemoved),
  );
  return Object.entries(ASKED_UNTIL).flatMap(([name, level]) => {
    const entries = declared.filter((entry) => entry.name === `android.permission.${name}`);
    if (entries.length > 0 && Math.min(...entries.map((entry) => entry.lastLevel)) >= level) return [];
    const where = level === Infinity ? 'every Android' : `Android up to API level ${level}`;
    return [`${name} is asked for on ${where}, and the manifest doesn't declare it there.`];
  });
}

function permissionsIn(source) {
  const tags = source.match(/<uses-permission\b[^>]*>/g) ?? [];
  return tags.map((tag) => ({
    name: /android:name="([^"]+)"/.exec(tag)?.[1],
    lastLevel: Number(/android:maxSdkVersion="(\d+)"/.exec(tag)?.[1] ?? Infinity),
    isRemoved: tag.includes('tools:node="remove"'),
  }));
}

/** Some libraries come compiled, for the architectures that their makers chose. The others are compiled with the app. */
function missingArchitectures() {
  const asked = /^reactNativeArchitectures=(.+)$/m
    .exec(readFileSync('android/gradle.properties', 'utf8'))[1]
    .split(',');
  const { modules, configuration } = JSON.parse(linked);
  const compiledHere = new RegExp(`^(${configuration?.buildFromSource?.join('|')})$`);
  return modules
    .flatMap(({ projects }) => projects)
    .filter(({ name, publication }) => publication && !compiledHere.test(name))
    .flatMap(({ name, sourceDir, publication: { repository, groupId, artifactId, version } }) => {
      const archive = `${groupId.replaceAll('.', '/')}/${artifactId}/${version}/${artifactId}-${version}.aar`;
      const files = filesIn(join(sourceDir, '..', repository, archive));
      const has = new Set(files.flatMap((file) => /^jni\/([^/]+)\/./.exec(file)?.[1] ?? []));
      const missing = asked.filter((architecture) => has.size > 0 && !has.has(architecture));
      if (missing.length === 0) return [];
      return [`${name} comes compiled, but not for ${missing.join(', ')}. "buildFromSource" in package.json helps.`];
    });
}

function filesIn(archive) {
  const names = [];
  const filter = ({ name }) => {
    names.push(name);
    return false;
  };
  unzipSync(readFileSync(archive), { filter });
  return names;
}
