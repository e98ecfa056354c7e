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

/** Lagos has no daylight saving. */
export const LAGOS_OFFSET_MS = 3_600_000;
export const WEEKDAY_LABELS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'] as const;

const DAY_MS = 86_400_000;

/** "YYYY-MM-DD". */
export function lagosDateKey(now: number): string {
  return inLagos(now).toISOString().slice(0, 10);
}

export function isTodayCurrent(record: { readonly date: string } | null | undefined, now: number): boolean {
  return record?.date === lagosDateKey(now);
}

/** Monday to Sunday of the week that holds `now`. */
export function lagosWeekDays(now: number): LagosWeekDay[] {
  const today = (inLagos(now).getUTCDay() + 6) % 7;
  return WEEKDAY_LABELS.map((label, index) => {
    const moment = now + (index - today) * DAY_MS;
    const day = inLagos(moment).getUTCDate();
    return { date: lagosDateKey(moment), label, day, isToday: index === today, isPast: index < today };
  });
}

/** Strictly after `now`. */
export function nextLagosMidnight(now: number): number {
  return (Math.floor((now + LAGOS_OFFSET_MS) / DAY_MS) + 1) * DAY_MS - LAGOS_OFFSET_MS;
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

/** A date whose UTC fields read as the time in Lagos. */
function inLagos(moment: number): Date {
  return new Date(moment + LAGOS_OFFSET_MS);
}
