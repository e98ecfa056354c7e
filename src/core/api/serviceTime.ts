/** Smaller differences come from the way of the answer, and from its date having whole seconds only. */
const TOLERANCE_MS = 2500;

/** How far this phone's clock is ahead of the service's. */
let aheadMs = 0;

/** Every answer says what time it is at the service. */
export function noteServiceTime(date: unknown, askedAt: number): void {
  const now = Date.now();
  const ahead = (askedAt + now) / 2 - Date.parse(String(date));
  const doubt = TOLERANCE_MS + Math.abs(now - askedAt) / 2;
  // A value once found stays while it fits: deadlines must not tremble with the network.
  if (Math.abs(ahead - aheadMs) > doubt) aheadMs = Math.abs(ahead) > doubt ? Math.round(ahead) : 0;
}

/** A moment that the service names, by this phone's clock: players whose clock is wrong lose and gain no time. */
export function onPhoneClock(time: string): string {
  const moment = Date.parse(time);
  return aheadMs === 0 || Number.isNaN(moment) ? time : new Date(moment + aheadMs).toISOString();
}
