/*
 * Reads the generated files as text and tests each against the patterns in RULES. Nothing is built
 * or parsed, so a pattern depends on the wording and order of the source. The promises of the
 * failed rules are printed, and the exit code is then 1.
 */
import { readFileSync } from 'node:fs';

/**
 * Fails when the generated activity, its entry in the manifest or its theme lacks what the config plugins add. That can
 * happen after an update of the template.
 */

const MAIN = 'android/app/src/main';
/**
 * The namespace is also the source folder: com.example.app leads to
 * java/com/example/app/MainActivity.kt.
 */
const namespace = /namespace '([^']+)'/.exec(readFileSync('android/app/build.gradle', 'utf8'))[1];
const activity = readFileSync(`${MAIN}/java/${namespace.replaceAll('.', '/')}/MainActivity.kt`, 'utf8');
const manifest = readFileSync(`${MAIN}/AndroidManifest.xml`, 'utf8');
/**
 * Only the AppTheme block is kept, so the same item in another style can't satisfy a rule.
 */
const theme = /<style name="AppTheme"[^]*?<\/style>/.exec(readFileSync(`${MAIN}/res/values/styles.xml`, 'utf8'))[0];

/**
 * Each rule holds a text, a pattern it must match, and a promise that completes the error sentence
 * below.
 */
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
  [theme, /"android:enforceNavigationBarContrast"[^>]*>false</, 'the navigation bar shows what the app draws beneath'],
  [theme, /"android:windowLightNavigationBar"[^>]*>false</, 'the buttons are white on the splash screen'],
];

const broken = RULES.filter(([file, rule]) => !rule.test(file));
for (const [, , promise] of broken)
  console.error(`The generated Android project no longer sees to it that ${promise}.`);
process.exit(broken.length ? 1 : 0);
