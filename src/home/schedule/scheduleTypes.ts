import * as v from 'valibot';

import { listOrEmpty, minorUnits, optionalFlag, optionalNumber, optionalText } from '@/core/api/schemas';

const rosterGame = v.object({ slug: v.string(), name: v.string() });

/** One large board on one of the day's games, which closes at night. */
export type SchedulePot = v.InferOutput<typeof schedulePot>;
const schedulePot = v.object({
  label: v.string(),
  game: v.nullish(rosterGame),
  /** 0 is free. */
  price: v.nullish(minorUnits, 0),
  closes_at: optionalText,
  open: optionalFlag,
  span_days: optionalNumber,
  /** The pot began on an earlier day and runs on into this one. */
  continuing: optionalFlag,
});

export type ScheduleDay = v.InferOutput<typeof scheduleDay>;
const scheduleDay = v.object({
  /** YYYY-MM-DD. */
  date: v.string(),
  weekday_name: v.string(),
  is_today: optionalFlag,
  is_past: optionalFlag,
  note: optionalText,
  games: listOrEmpty(rosterGame),
  pot: v.nullish(schedulePot),
  quick_prices: listOrEmpty(minorUnits),
  free_game: v.nullish(v.object({ name: v.string() })),
  free_closes_at: optionalText,
  /** Global games are open that day too. */
  global: optionalFlag,
});

/** The programme of the current week. The service decides which day is today. */
export type ScheduleWeek = v.InferOutput<typeof scheduleWeek>;
export const scheduleWeek = v.object({
  /** The currency of the week's prices. */
  corridor: v.nullish(v.string(), 'NGN'),
  today: v.string(),
  days: listOrEmpty(scheduleDay),
  /** The dates on which the player has a reminder. */
  reminded: listOrEmpty(v.string()),
});
