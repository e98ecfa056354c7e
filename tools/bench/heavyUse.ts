import { execFileSync } from 'node:child_process';
import { join } from 'node:path';

import type { Browser, Page } from '@playwright/test';

import type { ServiceControl } from '../../e2e/support/serviceControl';
import { startSignedIn } from '../../e2e/support/startSignedIn';
import { type Row, withAim } from './row';

/** How much more the heavy case may take. */
const MOST_TIMES = 2;
/** Less than this can't be felt on any phone, so its ratio says nothing. */
const FELT_MS = 50;
/**
 * The page has settled when its main thread was at work for less than `busy` of `span`, in milliseconds. One that never
 * rests is measured for `most`.
 */
const SETTLED = { busy: 60, span: 1500, most: 45_000 } as const;
const LIMIT_MS = 180_000;

const THREAD = '/user/messages/direct-1';
const READ_BACK = { small: 100, heavy: 1500 } as const;
const CACHED_CHATS = { small: 0, heavy: 400 } as const;
/** The small board fills the window too once it shows all its players, or it would have fewer rows to draw. */
const STANDINGS = { small: 100, middle: 500, heavy: 5000 } as const;

type Place = { readonly browser: Browser; readonly app: string; readonly service: ServiceControl };

/** What two years of use and a large community cost, beside the same thing in the small seed. */
export async function heavyUse(browser: Browser, app: string, service: ServiceControl): Promise<Row[]> {
  const place = { browser, app, service };
  await service.reset();
  const smallMessage = await groupMessage(place);
  await service.resetHeavy();
  const heavyMessage = await groupMessage(place);
  const [near, far] = [await readingBack(place, READ_BACK.small), await readingBack(place, READ_BACK.heavy)];
  const [fresh, used] = [await home(place, CACHED_CHATS.small), await home(place, CACHED_CHATS.heavy)];
  const few = await standings(place, STANDINGS.small);
  const many = await standings(place, STANDINGS.middle);
  const most = await standings(place, STANDINGS.heavy);
  return [
    // What is left is the socket library, which unpacks 5,000 receipts in as many short tasks.
    row('a message and its receipts in a community of 5,000', smallMessage, heavyMessage, 4),
    row(`a live message to a reader ${READ_BACK.heavy} messages back`, near.work, far.work),
    {
      what: '  and what it moves',
      value: withAim(`${far.moved} points, ${far.pages} pages loaded`, 'neither', far.moved === 0 && far.pages === 0),
    },
    row(`Home after ${CACHED_CHATS.heavy} opened chats`, fresh.work, used.work),
    { what: '  and its memory', value: `${fresh.megabytes} → ${used.megabytes} MB` },
    row(`all standings of ${STANDINGS.middle} players`, few, many),
    row(`all standings of ${STANDINGS.heavy} players`, few, most),
  ];
}

function row(what: string, small: number, heavy: number, most: number = MOST_TIMES): Row {
  const value = `${(small / 1000).toFixed(1)} → ${(heavy / 1000).toFixed(1)} s`;
  return { what, value: withAim(value, `within ${most} times`, heavy <= Math.max(small, FELT_MS) * most) };
}

async function groupMessage(place: Place): Promise<number> {
  const { service } = place;
  return onPage(place, async (page) => {
    await page.goto('/user/messages/community-ng');
    await page.getByRole('article').first().waitFor();
    return workOf(page, async () => {
      await service.call('POST', '/chats/community-ng/messages', { email: 'tunde@brevanto.test', messages: ['News'] });
      await service.call('POST', '/chats/community-ng/read', {});
      await page.getByRole('article').filter({ hasText: 'News' }).waitFor({ timeout: LIMIT_MS });
    });
  });
}

