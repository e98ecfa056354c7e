import { twoDigits } from '@/core/text/twoDigits';

export const MINUTE_STEP = 5;
const LAST_MINUTE = 24 * 60 - 1;

/** Whatever was stored, as a whole minute of the day. */
function minuteOfDay(stored: number | undefined): number {
  return Math.min(LAST_MINUTE, Math.max(0, Math.trunc(stored ?? 0) || 0));
}

/** The latest minute that the picker's wheels can show, at or before the stored one. */
export function onPickerStep(stored: number | undefined): number {
  const minute = minuteOfDay(stored);
  return minute - (minute % MINUTE_STEP);
}

/** "22:00" for 1320. */
export function minuteText(stored: number | undefined): string {
  const minute = minuteOfDay(stored);
  return `${twoDigits(Math.floor(minute / 60))}:${twoDigits(minute % 60)}`;
}
