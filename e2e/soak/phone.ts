import type { BrowserContext, Locator, Page } from '@playwright/test';

import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../src/core/time/durations';
import { button } from '../support/find';
import type { BadLuck } from './badLuck';

declare global {
  /** What the page calls in this process. */
  interface Window {
    onTextShown(text: string): void;
    onScoreShown(score: string): void;
    isPressedTwice(): Promise<boolean>;
    onPressedTwice(name: string): void;
  }
}

type Watchers = {
  readonly onText: (text: string) => void;
  /** The game-over sheet has just begun to open. */
  readonly onScore: (score: number) => void;
  readonly onKill: () => void;
  readonly onError: (error: Error) => void;
};

/** How long the player waits for a screen's next step, and for the app to start or a sent request to end. */
export const PATIENCE_MS = { step: 8000, outcome: 40_000 } as const;
/** The app gives a request up after 30 s. Here that comes sooner, or a round would consist of waiting. */
const TIMEOUT_SHARE = 1 / 5;
/** For a press that the app may refuse. */
const LEAVING_MS = 600;

/** The player's phone: one storage and one clock, and an app that is opened, killed and opened again. */
export class Phone {
  #page: Page | null = null;
  #killing: Promise<void> = Promise.resolve();
  #onKill = (): void => undefined;

  constructor(
    private readonly context: BrowserContext,
    private readonly luck: BadLuck,
  ) {}

  async install(time: number, { onText, onScore, onKill, onError }: Watchers): Promise<void> {
    const { context, luck } = this;
    this.#onKill = onKill;
    context.setDefaultTimeout(PATIENCE_MS.step);
    context.setDefaultNavigationTimeout(PATIENCE_MS.outcome);
    context.on('weberror', (failure) => onError(failure.error()));
    await context.clock.install({ time });
    await context.exposeFunction('onTextShown', onText);
    await context.exposeFunction('onScoreShown', (score: string) => onScore(Number(score.replaceAll(/\D/g, ''))));
    await context.exposeFunction('isPressedTwice', () => luck.strikes('press'));
    await context.exposeFunction('onPressedTwice', (name: string) => luck.hit('button pressed twice', name));
    await context.addInitScript(reportShownTexts);
    await context.addInitScript(pressTwiceAtTimes);
    await context.addInitScript(hurryTimeouts, TIMEOUT_SHARE);
  }

  /** The open app, or null. */
  get page(): Page | null {
    return this.#page;
  }

