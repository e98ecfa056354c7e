import { timeOf, type Moment } from './durations';

const DAY_MONTH_YEAR = { day: 'numeric', month: 'short', year: 'numeric' } as const;

/** Making a formatter takes milliseconds on a phone, and a list asks for the same one in every row. */
const formatters = new Map<string, Intl.DateTimeFormat>();

/** A formatter keeps the time zone that the phone had when it was made. Called when the player may have changed it. */
export function forgetTimeZone(): void {
  formatters.clear();
}

/** A moment in the phone's time zone and, unless `locale` names one, its locale; empty when it does not parse. */
export function formatMoment(moment: Moment, options: Intl.DateTimeFormatOptions, locale?: string): string {
  const ms = timeOf(moment);
  if (ms === null) return '';
  const key = JSON.stringify([locale, options]);
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(locale, options);
  formatters.set(key, formatter);
  return formatter.format(ms);
}

/** "Mar 5, 2025" on a phone set to American English. */
export function formatDate(moment: Moment): string {
  return formatMoment(moment, DAY_MONTH_YEAR);
}

/** "5 Mar 2025" on every phone. */
export function formatBritishDate(moment: Moment): string {
  return formatMoment(moment, DAY_MONTH_YEAR, 'en-GB');
}

/** "7:45 PM" on a phone set to American English; null when the moment does not parse. */
export function clockTime(moment: Moment): string | null {
  return formatMoment(moment, { hour: 'numeric', minute: '2-digit' }) || null;
}
