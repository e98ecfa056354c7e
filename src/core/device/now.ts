// Separate from the ticking clock, which needs native modules, so that the local service can share code that reads the
// time.

import { DAY_MS } from '@/core/time/durations';

/** How long an answer may take to tell the time after the phone has slept. */
const SETTLING_MS = 5000;
/** Smaller differences between the phone's two clocks are fine corrections, not sleep. */
const MIN_SLEEP_MS = 1000;

let testNow: number | null = null;

/** The service's time minus the monotonic clock. Null until an answer has told the time. */
let offset: number | null = null;
/** The service's time minus the phone's clock, as an earlier run of the app knew it. */
let rememberedLag = 0;
let isSure = false;
/** How much of `offset` only the phone's clock tells of, since the last answer. */
let unproven = 0;
/** Both clocks at the moment when the app left the foreground; null while it is there. */
let left: { readonly phone: number; readonly steady: number } | null = null;
/** The last return to the foreground after which the monotonic clock was behind, by that clock. */
let wokeAt = -Infinity;

/**
 * The service's time in milliseconds, whatever the phone's clock says or does. A duration is better measured with
 * `performance.now()`, which no answer corrects.
 */
export function now(): number {
  return testNow ?? Math.round(serviceTime());
}

/**
 * How long ago `at` was, by `now()`, which also counts a phone's sleep. An answer may have put the time back since: then
 * the distance counts, or a pause of seconds would last until the old time comes round again. What is lost with its end,
 * such as the id of a payment, compares the times itself.
 */
export function elapsedSince(at: number, nowMs: number = now()): number {
  return Math.abs(nowMs - at);
}

/**
 * The earliest that it can be. After a phone's sleep, or when its clock was set in the background, that is the time from
 * before, until an answer tells it. Until the first answer, the phone's clock may be ahead by a day.
 */
export function earliestNow(): number {
  return now() - (offset === null && testNow === null ? DAY_MS : unproven);
}

/**
 * False until an answer has told the time, and again after the phone has slept. What can't be undone, such as ending a
 * player's attempt unasked, waits for it.
 */
export function isTimeSure(): boolean {
  return testNow !== null || (isSure && left === null);
}

/**
 * True for a few seconds after a phone's sleep, until an answer tells the time. The phone's clock may have been set
 * meanwhile, so a run whose time seems to be up goes on.
 */
export function isTimeSettling(): boolean {
  return testNow === null && !isSure && performance.now() - wokeAt < SETTLING_MS;
}

/**
 * Takes the time from an answer that the service wrote within the second that begins at `date`. `askedAt` is the
 * `performance.now()` of the request. The time changes only if the answer proves it wrong: it doesn't jump with latency.
 */
export function setTimeByAnswer(date: number, askedAt: number): void {
  // The phone may have slept while the answer was on its way.
  if (left || askedAt <= wokeAt) return;
  const steady = performance.now();
  const held = serviceTime() - steady;
  const [least, most] = [date - steady, date + 1000 - askedAt];
  const nearest = Math.min(Math.max(held, least), most);
  offset = Math.abs(held - nearest) > most - least ? (least + most) / 2 : nearest;
  isSure = true;
  unproven = 0;
}

/**
 * Called when the app leaves the foreground and when it returns. The monotonic clock may stand still in between, and what
 * it missed is taken from the phone's clock, until the next answer.
 */
export function noteForeground(isForeground: boolean): void {
  const clocks = { phone: Date.now(), steady: performance.now() };
  if (!isForeground) left ??= clocks;
  if (!isForeground || !left) return;
  const missed = clocks.phone - left.phone - (clocks.steady - left.steady);
  left = null;
  if (Math.abs(missed) <= MIN_SLEEP_MS) return;
  wokeAt = clocks.steady;
  isSure = false;
  // A phone whose clock was put back doesn't tell how long it has slept.
  if (offset === null || missed < 0) return;
  offset += missed;
  unproven += missed;
}

/** The service's time minus the phone's clock. */
export function phoneLag(): number {
  return serviceTime() - Date.now();
}

/** Called at the start, with the lag that counts until the first answer. */
export function rememberPhoneLag(ms: number): void {
  rememberedLag = ms;
}

/** Fixes the value of `now()`. With null it starts anew, from the phone's clock. Tests use it through `setClock`. */
export function freezeNow(ms: number | null): void {
  testNow = ms;
  offset = null;
  left = null;
  wokeAt = -Infinity;
  rememberedLag = 0;
  isSure = false;
  unproven = 0;
}

function serviceTime(): number {
  return offset === null ? Date.now() + rememberedLag : performance.now() + offset;
}
