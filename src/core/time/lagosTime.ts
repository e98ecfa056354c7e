import { now } from '@/core/device/now';

import { DAY_MS, timeOf, type Moment } from './durations';

/** Lagos is one hour ahead of UTC all year, so plain arithmetic needs no time zone data on the phone. */
export const LAGOS_OFFSET_MS = 3_600_000;

/** The number of whole Lagos days since 1970-01-01. */
export function lagosDayNumber(ms: number): number {
  return Math.floor((ms + LAGOS_OFFSET_MS) / DAY_MS);
}

/** The moment at which the Lagos day of `ms` began. */
export function lagosMidnight(ms: number): number {
  return lagosDayNumber(ms) * DAY_MS - LAGOS_OFFSET_MS;
}

/** The Lagos date as YYYY-MM-DD. */
export function lagosDateKey(ms: number = now()): string {
  return onLagosClock(ms).toISOString().slice(0, 10);
}

/** The Lagos day of the week, 0 for Sunday. */
export function lagosWeekday(ms: number): number {
  return onLagosClock(ms).getUTCDay();
}

/** The Lagos time of day as "20:00"; empty when the moment does not parse. */
export function lagosClockTime(moment: Moment): string {
  const ms = timeOf(moment);
  return ms === null ? '' : onLagosClock(ms).toISOString().slice(11, 16);
}

/** A date whose UTC fields read as a clock in Lagos does. */
function onLagosClock(ms: number): Date {
  return new Date(ms + LAGOS_OFFSET_MS);
}
