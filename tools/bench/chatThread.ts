import type { Browser } from '@playwright/test';

import type { ServiceControl } from '../../e2e/support/serviceControl';
import { startSignedIn } from '../../e2e/support/startSignedIn';

const ROWS = 500;
/** Long enough for the list to finish drawing in batches. */
const SETTLE_MS = 3000;

/** Fills an open thread with 500 rows, and counts the bubbles that a new message and a keystroke render. */
export async function chatThread(browser: Browser, app: string, service: ServiceControl): Promise<string> {
  await service.reset();
  const context = await browser.newContext({
    baseURL: app,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
  });
  const page = await context.newPage();
  await page.addInitScript(COUNTER);
  await startSignedIn(page, service);
  await page.goto('/user/messages/saturday-squad');
  await page.getByRole('article').first().waitFor();
  await page.waitForTimeout(SETTLE_MS);

  async function post(messages: string[]) {
    await service.call('POST', '/chats/saturday-squad/messages', { email: 'kofi@brevanto.test', messages });
    await page
      .getByRole('article')
      .filter({ hasText: messages.at(-1) })
      .waitFor({ timeout: 120_000 });
  }
  async function rendersOf(step: () => Promise<unknown>): Promise<number> {
    await page.evaluate('bubbleRenders = 0');
    await step();
    await page.waitForTimeout(SETTLE_MS);
    return page.evaluate<number>('bubbleRenders');
  }

  await rendersOf(() => post(Array.from({ length: ROWS }, (_, index) => `Line ${index + 1}.`)));
  const mounted = await page.getByRole('article').count();
  const byMessage = await rendersOf(() => post(['One more']));
  const byKey = await rendersOf(() => page.getByRole('textbox', { name: 'Message' }).press('a'));
  await context.close();
  return `${mounted} bubbles mounted; a new message renders ${byMessage}, a keystroke ${byKey}`;
}

/** Runs in the page before the app. A bubble has rendered when a commit finds it with other props than the last. */
const COUNTER = `
  globalThis.bubbleRenders = 0;
  const seen = new WeakSet();
  function visit(fiber) {
    for (; fiber; fiber = fiber.sibling) {
      const props = fiber.memoizedProps;
      const isBubble = typeof fiber.type === 'function' && props?.onChipPress && props.message;
      if (!isBubble) visit(fiber.child);
      else if (!seen.has(props)) {
        seen.add(props);
        globalThis.bubbleRenders += 1;
      }
    }
  }
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_renderer, root) => visit(root.current),
  };
`;
