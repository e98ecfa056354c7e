import { execFileSync } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

import { chromium } from '@playwright/test';

import { games } from '../e2e/players/games';
import { ServiceControl } from '../e2e/support/serviceControl';
import { hostApp } from './appHost';
import { chatThread } from './bench/chatThread';
import { engines } from './bench/engines';
import { playGame } from './bench/playGame';
import { startLocalService, settingsFor } from './localService';
import { findChromium } from './setup.mjs';

/**
 * `npm run bench`: a table of what speed and size are today. It fails on nothing; a new row is one more entry.
 * `npm run bench -- sudoku` measures only the named games ("chat" names a long thread); BREVANTO_APP_BUILD names a build to use for that.
 */

const root = process.cwd();
const builds = join(root, '.build', 'bench');
/** How many times slower than this machine the opening is measured. */
const SLOWDOWN = 5;

type Row = { what: string; value: string };

async function main() {
  const slugs = process.argv.slice(2);
  if (slugs.length > 0) {
    const build = process.env.BREVANTO_APP_BUILD;
    if (!build) exportApp(root, join(builds, 'app'), ['web']);
    return print(await measureScreens(build ?? join(builds, 'app'), slugs));
  }
  print(engines.map(({ game, run }) => ({ what: game, value: run() })));
  print(measureBundles());
  print(await measureOpening());
  print(await measureScreens(join(builds, 'app'), [...games.map(({ slug }) => slug), 'chat']));
}

function print(rows: Row[]) {
  const width = Math.max(...rows.map(({ what }) => what.length));
  for (const { what, value } of rows) console.log(`${what.padEnd(width)}  ${value}`);
}

function measureBundles(): Row[] {
  exportApp(root, join(builds, 'app'), ['web', 'android']);
  const scripts = filesBelow(join(builds, 'app', '_expo'));
  const web = scripts.filter((file) => file.endsWith('.js')).map((file) => readFileSync(file));
  const phone = scripts.filter((file) => file.endsWith('.hbc'));
  return [
    { what: 'browser bundle', value: megabytes(sum(web.map((script) => script.length))) },
    { what: 'browser bundle, gzipped', value: megabytes(sum(web.map((script) => gzipSync(script).length))) },
    { what: 'Android byte code', value: megabytes(sum(phone.map((file) => statSync(file).size))) },
  ];
}

/** Times from opening the page on a slow processor, beside an empty app of the same framework. */
async function measureOpening(): Promise<Row[]> {
  const empty = buildEmptyApp();
  const service = await startLocalService();
  const browser = await chromium.launch({ executablePath: findChromium() ?? undefined });
  const open = async (folder: string, shown: string) => {
    const host = await hostApp(folder, settingsFor(service.origin));
    const times: number[] = [];
    for (let run = 0; run < 5; run += 1) {
      const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
      const page = await context.newPage();
      const devTools = await context.newCDPSession(page);
      await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
      const from = performance.now();
      await page.goto(host.origin, { waitUntil: 'commit' });
      await page.waitForFunction(shown);
      times.push(performance.now() - from);
      await context.close();
    }
    host.close();
    // Take the fastest run: other load on the machine can only add time.
    return `${Math.round(Math.min(...times))} ms`;
  };
  const text = "document.querySelector('#root')?.textContent?.trim()";
  const app = join(builds, 'app');
  const rows = [
    {
      what: `opening to the splash, ${SLOWDOWN} times slower`,
      value: await open(app, "document.querySelector('#root img')"),
    },
    { what: 'the same to the first usable screen, after 1300 ms of splash', value: await open(app, text) },
    { what: 'the same of an empty app', value: await open(empty, text) },
  ];
  await browser.close();
  await service.stop();
  return rows;
}

async function measureScreens(build: string, slugs: readonly string[]): Promise<Row[]> {
  const service = new ServiceControl(await startLocalService());
  const host = await hostApp(build, settingsFor(service.origin));
  const browser = await chromium.launch({ executablePath: findChromium() ?? undefined });
  const rows: Row[] = [];
  for (const slug of slugs) {
    if (slug === 'chat') {
      rows.push({
        what: 'thread of 500 messages',
        value: await chatThread(browser, host.origin, service).catch(String),
      });
      continue;
    }
    const player = games.find((game) => game.slug === slug);
    const value = player ? await playGame(browser, host.origin, service, player).catch(String) : 'no such game';
    rows.push({ what: `${slug} on screen`, value });
  }
  await browser.close();
  host.close();
  await service.stop();
  return rows;
}

function buildEmptyApp(): string {
  const source = join(root, '.build', 'empty-app');
  rmSync(source, { recursive: true, force: true });
  mkdirSync(join(source, 'app'), { recursive: true });
  const { dependencies } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
  writeFileSync(
    join(source, 'package.json'),
    JSON.stringify({ name: 'empty', version: '1.0.0', main: 'expo-router/entry', dependencies }),
  );
  writeFileSync(
    join(source, 'app.json'),
    JSON.stringify({
      expo: {
        name: 'empty',
        slug: 'empty',
        platforms: ['web'],
        plugins: ['expo-router'],
        web: { bundler: 'metro', output: 'single' },
      },
    }),
  );
  writeFileSync(
    join(source, 'app', 'index.js'),
    "import { Text } from 'react-native';\nexport default function Index() {\n  return <Text>Hello</Text>;\n}\n",
  );
  const output = join(builds, 'empty');
  exportApp(source, output, ['web']);
  return output;
}

function exportApp(project: string, output: string, platforms: string[]) {
  // An export keeps the previous export's scripts, which would be counted too.
  rmSync(output, { recursive: true, force: true });
  const chosen = platforms.flatMap((platform) => ['--platform', platform]);
  execFileSync(
    process.execPath,
    [join(root, 'node_modules/expo/bin/cli'), 'export', ...chosen, '--output-dir', output],
    {
      cwd: project,
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, CI: '1' },
    },
  );
}

function filesBelow(folder: string): string[] {
  return readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name));
}

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);
const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`;

void main();
