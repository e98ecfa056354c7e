/*
 * Turns a deadline into a short text such as "Closes in 5m". The format functions differ only in
 * their wording and leave the arithmetic to `countdown`, while `groupTimeText` chooses which of a
 * group's times to use.
 */
import { now } from '@/core/device/clock';
import { MINUTE_MS, SECOND_MS, timeOf, type Moment } from '@/core/time/durations';
import { minutesText } from '@/core/time/spanTexts';

/**
 * Without `lastMinute`, the final minute reads "under a minute" after the lead.
 */
type Wording = { readonly over: string; readonly lead: string; readonly lastMinute?: (seconds: number) => string };

function formatJoinCloses(at: Moment, nowMs: number = now()): string {
  return countdown(at, nowMs, { over: 'Joining closes now', lead: 'Joining closes in' });
}

export function formatFillIn(at: Moment, nowMs: number = now()): string {
  return countdown(at, nowMs, { over: 'Closing now', lead: 'Fills in', lastMinute: (seconds) => `${seconds}s` });
}

export function formatCloseIn(at: Moment, nowMs: number = now()): string {
  return countdown(at, nowMs, { over: 'Closing now', lead: 'Closes in' });
}

/** A group that has the key `closes_at`, even as null, takes players while it plays: its fill deadline means nothing. */
export function groupTimeText(group: { closes_at?: Moment; fill_deadline_at?: Moment }, nowMs: number): string {
  return 'closes_at' in group ? formatJoinCloses(group.closes_at, nowMs) : formatFillIn(group.fill_deadline_at, nowMs);
}

function countdown(at: Moment, nowMs: number, { over, lead, lastMinute }: Wording): string {
  if (!at) return '';
  // A moment that `timeOf` can't read is taken as now, which leaves 0 ms and so gives the `over`
  // text. A missing one has already returned an empty text.
  const leftMs = (timeOf(at) ?? nowMs) - nowMs;
  if (leftMs <= 0) return over;
  if (leftMs < MINUTE_MS) return `${lead} ${lastMinute?.(Math.floor(leftMs / SECOND_MS)) ?? 'under a minute'}`;
  return `${lead} ${minutesText(Math.floor(leftMs / MINUTE_MS))}`;
}
