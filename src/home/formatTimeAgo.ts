import { formatAge } from '@/core/time/age';
import { formatMoment } from '@/core/time/dateTexts';
import type { Moment } from '@/core/time/durations';

/** "just now", "5m ago", "2d ago", and after a week the date in the phone's own form. */
export function formatTimeAgo(moment: Moment, nowMs: number): string {
  return formatAge(moment, nowMs, { date: (ms) => formatMoment(ms, {}) });
}
