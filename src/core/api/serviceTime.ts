import type { AxiosResponse } from 'axios';

import { isTimeSure, noteForeground, phoneLag, rememberPhoneLag, setTimeByAnswer } from '@/core/device/now';
import { getPreference, setPreference } from '@/core/device/preferences';
import { forgetTimeZone } from '@/core/time/dateTexts';
import { subscribeForeground } from '@/platform/appState';

const KEY = 'phoneClockLag';
/** Smaller errors of the phone's clock are not worth remembering. */
const TOLERANCE_MS = 5000;

/** The service's time minus the phone's clock, as the device remembers it. */
let storedLag = 0;

/** Keeps `now()` on the service's time and texts in the phone's zone, over restarts and sleep. Called once, at the start. */
export async function followServiceTime(): Promise<void> {
  subscribeForeground(noteForeground);
  subscribeForeground(forgetTimeZone);
  storedLag = Number(await getPreference(KEY)) || 0;
  rememberPhoneLag(storedLag);
}

/** Sets the time by an answer's headers. `askedAt` is the `performance.now()` of its request. */
export function noteServiceTime({ date, age }: AxiosResponse['headers'], askedAt: number): void {
  const writtenAt = Date.parse(String(date));
  // Requests forbid cached answers (`httpClient`), but a gateway may give one all the same, with its age in seconds.
  if (Number.isNaN(writtenAt) || Number(age) > 0) return;
  setTimeByAnswer(writtenAt, askedAt);
  const lag = Math.round(phoneLag());
  // While the phone sleeps, the time lags behind its clock.
  if (!isTimeSure() || Math.abs(lag - storedLag) < TOLERANCE_MS) return;
  storedLag = lag;
  void setPreference(KEY, String(lag));
}
