import { isTimeSure, noteForeground, now, phoneLag, rememberPhoneLag, setTimeByAnswer } from '@/core/device/now';
import { getPreference, setPreference } from '@/core/device/preferences';
import { MINUTE_MS } from '@/core/time/durations';
import { subscribeForeground } from '@/platform/appState';

const KEY = 'phoneClockLag';
/** A phone's clock that is this close to the service's counts as right. */
const TOLERANCE_MS = 5000;
/** How much older than `newestDate` the stored one may be, so that writes stay rare. */
const STORED_AGE_MS = MINUTE_MS;

/** The service's time minus the phone's clock. */
let lag = 0;
/** When the newest answer was written: none in the HTTP client's cache is newer. */
let newestDate = 0;
let stored = { lag, newestDate };

/** Keeps `now()` on the service's time also over restarts and sleep. Called once, at the start. */
export async function followServiceTime(): Promise<void> {
  subscribeForeground(noteForeground);
  // Earlier versions of the app stored the lag alone.
  const [storedLag, storedDate] = String(await getPreference(KEY))
    .split(' ')
    .map(Number);
  stored = { lag: storedLag || 0, newestDate: storedDate || 0 };
  lag = stored.lag;
  newestDate = stored.newestDate + STORED_AGE_MS;
  rememberPhoneLag(lag);
}

/**
 * Sets the time by an answer's Date header. `askedAt` is the `performance.now()` of its request. The phone's HTTP client
 * keeps a cache, from which an answer to a GET may come: it counts if it is newer than all before.
 */
export function noteServiceTime(date: unknown, askedAt: number, mayBeCached: boolean): void {
  const writtenAt = Date.parse(String(date));
  if (Number.isNaN(writtenAt) || (mayBeCached && writtenAt <= newestDate)) return;
  newestDate = Math.max(newestDate, writtenAt);
  setTimeByAnswer(writtenAt, askedAt);
  // While the phone sleeps, the time lags behind its clock.
  if (isTimeSure()) {
    lag = Math.round(phoneLag());
    // The service's own clock may have been ahead.
    newestDate = Math.min(newestDate, now() + TOLERANCE_MS);
  }
  const isStored =
    Math.abs(lag - stored.lag) < TOLERANCE_MS && Math.abs(newestDate - stored.newestDate) <= STORED_AGE_MS;
  if (isStored) return;
  stored = { lag, newestDate };
  void setPreference(KEY, `${lag} ${newestDate}`);
}
