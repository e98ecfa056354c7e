import { now } from '@/core/device/clock';

/** A start whose end was never reported counts for this long. */
const LONGEST_SCROLL_MS = 10_000;
const SETTLE_MS = 900;

let lastReport = { isScrolling: false, at: 0 };

export function notePageScrollStart(): void {
  lastReport = { isScrolling: true, at: now() };
}

export function notePageScrollEnd(): void {
  lastReport = { isScrolling: false, at: now() };
}

/** Whether the home feed is moving, or has only just stopped. The carousel holds still meanwhile. */
export function isPageScrolling(nowMs: number = now()): boolean {
  return nowMs - lastReport.at < (lastReport.isScrolling ? LONGEST_SCROLL_MS : SETTLE_MS);
}
