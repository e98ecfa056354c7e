/*
 * Makes the short time labels of a chat, counting calendar days and not spans of 24 hours. A
 * moment that can't be read gives an empty label and is on the same day as no other. Both kinds of
 * day label leave earlier days to `earlierDay`, so they pass from "Yesterday" to weekday to date
 * together.
 */
import { clockTime, formatMoment } from '@/core/time/dateTexts';
import { calendarDaysBetween, MINUTE_MS, type Moment, timeOf } from '@/core/time/durations';

const MONTH_DAY = { month: 'short', day: 'numeric' } as const;

export function isSameCalendarDay(a: Moment, b: Moment): boolean {
  const [first, second] = [timeOf(a), timeOf(b)];
  return first !== null && second !== null && calendarDaysBetween(first, second) === 0;
}

export function formatClockTime(value: Moment): string {
  return clockTime(value) ?? '';
}

/** The divider above a day's messages: "Today", "Yesterday", "Monday", "Mar 5", "Mar 5, 2023". */
export function formatDayLabel(value: Moment, now: number): string {
  const time = timeOf(value);
  if (time === null) return '';
  // A day ahead of `now` counts below 0 and is also "Today".
  return calendarDaysBetween(time, now) <= 0
    ? 'Today'
    : earlierDay(time, now, 'long', { ...MONTH_DAY, year: 'numeric' });
}

/** The age of a conversation's last message: "now", "5m", "3h", "Yesterday", "Mon", "Mar 5", "3/5/23". */
export function formatRelativeShort(value: Moment, now: number): string {
  const time = timeOf(value);
  if (time === null) return '';
  const minutes = Math.floor((now - time) / MINUTE_MS);
  // Moments in the future give negative minutes and end here too.
  if (minutes < 1) return 'now';
  if (minutes < 60) return `${minutes}m`;
  // At 00:20, a message from 22:20 is two hours old but reads "Yesterday".
  if (calendarDaysBetween(time, now) <= 0) return `${Math.floor(minutes / 60)}h`;
  return earlierDay(time, now, 'short', { month: 'numeric', day: 'numeric', year: '2-digit' });
}

function earlierDay(time: number, now: number, weekday: 'long' | 'short', otherYear: Intl.DateTimeFormatOptions) {
  // Expects at least 1, as both callers have dealt with today and later.
  const days = calendarDaysBetween(time, now);
  if (days === 1) return 'Yesterday';
  // Seven days back has the same weekday as today, so names stop at six.
  if (days < 7) return formatMoment(time, { weekday });
  return formatMoment(time, new Date(time).getFullYear() === new Date(now).getFullYear() ? MONTH_DAY : otherYear);
}
