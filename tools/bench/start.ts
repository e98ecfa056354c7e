/*
 * Times how long a built app takes to open in Chromium beside an empty app, and turns the figures
 * into report rows. One local service, two hosts and one browser serve all runs and are shut down
 * at the end. For each slowdown the loop gathers two lists of openings, and the row makers boil
 * them down to their least values. Times are reported once per slowdown, module counts once in
 * all.
 */
import { readdirSync } from 'node:fs';
import { basename } from 'node:path';

import { chromium } from '@playwright/test';

import { ServiceControl } from '../../e2e/support/serviceControl';
import { hostApp } from '../appHost';
import { settingsFor, startLocalService } from '../localService';
import { findChromium } from '../setup.mjs';
import { open, type Opening } from './opening';
import { withAim, type Row } from './row';

/**
 * Both aims are inclusive: a splash at 300 ms against 200 ms of the empty app is 1.5 times and
 * still passes.
 */
const AIMS = { splashTimesEmpty: 1.5, homeAfterSplashMs: 1000 } as const;
const SHOWN_SCREENS = ['AppSplashScreen', 'AppRootScreen', 'OnboardingSplashScreen', 'HomeScreen'];

/** This machine, and a cheap phone that is five times slower. */
const SLOWDOWNS = [1, 5];
const RUNS = 5;

/** A signed-in start beside an empty app. The two take turns, so that other work on the machine slows both alike. */
export async function measureStart(appBuild: string, emptyBuild: string): Promise<Row[]> {
  const service = new ServiceControl(await startLocalService());
  const app = await hostApp(appBuild, settingsFor(service.origin));
  const empty = await hostApp(emptyBuild, () => ({}));
  const browser = await chromium.launch({ executablePath: findChromium() ?? undefined });
  const rows: Row[] = [];
  for (const slowdown of SLOWDOWNS) {
    const emptyRuns: Opening[] = [];
    const appRuns: Opening[] = [];
    for (let run = 0; run < RUNS; run += 1) {
      emptyRuns.push(await open(browser, { origin: empty.origin, until: 'text', slowdown }));
      appRuns.push(await open(browser, { origin: app.origin, until: 'sections', slowdown, signedInAt: service }));
    }
    // The list is empty only after the first slowdown, so module figures come from the full-speed
    // runs and appear once.
    if (rows.length === 0) rows.push(...moduleRows(appRuns, emptyRuns));
    rows.push(...timeRows(appRuns, emptyRuns, slowdown === 1 ? 'full speed' : `${slowdown} times slower`));
  }
  await browser.close();
  app.close();
  empty.close();
  await service.stop();
  return rows;
}

function moduleRows(app: Opening[], empty: Opening[]): Row[] {
  const count = (runs: Opening[], sight: keyof Opening['at']) => least(runs, ({ modulesAt }) => modulesAt[sight]);
  // A union over the runs: a screen evaluated in just one of them still counts.
  const evaluated = new Set(app.flatMap(({ screens }) => screens));
  const unseen = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .map((file) => basename(file, '.tsx'))
    .filter((name) => evaluated.has(name) && !SHOWN_SCREENS.includes(name));
  return [
    {
      what: 'modules evaluated',
      value: `${count(app, 'splash')} by the splash, ${count(app, 'sections')} by Home; empty app ${count(empty, 'text')}`,
    },
    {
      what: 'screens evaluated but not shown',
      value: withAim(unseen.join(', ') || 'none', 'none', unseen.length === 0),
    },
  ];
}

function timeRows(app: Opening[], empty: Opening[], speed: string): Row[] {
  const text = least(empty, ({ at }) => at.text);
  const splash = least(app, ({ at }) => at.splash);
  // A run with sections at 1900 and the splash's end at 1200 gives 700. If either mark is missing,
  // the result is undefined rather than a false time.
  const home = least(app, ({ at }) => at.sections && at.splashEnd && at.sections - at.splashEnd);
  const times = splash / text;
  return [
    {
      what: `splash, ${speed}`,
      value: withAim(
        `${splash} ms, ${times.toFixed(2)} times the empty app's ${text} ms`,
        `${AIMS.splashTimesEmpty} times`,
        times <= AIMS.splashTimesEmpty,
      ),
    },
    {
      what: `Home's first sections after it, ${speed}`,
      value: withAim(`${home} ms`, `${AIMS.homeAfterSplashMs} ms`, home <= AIMS.homeAfterSplashMs),
    },
  ];
}

/** The least of all runs: whatever else the machine does only ever adds to a time. */
function least(runs: Opening[], read: (run: Opening) => number | undefined): number {
  // One missing mark becomes NaN, which makes the whole minimum NaN. Comparisons with NaN are
  // false, so the aim counts as missed instead of the run being dropped.
  return Math.round(Math.min(...runs.map((run) => read(run) ?? NaN)));
}
