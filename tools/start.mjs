import { spawn } from 'node:child_process';

import { ensureInstalled, freePort, root } from './setup.mjs';

/** `npm start`: the local service and the app, until Ctrl-C. */

ensureInstalled();
const servicePort = await freePort(4100);
const appPort = await freePort(8081);
const service = `http://127.0.0.1:${servicePort}`;
const address = `http://localhost:${appPort}`;

const children = [];
let stopping = false;

run('The local service', process.execPath, ['--import', 'tsx', 'service/main.ts'], { PORT: String(servicePort) });
await answer(`${service}/v1/feature-flags`);
run('The app', process.execPath, ['node_modules/expo/bin/cli', 'start', '--port', String(appPort)], {
  BREVANTO_API_ORIGIN: process.env.BREVANTO_API_ORIGIN ?? service,
  BREVANTO_WEB_ORIGIN: process.env.BREVANTO_WEB_ORIGIN ?? address,
  BREVANTO_CONTENT_HOST: process.env.BREVANTO_CONTENT_HOST ?? service,
  BREVANTO_GEOLOCATION_ORIGIN: process.env.BREVANTO_GEOLOCATION_ORIGIN ?? `${service}/geolocation`,
  BROWSER: 'none',
  // The versions in package.json are chosen to fit together.
  EXPO_NO_DEPENDENCY_VALIDATION: '1',
});
await answer(address);

const { accounts } = await (await fetch(`${service}/__control/accounts`)).json();
console.log(`\nBrevanto is running: ${address}\n`);
for (const { email, password, pin } of accounts) console.log(`  ${email}   password ${password}   PIN ${pin}`);
console.log('\nCtrl-C stops the app and the service.\n');

/** Starts a child in its own process group, so that stopping it also stops its descendants. */
function run(name, command, args, environment) {
  const child = spawn(command, args, {
    cwd: root,
    env: { ...process.env, ...environment },
    stdio: ['ignore', 'inherit', 'inherit'],
    detached: true,
  });
  child.once('exit', (code) => {
    if (stopping) return;
    console.error(`${name} has stopped${code ? ` with code ${code}` : ''}.`);
    stop(1);
  });
  children.push(child);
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

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => stop(0));
