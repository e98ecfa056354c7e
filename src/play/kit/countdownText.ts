/*
 * Turns a number of seconds, or a deadline, into display text. The seconds are split into parts
 * once, and the variant then picks which parts appear; 'inline' and 'absolute' both reach the last
 * branch.
 */
import { twoDigits } from '@/core/text/twoDigits';

export type CountdownVariant = 'attempt' | 'lobby' | 'inline' | 'absolute';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Formats the remaining seconds for a variant. */
export function countdownText(seconds: number, variant: CountdownVariant): string {
  const days = Math.floor(seconds / DAY);
  const hours = Math.floor((seconds % DAY) / HOUR);
  const minutes = Math.floor((seconds % HOUR) / MINUTE);
  const rest = seconds % MINUTE;
  if (variant === 'attempt') {
    // Days count as hours here: 90000 seconds give 25, while the last branch gives "1d 1h".
    const wholeHours = Math.floor(seconds / HOUR);
    return wholeHours > 0
      ? `${wholeHours}:${twoDigits(minutes)}:${twoDigits(rest)}`
      : `${twoDigits(minutes)}:${twoDigits(rest)}`;
  }
  if (variant === 'lobby') {
    if (days > 0) return `${days}d ${twoDigits(hours)}:${twoDigits(minutes)}`;
    return hours > 0
      ? `${twoDigits(hours)}:${twoDigits(minutes)}:${twoDigits(rest)}`
      : `${twoDigits(minutes)}:${twoDigits(rest)}`;
  }
  if (days > 0) return `${days}d ${hours}h`;
  if (hours > 0) return `${hours}h ${minutes}m`;
  // Seconds show only below a minute: 90 gives "1m" and 59 gives "59s".
  return minutes > 0 ? `${minutes}m` : `${rest}s`;
}

/** Formats a deadline as a local date and time. */
export function absoluteText(deadline: Date): string {
  try {
    return deadline.toLocaleString(undefined, { month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' });
  } catch {
    // This fallback is in UTC, not local time.
    return deadline.toUTCString();
  }
}
