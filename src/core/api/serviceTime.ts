/** Smaller clock differences are noise: network delay, and the Date header's resolution of one second. */
const TOLERANCE_MS = 2500;

/** How far this phone's clock is ahead of the service's. */
let aheadMs = 0;

/** Estimates the phone's clock offset from a response's Date header. */
export function noteServiceTime(date: unknown, askedAt: number): void {
  const now = Date.now();
  const ahead = (askedAt + now) / 2 - Date.parse(String(date));
  const doubt = TOLERANCE_MS + Math.abs(now - askedAt) / 2;
  // Keep the offset while it is within the margin of error, so that deadlines don't jitter with latency.
  if (Math.abs(ahead - aheadMs) > doubt) aheadMs = Math.abs(ahead) > doubt ? Math.round(ahead) : 0;
}

/** Converts a service timestamp to this phone's clock, so a wrong clock neither costs nor gains play time. */
export function onPhoneClock(time: string): string {
  const moment = Date.parse(time);
  return aheadMs === 0 || Number.isNaN(moment) ? time : new Date(moment + aheadMs).toISOString();
}
