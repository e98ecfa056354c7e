import { formatMoment } from '@/core/time/dateTexts';
import { calendarDaysBetween, type Moment, timeOf } from '@/core/time/durations';

/** "expires tomorrow", by the phone's calendar; empty when the date is unknown or past. */
export function bonusExpiryText(expiresAt: Moment, nowMs: number): string {
  const expiry = timeOf(expiresAt);
  if (expiry === null) return '';
  const days = calendarDaysBetween(nowMs, expiry);
  if (days < 0) return '';
  if (days === 0) return 'expires today';
  if (days === 1) return 'expires tomorrow';
  if (days <= 7) return `expires in ${days} days`;
  return `expires ${formatMoment(expiry, { day: 'numeric', month: 'short' })}`;
}
