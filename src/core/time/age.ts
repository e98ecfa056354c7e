import { formatDate } from './dateTexts';
import { timeOf, type Moment } from './durations';

/** The same span in each unit: 90 minutes is `{ seconds: 5400, minutes: 90, hours: 1, days: 0 }`. */
type Age = { readonly seconds: number; readonly minutes: number; readonly hours: number; readonly days: number };

export type AgeWording = {
  /** What less than a minute reads as. */
  readonly fresh?: string;
  /** Follows "5m", "3h" and "2d". */
  readonly suffix?: string;
  /** From this many days on, the date shows. */
  readonly dateAfterDays?: number;
  readonly date?: (ms: number) => string;
  readonly round?: (value: number) => number;
};

/** How long ago a moment was, never below 0; null when it does not parse. Each unit rounds the one before it. */
function ageOf(moment: Moment, nowMs: number, round: (value: number) => number = Math.floor): Age | null {
  const then = timeOf(moment);
  if (then === null) return null;
  const seconds = Math.max(0, round((nowMs - then) / 1000));
  const minutes = round(seconds / 60);
  const hours = round(minutes / 60);
  return { seconds, minutes, hours, days: round(hours / 24) };
}

/** "just now", "5m ago", "3h ago", "2d ago", and the date after a week; empty when the moment does not parse. */
export function formatAge(moment: Moment, nowMs: number, wording: AgeWording = {}): string {
  const { fresh = 'just now', suffix = ' ago', dateAfterDays = 7, date = formatDate, round } = wording;
  const then = timeOf(moment);
  const age = ageOf(then, nowMs, round);
  if (then === null || !age) return '';
  if (age.seconds < 60) return fresh;
  if (age.minutes < 60) return `${age.minutes}m${suffix}`;
  if (age.hours < 24) return `${age.hours}h${suffix}`;
  return age.days < dateAfterDays ? `${age.days}d${suffix}` : date(then);
}
