import { isTimeSure, noteForeground, now, phoneLag, rememberPhoneLag, setTimeByAnswer } from '@/core/device/now';
import { getPreference, setPreference } from '@/core/device/preferences';
import { subscribeForeground } from '@/platform/appState';

const KEY = 'phoneClockLag';
/** Smaller changes are not stored, so that writes stay rare. */
const TOLERANCE_MS = 5000;

/** The service's time minus the phone's clock. */
let lag = 0;
/** No answer in the HTTP client's cache was written later. */
let newestCached = 0;
let stored = { lag, newestCached };

/** Keeps `now()` on the service's time also over restarts and sleep. Called once, at the start. */
export async function followServiceTime(): Promise<void> {
  subscribeForeground(noteForeground);
  // Earlier versions of the app stored the lag alone.
  const [storedLag, storedNewest] = String(await getPreference(KEY))
    .split(' ')
    .map(Number);
  stored = { lag: storedLag || 0, newestCached: storedNewest || 0 };
  lag = stored.lag;
  newestCached = stored.newestCached + TOLERANCE_MS;
  rememberPhoneLag(lag);
}

/**
 * Sets the time by an answer's Date header. `askedAt` is the `performance.now()` of its request. The phone's HTTP client
 * keeps a cache, from which an answer to a GET may come: it counts if it is newer than all that can be in there.
 */
export function noteServiceTime(date: unknown, askedAt: number, mayBeCached: boolean): void {
  const writtenAt = Date.parse(String(date));
  if (mayBeCached) {
    if (!(writtenAt > newestCached)) return;
    newestCached = writtenAt;
  }
  setTimeByAnswer(writtenAt, askedAt);
  // While the phone sleeps, the time lags behind its clock.
  if (isTimeSure()) {
    lag = Math.round(phoneLag());
    // The service's own clock may have been ahead.
    newestCached = Math.min(newestCached, now() + TOLERANCE_MS);
  }
  const hasMoved = (to: number, from: number) => Math.abs(to - from) > TOLERANCE_MS;
  if (!hasMoved(lag, stored.lag) && !hasMoved(newestCached, stored.newestCached)) return;
  stored = { lag, newestCached };
  void setPreference(KEY, `${lag} ${newestCached}`);
}
