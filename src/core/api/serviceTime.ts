import { isTimeSure, noteForeground, phoneLag, rememberPhoneLag, setTimeByAnswer } from '@/core/device/now';
import { getPreference, setPreference } from '@/core/device/preferences';
import { subscribeForeground } from '@/platform/appState';

const LAG_KEY = 'phoneClockLag';
/** A phone's clock that is this close to the service's counts as right. */
const TOLERANCE_MS = 5000;

let storedLag = 0;

/** Keeps `now()` on the service's time also over restarts and sleep. Called once, at the start. */
export async function followServiceTime(): Promise<void> {
  subscribeForeground(noteForeground);
  storedLag = Number(await getPreference(LAG_KEY)) || 0;
  rememberPhoneLag(storedLag);
}

/**
 * Sets the time by an answer's Date header. `askedAt` is the `performance.now()` of its request. The phone's HTTP client
 * keeps a cache, from which an answer to a GET may come.
 */
export function noteServiceTime(date: unknown, askedAt: number, mayBeCached: boolean): void {
  setTimeByAnswer(Date.parse(String(date)), askedAt, mayBeCached);
  // While the phone sleeps, the time lags behind its clock.
  if (!isTimeSure()) return;
  const lag = Math.round(phoneLag());
  if (Math.abs(lag - storedLag) < TOLERANCE_MS) return;
  storedLag = lag;
  void setPreference(LAG_KEY, String(lag));
}
