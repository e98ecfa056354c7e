import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

/** The design's colours that miss a contrast of 4.5:1: what is over is dimmed, to this opacity on this screen. */
const DIMMED_BY_DESIGN: Partial<Record<string, number>> = {
  '/user/tournaments': 0.55, // the past days of the day strip
  '/user/schedule': 0.55, // the cards of past days
  '/user/wallet/gifts': 0.72, // gifts that were used or came back
};

/** The serious and critical findings of axe-core, by all its rules unless `rules` names some. */
export async function accessibilityFaults(page: Page, rules?: string[]): Promise<string[]> {
  const axe = new AxeBuilder({ page }).setLegacyMode().options({ resultTypes: ['violations'] });
  const { violations } = await (rules ? axe.withRules(rules) : axe).analyze();
  const dimmed = DIMMED_BY_DESIGN[new URL(page.url()).pathname];
  const faults: string[] = [];
  for (const { id, impact, nodes } of violations) {
    if (impact !== 'serious' && impact !== 'critical') continue;
    for (const { target, html, any } of nodes) {
      const mayBeDimmed = id === 'color-contrast' && dimmed !== undefined;
      if (mayBeDimmed && (await page.evaluate(opacityOf, String(target))) === dimmed) continue;
      faults.push(`${id}: ${any[0]?.message ?? ''} ${html}`);
    }
  }
  return faults;
}

/**
 * Texts and controls that reach past a side of the window. The page hides its overflow, so it is never wider than the
 * window itself. Rows that are made to scroll sideways don't count, nor do the waiting pages of a pager.
 */
export function widthFaults(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const scrollsSideways = (element: Element | null): boolean =>
      element !== null &&
      (/auto|scroll/.test(getComputedStyle(element).overflowX) || scrollsSideways(element.parentElement));
    return [...document.querySelectorAll('[dir="auto"], [tabindex="0"], input, textarea')]
      .filter((element) => {
        const { left, right } = element.getBoundingClientRect();
        return left < -1 || right > document.documentElement.clientWidth + 1;
      })
      .filter((element) => element.checkVisibility({ visibilityProperty: true, opacityProperty: true }))
      .filter((element) => !scrollsSideways(element.parentElement) && !element.closest('[aria-hidden="true"]'))
      .map((element) => `too wide: ${element.ariaLabel ?? element.textContent}`);
  });
}

/** Draws the texts as a phone does whose owner has chosen a larger font size. The tab bar's labels keep theirs. */
export async function enlargeTexts(page: Page): Promise<void> {
  await page.addStyleTag({
    content: '* { text-size-adjust: 130% !important } a[role="tab"] * { text-size-adjust: 100% !important }',
  });
}

/** Buttons and tabs whose label doesn't fit. What has several texts is a row, and may shorten them. */
export function labelFaults(page: Page): Promise<string[]> {
  return page.evaluate(() =>
    [...document.querySelectorAll('[role="button"], [role="tab"]')]
      .map((control) => [...control.querySelectorAll('[dir="auto"]:not([aria-hidden="true"])')])
      .flatMap(([label, ...others]) => (label && others.length === 0 ? label : []))
      .filter((label) => label.scrollWidth > label.clientWidth + 1 && getComputedStyle(label).overflowX !== 'visible')
      .filter((label) => label.checkVisibility({ visibilityProperty: true, opacityProperty: true }))
      .map((label) => `cut: ${label.textContent}`),
  );
}

/** The heights of the status bar and of Android's three-button bar, over which the app is drawn edge to edge. */
const SYSTEM_BARS = { top: 32, bottom: 48 } as const;

/** Gives the page the insets that a phone reports for its system bars. */
export async function imposeSystemBars(page: Page): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: SYSTEM_BARS });
}

/** Controls that lie under a system bar, also after everything has been scrolled to its end. */
export function barFaults(page: Page): Promise<string[]> {
  return page.evaluate(({ top, bottom }) => {
    const isScroller = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY);
    for (const element of document.querySelectorAll('div')) if (isScroller(element)) element.scrollTop = 1e6;

    /** The part of an element that the boxes around it leave visible, from top to bottom. */
    function visibleSpan(element: Element): [number, number] {
      let { top: from, bottom: to } = element.getBoundingClientRect();
      for (let box = element.parentElement; box; box = box.parentElement) {
        if (getComputedStyle(box).overflowY === 'visible') continue;
        const bounds = box.getBoundingClientRect();
        [from, to] = [Math.max(from, bounds.top), Math.min(to, bounds.bottom)];
      }
      return [from, to];
    }

    return [...document.querySelectorAll('[tabindex="0"], a, button, input, textarea')]
      .filter((element) => !isScroller(element) && !element.closest('[aria-hidden="true"]'))
      .filter((element) => element.checkVisibility({ visibilityProperty: true, opacityProperty: true }))
      .filter((element) => {
        const [from, to] = visibleSpan(element);
        // What is as high as the window is a sheet's backdrop.
        return to - from > 1 && to - from < innerHeight / 2 && (from < top - 1 || to > innerHeight - bottom + 1);
      })
      .map((element) => `under a system bar: ${element.ariaLabel ?? element.textContent}`);
  }, SYSTEM_BARS);
}

/** Runs in the page. The opacity that an element has from itself and from all that contain it. */
function opacityOf(selector: string): number {
  let opacity = 1;
  for (let element = document.querySelector(selector); element; element = element.parentElement)
    opacity *= Number(getComputedStyle(element).opacity);
  return opacity;
}