async function readingBack(place: Place, count: number) {
  const { service } = place;
  return onPage(place, async (page) => {
    await page.goto(THREAD);
    const rows = page.getByRole('article');
    await rows.first().waitFor();
    const line = 2000 - count;
    const reached = rows.filter({ hasText: new RegExp(`Line ${line} of`) });
    // The list is upside down: its end is the oldest row.
    for (let tries = 0; tries < count && (await reached.count()) === 0; tries += 1) {
      await rows.last().evaluate((row) => row.scrollIntoView());
      await page.waitForTimeout(60);
    }
    await reached.evaluate((row) => row.scrollIntoView({ block: 'center' }));
    await service.call('DELETE', '/requests');
    const place = async () => (await reached.boundingBox())?.y ?? Infinity;
    const before = await place();
    const work = await workOf(page, () =>
      service.call('POST', '/chats/direct-1/messages', { email: 'player21@brevanto.test', messages: ['News'] }),
    );
    const pages = (await service.requests('/v1/conversations/direct-1/messages')).length;
    return { work, pages, moved: Math.round(Math.abs((await place()) - before)) };
  });
}

async function home(place: Place, cachedChats: number) {
  const { service } = place;
  return onPage(place, async (page) => {
    const { user } = await service.session('bench');
    const { messages } = await service.api<{ messages: object[] }>('GET', '/v1/conversations/direct-1/messages');
    // Any file of the app's origin opens its storage without starting the app.
    await page.goto('/favicon.ico');
    await page.addScriptTag({ content: cacheModule() });
    await page.evaluate(`(async () => {
      await appCache.setAppCacheOwner(${JSON.stringify(user.id)});
      const messages = ${JSON.stringify(messages)};
      await Promise.all(
        Array.from({ length: ${cachedChats} }, (_, chat) => appCache.cacheSet('chat:dm:' + chat, messages)),
      );
    })()`);
    const work = await workOf(page, async () => {
      await page.goto('/user/home');
      await page.getByRole('heading', { name: /^Today ·/ }).waitFor({ timeout: LIMIT_MS });
    });
    const devTools = await page.context().newCDPSession(page);
    await devTools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await devTools.send('Runtime.getHeapUsage');
    return { work, megabytes: Math.round(usedSize / 1e6) };
  });
}

async function standings(place: Place, players: number): Promise<number> {
  return onPage(place, async (page) => {
    await page.goto(`/user/tournaments/group/group-of-${players}`);
    const all = page.getByRole('button', { name: `Show all ${players} players` });
    await all.waitFor({ timeout: LIMIT_MS });
    return workOf(page, () => all.click({ timeout: LIMIT_MS }));
  });
}

async function onPage<Result>({ browser, app, service }: Place, measure: (page: Page) => Promise<Result>) {
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ baseURL: app, viewport, hasTouch: true, isMobile: true });
  const page = await context.newPage();
  await startSignedIn(page, service);
  const result = await measure(page);
  await context.close();
  return result;
}

/**
 * The milliseconds that the page's main thread works from the step's start until the page has settled. It is processor
 * time, so other work on the machine does not add to it.
 */
async function workOf(page: Page, step: () => Promise<unknown>): Promise<number> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  async function worked(): Promise<number> {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0);
  }
  async function settled(): Promise<number> {
    const until = performance.now() + SETTLED.most;
    for (let last = await worked(); ;) {
      await new Promise((resolve) => setTimeout(resolve, SETTLED.span));
      const now = await worked();
      if (now - last < SETTLED.busy || performance.now() > until) return now;
      last = now;
    }
  }
  const before = await settled();
  await step();
  return (await settled()) - before;
}

/** The app's own cache as a script for a page, so that this file need not know how it is stored. */
function cacheModule(): string {
  const options = ['--bundle', '--global-name=appCache', '--resolve-extensions=.web.ts,.ts', '--log-level=error'];
  return execFileSync('node_modules/.bin/esbuild', [join('src', 'core', 'device', 'appCache.ts'), ...options], {
    encoding: 'utf8',
  });
}
