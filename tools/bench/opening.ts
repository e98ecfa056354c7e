import type { Browser } from '@playwright/test';

import type { ServiceControl } from '../../e2e/support/serviceControl';
import { startSignedIn } from '../../e2e/support/startSignedIn';

/** What the page shows, in the order of a start. Each is an XPath. */
const SIGHTS = {
  text: '//*[@id="root"]//text()[normalize-space()]',
  splash: '//img[@alt="Brevanto"]',
  // The heading of Home's first section, which stands only once the feed has arrived.
  sections: '//*[@role="heading"][starts-with(., "Today ·")]',
} as const;

export type Opening = {
  /** Milliseconds from the navigation's start. */
  readonly at: Partial<Record<keyof typeof SIGHTS | 'splashEnd', number>>;
  /** How many modules had run at each of those moments. */
  readonly modulesAt: Opening['at'];
  /** The exports named "…Screen" of every module that has run. */
  readonly screens: string[];
};

type Start = {
  readonly origin: string;
  readonly until: keyof typeof SIGHTS;
  readonly slowdown: number;
  readonly signedInAt?: ServiceControl;
};

/** Opens the page with an empty cache and notes, by the page's own clock, when each thing first shows. */
export async function open(browser: Browser, { origin, until, slowdown, signedInAt }: Start): Promise<Opening> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  if (signedInAt) await startSignedIn(page, signedInAt);
  await page.addInitScript(WATCH);
  const devTools = await context.newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  await page.goto(origin, { waitUntil: 'commit' });
  await page.waitForFunction(`globalThis.opening?.().at.${until}`, null, { polling: 250, timeout: 120_000 });
  const opening = await page.evaluate<Opening>('opening()');
  await context.close();
  return opening;
}

/** Runs in the page before the app. The bundle registers each module through `__d`, which is wrapped to see it run. */
const WATCH = `{
  const at = {}, modulesAt = {}, modules = [];
  let define;
  const counted = (factory, ...rest) =>
    define((...scope) => { modules.push(scope[4]); factory(...scope); }, ...rest);
  Object.defineProperty(globalThis, '__d', { get: () => counted, set: (given) => { define = given; } });

  const sights = ${JSON.stringify(SIGHTS)};
  const shows = (name) => document.evaluate(sights[name], document, null, XPathResult.BOOLEAN_TYPE).booleanValue;
  const note = (name) => { at[name] = performance.now(); modulesAt[name] = modules.length; };
  new MutationObserver(() => {
    for (const name in sights) if (!at[name] && shows(name)) note(name);
    if (at.splash && !at.splashEnd && !shows('splash')) note('splashEnd');
  }).observe(document, { childList: true, subtree: true });

  // A module that only re-exports screens has not run them.
  const ownScreens = ({ exports }) => {
    const names = Object.keys(exports ?? {}).filter((name) => /^[A-Z].*Screen$/.test(name));
    return names.length === 1 ? names : [];
  };
  globalThis.opening = () => ({ at, modulesAt, screens: modules.flatMap(ownScreens) });
}`;
