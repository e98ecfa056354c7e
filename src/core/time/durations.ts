export const SECOND_MS = 1000;
export const MINUTE_MS = 60_000;
export const HOUR_MS = 3_600_000;
export const DAY_MS = 86_400_000;

/** A moment as the service or the app holds it: ISO-8601 text, milliseconds or a date. */
export type Moment = string | number | Date | null | undefined;

/** The moment in milliseconds, or null when it is absent or does not parse. */
export function timeOf(moment: Moment): number | null {
  if (moment === null || moment === undefined || moment === '') return null;
  const ms = new Date(moment).getTime();
  return Number.isNaN(ms) ? null : ms;
}

/** Days between two times by the phone's calendar. Rounded, because a day has 23 or 25 hours when the clocks change. */
export function calendarDaysBetween(from: number, to: number): number {
  const midnight = (time: number) => new Date(time).setHours(0, 0, 0, 0);
  return Math.round((midnight(to) - midnight(from)) / DAY_MS);
}