  /** Starts the app anew at this path. `prepare` runs before its first load. */
  async open(path: string, prepare?: (page: Page) => Promise<void>): Promise<Page> {
    await this.#killing;
    const page = (this.#page ??= await this.context.newPage());
    await prepare?.(page);
    await page.goto(path);
    await page.getByRole('button').first().waitFor({ timeout: PATIENCE_MS.outcome });
    return page;
  }

  /** At times the phone's clock jumps: it is set right, or becomes wrong by minutes or a day. */
  async turnClockAtTimes(serviceTime: number): Promise<void> {
    const { luck, context } = this;
    if (!luck.strikes('clock')) return;
    const ahead = luck.dice.pick('clock ahead', [0, -6 * MINUTE_MS, HOUR_MS, DAY_MS, -DAY_MS]);
    luck.hit("phone's clock set", `${ahead / MINUTE_MS} minutes ahead`);
    await this.#killing;
    await context.clock.setSystemTime(serviceTime + ahead);
  }

  /** Ends the page's process: unlike a page that is closed, it gets no last moment to save anything. */
  kill(): Promise<void> {
    const page = this.#page;
    this.#page = null;
    if (page) {
      this.#onKill();
      this.#killing = crash(page);
    }
    return this.#killing;
  }

  /** Tries to get away from a screen that is still busy: closes what lies over it, or presses Back or another tab. */
  async leave(): Promise<void> {
    const page = this.#page;
    if (!page) return;
    if ((await page.getByRole('dialog').count()) > 0) return page.keyboard.press('Escape');
    const back = button(page, 'Back').filter({ visible: true });
    const isBack = (await back.count()) > 0 && this.luck.dice.chance('goes back', 0.5);
    const way = isBack ? back.last() : page.getByRole('tab', { name: 'Tournaments', exact: true });
    await way.click({ timeout: LEAVING_MS }).catch(() => undefined);
  }

  /** From wherever the player is to a tab's first screen. Where the tabs are out of reach, the app is opened anew. */
  async openTab(name: 'Wallet' | 'Tournaments'): Promise<Page> {
    const page = this.#page;
    const tab = page?.getByRole('tab', { name, exact: true });
    for (let sheets = 2; sheets > 0 && (await page?.getByRole('dialog').count()); sheets -= 1) {
      await page?.keyboard.press('Escape');
      await page?.waitForTimeout(500);
    }
    if (!page || !(await tab?.isVisible()) || (await page.getByRole('dialog').count()) > 0) {
      return this.open(`/user/${name.toLowerCase()}`);
    }
    await tab?.click();
    // A notification's banner lies over the header. It may also go by itself.
    const dismiss = button(page, 'Dismiss notification');
    if (await dismiss.isVisible()) await dismiss.click({ timeout: 1000 }).catch(() => undefined);
    return page;
  }
}

/** Waits for something to show, and meanwhile presses the Retry of a load that failed. */
export async function retryUntil(wanted: Locator, patienceMs: number = PATIENCE_MS.step): Promise<void> {
  const retry = button(wanted.page(), /^(Retry|Retry sending|Try again|Try starting again)$/).filter({ visible: true });
  const end = Date.now() + patienceMs;
  while (Date.now() < end) {
    await wanted.or(retry).first().waitFor({ timeout: patienceMs });
    if (await wanted.first().isVisible()) return;
    // The load may repeat itself, and its button is then gone.
    await retry
      .first()
      .click({ timeout: 2000 })
      .catch(() => undefined);
  }
  await wanted.first().waitFor({ timeout: 1000 });
}

export const errorIn = (within: Page | Locator) => within.getByRole('alert').filter({ hasText: /\w/, visible: true });

/** Waits until a request that was sent has ended on the screen, and throws when it looks failed. */
export async function awaitOutcome(success: Locator, failure = errorIn(success.page())): Promise<void> {
  await success.or(failure).first().waitFor({ timeout: PATIENCE_MS.outcome });
  if (!(await success.first().isVisible())) throw new Error(await failure.first().innerText());
}

async function crash(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  const crashed = page.waitForEvent('crash', { timeout: PATIENCE_MS.outcome });
  devTools.send('Page.crash').catch(() => undefined);
  await crashed;
  await page.close();
}

/** Runs in the page. Even a text that shows for one frame is reported. */
function reportShownTexts(): void {
  new MutationObserver((changes) => {
    const nodes = changes.flatMap((change) => (change.type === 'childList' ? [...change.addedNodes] : change.target));
    const text = nodes.map((node) => node.textContent).join('\n');
    if (text.trim()) window.onTextShown(text);
    if (!text.includes('YOUR SCORE')) return;
    // The digits still count up; the label has the final score.
    const caption = document.evaluate("//*[text()='YOUR SCORE']/following-sibling::*[1]", document, null, 9);
    if (caption.singleNodeValue instanceof Element) window.onScoreShown(caption.singleNodeValue.ariaLabel ?? '');
  }).observe(document, { childList: true, characterData: true, subtree: true });
}

/** Runs in the page. */
function hurryTimeouts(share: number): void {
  const own = Object.getOwnPropertyDescriptor(XMLHttpRequest.prototype, 'timeout');
  Object.defineProperty(XMLHttpRequest.prototype, 'timeout', {
    ...own,
    set(ms: number) {
      own?.set?.call(this, ms * share);
    },
  });
}

/** Runs in the page. The second press comes with the next frame, while a phone would still show the button. */
function pressTwiceAtTimes(): void {
  let isNextDouble = false;
  let presses = 0;
  addEventListener(
    'click',
    ({ isTrusted, target }) => {
      const pressed = target instanceof Element ? target.closest<HTMLElement>('[role=button], button') : null;
      const name = pressed?.ariaLabel ?? pressed?.textContent ?? '';
      const number = isTrusted ? (presses += 1) : 0;
      // A digit that is pressed twice makes another amount, which is the player's business.
      if (!isTrusted || !pressed || /^(\d|Decimal point)$/.test(name)) return;
      if (isNextDouble) {
        requestAnimationFrame(() => {
          if (!pressed.isConnected || number !== presses) return;
          pressed.click();
          window.onPressedTwice(name);
        });
      }
      isNextDouble = false;
      void window.isPressedTwice().then((isDouble) => (isNextDouble = isDouble));
    },
    { capture: true },
  );
}
