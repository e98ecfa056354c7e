import { dotted } from '@/core/text/dotted';
import { clockTime, formatMoment } from '@/core/time/dateTexts';
import { money } from '@/home/boardTexts';
import type { ScheduleDay, SchedulePot } from '@/home/homeTypes';

/** "Friday 7 Mar". */
export function dayTitle({ date, weekday_name }: Pick<ScheduleDay, 'date' | 'weekday_name'>): string {
  const [year = 1970, month = 1, day = 1] = date.split('-').map(Number);
  return `${weekday_name} ${day} ${formatMoment(Date.UTC(year, month - 1, day), { month: 'short', timeZone: 'UTC' })}`;
}

/** A pot that runs for several days names its closing day on its first day, and no price on the others. */
export function potLine(pot: SchedulePot, currency: string): string {
  if (pot.continuing) return dotted(`${pot.label} continues`, pot.game?.name) + closesPart(pot.closes_at);
  const weekday = (pot.span_days ?? 1) > 1 ? `${formatMoment(pot.closes_at, { weekday: 'short' })} ` : '';
  return dotted(pot.label, pot.game?.name, `${money(pot.price, currency)} entry`) + closesPart(pot.closes_at, weekday);
}

/** " · closes 10:00 PM", or nothing when the time can't be read. */
export function closesPart(time: string | null | undefined, weekday = ''): string {
  const clock = clockTime(time);
  return clock ? ` · closes ${weekday}${clock}` : '';
}
