import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, openSync, readFileSync } from 'node:fs';
import { get } from 'node:http';
import { join } from 'node:path';
import { finished } from 'node:stream/promises';

import { ensureInstalled, freePort, root } from './setup.mjs';

/** `npm start`: the local service and the app, until Ctrl-C. */

/** What the bundler and the app log. In the terminal, e-mailed codes would get lost among it. */
const APP_LOG = join('.build', 'app.log');

ensureInstalled();
const servicePort = await freePort(4100);
const appPort = await freePort(8081);
const service = `http://127.0.0.1:${servicePort}`;
const address = `http://localhost:${appPort}`;

mkdirSync(join(root, '.build'), { recursive: true });
const appLog = openSync(join(root, APP_LOG), 'w');

const children = [];
let stopping = false;
// First of all, so that Ctrl-C or a failure during the build leaves no child running.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => stop(0));
process.on('exit', (code) => stop(code));

run('The local service', 'inherit', ['--import', 'tsx', 'service/main.ts'], { PORT: String(servicePort) });
await answer(`${service}/v1/feature-flags`);
run('The app', appLog, ['node_modules/expo/bin/cli', 'start', '--port', String(appPort)], {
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
console.log('Building the app. The first time takes one to two minutes, later a few seconds…');
await answer(address);
await buildPage();

const { accounts } = await (await fetch(`${service}/__control/accounts`)).json();
console.log(`\nBrevanto is running: ${address}\n`);
for (const { email, password, pin } of accounts) console.log(`  ${email}   password ${password}   PIN ${pin}`);
console.log(`\nE-mailed codes appear below, the app's log in ${APP_LOG}. Ctrl-C stops everything.\n`);

/** Starts a child in its own process group, so that stopping it also stops its descendants. */
function run(name, output, args, environment) {
  const child = spawn(process.execPath, args, {
    cwd: root,
    env: { ...process.env, ...environment },
    stdio: ['ignore', output, output],
    detached: true,
  });
  child.once('close', (code) => {
    if (stopping) return;
    if (output === appLog) showAppLog();
    console.error(`${name} has stopped${code ? ` with code ${code}` : ''}.`);
    stop(1);
  });
  children.push(child);
}

function showAppLog() {
  console.error(readFileSync(join(root, APP_LOG), 'utf8').trim().split('\n').slice(-40).join('\n'));
}

/** The bundler builds the page's script when it is first requested; until then a browser would show a blank page. */
async function buildPage() {
  const page = await (await fetch(address)).text();
  const script = new URL(/<script src="([^"]+)"/.exec(page)[1].replaceAll('&amp;', '&'), address);
  // Not `fetch`, which gives up after five minutes: a first build on a slow machine can take longer.
  const [response] = await once(get(script), 'response');
  await finished(response.resume());
  if (response.statusCode === 200) return;
  showAppLog();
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
