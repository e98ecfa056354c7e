import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { get } from 'node:http';
import { createInterface } from 'node:readline';
import { finished } from 'node:stream/promises';
import { stripVTControlCharacters } from 'node:util';

import { ensureInstalled, freePort, root } from './setup.mjs';

/** `npm start`: the local service and the app, until Ctrl-C. */

/** Routine lines of the bundler and the service. All others are passed on: errors, the app's log, e-mailed codes. */
const ROUTINE = [
  /^\s*$/,
  /^The local service listens/,
  /^(Starting project at|Starting Metro|Using .* as the root directory|React Compiler enabled|Waiting on|Logs for your)/,
  /^(Web|Android) (Bundled|.*[░▓])/,
  /Running application "main"|"rootTag"|^(Development-level warnings|Performance optimizations):/,
  /Download the React DevTools|`useNativeDriver` is not supported/,
];

ensureInstalled();
const servicePort = await freePort(4100);
const appPort = await freePort(8081);
const service = `http://127.0.0.1:${servicePort}`;
const address = `http://localhost:${appPort}`;

const children = [];
let stopping = false;
// First of all, so that Ctrl-C or a failure during the build leaves no child running.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => stop(0));
process.on('exit', (code) => stop(code));

run('The local service', process.execPath, ['--import', 'tsx', 'service/main.ts'], { PORT: String(servicePort) });
await answer(`${service}/v1/feature-flags`);
run('The app', process.execPath, ['node_modules/expo/bin/cli', 'start', '--port', String(appPort)], {
  BREVANTO_API_ORIGIN: process.env.BREVANTO_API_ORIGIN ?? service,
  BREVANTO_WEB_ORIGIN: process.env.BREVANTO_WEB_ORIGIN ?? address,
  BREVANTO_SITE_ORIGIN: process.env.BREVANTO_SITE_ORIGIN ?? service,
  BREVANTO_COMMUNITY_URL: process.env.BREVANTO_COMMUNITY_URL ?? `${service}/community`,
  BREVANTO_CONTENT_HOST: process.env.BREVANTO_CONTENT_HOST ?? service,
  BREVANTO_GEOLOCATION_ORIGIN: process.env.BREVANTO_GEOLOCATION_ORIGIN ?? `${service}/geolocation`,
  BROWSER: 'none',
  // One script with every screen: otherwise each game is built only when it is first opened.
  EXPO_NO_METRO_LAZY: '1',
  // The versions in package.json are chosen to fit together.
  EXPO_NO_DEPENDENCY_VALIDATION: '1',
});
console.log('Building the app; the first time takes a minute or two…');
await answer(address);
await buildPage();

const { accounts } = await (await fetch(`${service}/__control/accounts`)).json();
console.log(`\nBrevanto is running: ${address}\n`);
for (const { email, password, pin } of accounts) console.log(`  ${email}   password ${password}   PIN ${pin}`);
console.log('\nCtrl-C stops the app and the service.\n');

/** Starts a child in its own process group, so that stopping it also stops its descendants. */
function run(name, command, args, environment) {
  const child = spawn(command, args, {
    cwd: root,
    env: { ...process.env, ...environment },
    // Without a terminal the bundler shows neither its keys nor its QR code.
    stdio: ['ignore', 'pipe', 'inherit'],
    detached: true,
  });
  createInterface(child.stdout).on('line', (line) => {
    if (!ROUTINE.some((pattern) => pattern.test(stripVTControlCharacters(line)))) console.log(line);
  });
  child.once('close', (code) => {
    if (stopping) return;
    console.error(`${name} has stopped${code ? ` with code ${code}` : ''}.`);
    stop(1);
  });
  children.push(child);
}

/** The bundler builds the page's script when it is first requested; until then a browser would show a blank page. */
async function buildPage() {
  const page = await (await fetch(address)).text();
  const script = new URL(/<script src="([^"]+)"/.exec(page)[1].replaceAll('&amp;', '&'), address);
  // Not `fetch`, which gives up after five minutes: a first build on a slow machine can take longer.
  const [response] = await once(get(script), 'response');
  await finished(response.resume());
  if (response.statusCode === 200) return;
  console.error('The app could not be built; the bundler says why above.');
  stop(1);
}

async function answer(url) {
  const until = Date.now() + 60_000;
  while (Date.now() < until) {
    if (
      await fetch(url).then(
        () => true,
        () => false,
      )
    )
      return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  console.error(`${url} did not answer within a minute.`);
  stop(1);
}

function stop(code) {
  if (stopping) return;
  stopping = true;
  for (const child of children) {
    try {
      process.kill(-child.pid, 'SIGTERM');
    } catch {
      // It has ended already.
    }
  }
  process.exit(code);
}
