import { DAY_MS } from '@/core/time/durations';
import { lagosDateKey, lagosMidnight, lagosWeekday } from '@/core/time/lagosTime';

// The daily programme runs on Lagos time. Callers pass `now` from the shared clock, so that what they show follows it.

export type LagosWeekDay = {
  readonly date: string;
  readonly label: string;
  /** The day of the month. */
  readonly day: number;
  readonly isToday: boolean;
  readonly isPast: boolean;
};

type Closing = { readonly closes_at?: string | null };
type Boards = { readonly pot?: Closing | null; readonly free?: Closing | null };

const WEEKDAY_LABELS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'] as const;

export function isTodayCurrent(record: { readonly date: string } | null | undefined, now: number): boolean {
  return record?.date === lagosDateKey(now);
}

/** Monday to Sunday of the week that holds `now`. */
export function lagosWeekDays(now: number): LagosWeekDay[] {
  const today = (lagosWeekday(now) + 6) % 7;
  return WEEKDAY_LABELS.map((label, index) => {
    const date = lagosDateKey(now + (index - today) * DAY_MS);
    return { date, label, day: Number(date.slice(-2)), isToday: index === today, isPast: index < today };
  });
}

/** Strictly after `now`. */
function nextLagosMidnight(now: number): number {
  return lagosMidnight(now) + DAY_MS;
}

/** The next moment at which today's programme changes: a board closes or the day ends. */
export function nextHomeBoundary(today: Boards | null | undefined, now: number): number {
  const closings = [today?.pot, today?.free].map((board) => Date.parse(board?.closes_at ?? ''));
  return Math.min(nextLagosMidnight(now), ...closings.filter((closing) => closing > now));
}

/** A closing time that can't be read counts as past. */
export function boardOpen(board: Closing | null | undefined, now: number): boolean {
  if (!board) return false;
  return !board.closes_at || Date.parse(board.closes_at) > now;
}
