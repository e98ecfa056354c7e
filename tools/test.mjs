/*
 * Runs each check as a child Node process through `check`, which adds a pass or fail to the shared
 * `results`; the final count and exit code come from that array. The quick checks overlap the two
 * builds, and both groups must finish before the component tests start. A failed check does not
 * stop the run, though the journeys need both builds and a browser.
 */
import { spawn } from 'node:child_process';
import { availableParallelism } from 'node:os';

import { ensureInstalled, findChromium, root } from './setup.mjs';

/** `npm test`: every check. A failed one prints what it said; the others stay silent. */

ensureInstalled();
const chromium = findChromium({ install: true });

const node = process.execPath;
const bin = (name) => `node_modules/${name}`;
const expo = [bin('expo/bin/cli')];
const started = Date.now();
const results = [];

// The bundler and the component tests each fill the machine: one after the other is quicker than both at once.
const quick = Promise.all([
  check('types', [bin('typescript/bin/tsc'), '--noEmit']),
  check('lint', [bin('oxlint/bin/oxlint'), '--deny-warnings']),
  check('format', [bin('oxfmt/bin/oxfmt'), '--check']),
  check('React Compiler', ['tools/checkCompiler.mjs']),
  check('unused code', [bin('knip/bin/knip.js')]),
]);
const build = (platform, folder, ...flags) =>
  check(`${platform} build`, [...expo, 'export', '--platform', platform, '--output-dir', folder, ...flags]);
// Node can run the phone's script, but not the byte code that is made of it for a phone.
const builds = await Promise.all([
  build('web', '.build/app'),
  build('android', '.build/phone', '--no-bytecode', '--no-minify'),
]);
/**
 * `check` resolves to false on a non-zero exit instead of rejecting, so both builds have finished
 * here even if one failed.
 */
const isBuilt = builds.every(Boolean);
await quick;
/**
 * Not awaited yet, so it runs beside the component tests.
 */
const byteCode = check('byte code', ['tools/checkByteCode.mjs']);
// One core is left free, but there are at least two workers: 8 cores give 7, 1 core gives 2.
await check('unit and component tests', [
  bin('jest/bin/jest.js'),
  '--silent',
  `--maxWorkers=${Math.max(2, availableParallelism() - 1)}`,
]);
await byteCode;
await check('Android project', [...expo, 'prebuild', '--platform', 'android', '--clean', '--no-install']);
await check('what the Android project promises', ['tools/android/checkProject.mjs']);
if (isBuilt && chromium) {
  await check('journeys', [bin('@playwright/test/cli.js'), 'test'], { BREVANTO_CHROMIUM: chromium });
} else {
  console.error(
    `✗ journeys: ${isBuilt ? 'no Chromium found; BREVANTO_CHROMIUM names the browser to use' : 'there is no build to try'}.`,
  );
  // Journeys that could not run count as failed, so the exit code is 1.
  results.push(false);
}

const failed = results.filter((passed) => !passed).length;
console.log(`\nAll checks took ${seconds(started)} s.\n${results.length - failed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);

async function check(name, args, environment = {}) {
  const from = Date.now();
  const said = [];
  const child = spawn(node, args, {
    cwd: root,
    env: { ...process.env, CI: '1', FORCE_COLOR: '0', EXPO_NO_TELEMETRY: '1', ...environment },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (part) => said.push(part));
  // `close` comes after both output streams have ended, so `said` is complete. A child killed by a
  // signal gives null, which counts as failed.
  const code = await new Promise((resolve) => child.once('close', resolve));
  results.push(code === 0);
  console.log(`${code === 0 ? '✓' : '✗'} ${name} (${seconds(from)} s)`);
  if (code !== 0) console.log(Buffer.concat(said).toString());
  return code === 0;
}

function seconds(from) {
  return Math.round((Date.now() - from) / 1000);
}
