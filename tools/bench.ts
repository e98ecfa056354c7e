import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { games } from '../e2e/players/games';
import { ServiceControl } from '../e2e/support/serviceControl';
import { hostApp } from './appHost';
import { builds, exportApp, exportEmptyApp } from './bench/builds';
import { chatThread } from './bench/chatThread';
import { engines } from './bench/engines';
import { heavyUse } from './bench/heavyUse';
import { playGame } from './bench/playGame';
import type { Row } from './bench/row';
import { measureSizes } from './bench/sizes';
import { measureStart } from './bench/start';
import { startLocalService, settingsFor } from './localService';
import { findChromium } from './setup.mjs';

/**
 * `npm run bench`: a table of what speed and size are today. It fails on nothing; a new row is one more entry.
 * `npm run bench -- start` measures only sizes and start-up.
 * `npm run bench -- sudoku` measures only the named games ("chat" names a long thread, "heavy" two years of use in a large
 * community); BREVANTO_APP_BUILD names a build to use for that.
 */

const root = process.cwd();
const app = join(builds, 'app');

async function main() {
  const slugs = process.argv.slice(2);
  if (slugs[0] === 'start') return printStart();
  if (slugs.length > 0) {
    const build = process.env.BREVANTO_APP_BUILD;
    if (!build) exportApp(root, app, ['web']);
    return print(await measureScreens(build ?? app, slugs));
  }
  print(engines.map(({ game, run }) => ({ what: game, value: run() })));
  await printStart();
  print(await measureScreens(app, [...games.map(({ slug }) => slug), 'chat', 'heavy']));
}

async function printStart() {
  exportApp(root, app, ['web', 'android']);
  print(measureSizes(app));
  print(await measureStart(app, exportEmptyApp()));
}

function print(rows: Row[]) {
  const width = Math.max(...rows.map(({ what }) => what.length));
  for (const { what, value } of rows) console.log(`${what.padEnd(width)}  ${value}`);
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
    if (slug === 'heavy') {
      rows.push(...(await heavyUse(browser, host.origin, service)));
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

void main();
