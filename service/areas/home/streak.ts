/*
 * Counts the days in a row on which a player visits, by the player's own clock, and adds a token
 * for every seventh. The route turns the time into a day number, afterVisit works out the next
 * streak from the stored one, and the result replaces it.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { DailyStreak } from '../../../src/account/accountExtrasTypes';
import { DAY_MS, MINUTE_MS } from '../../../src/core/time/durations';
import { queryOf } from '../../http/input';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import type { Streak } from './records';

const DAYS_PER_TOKEN = 7;
/**
 * With -Infinity as the last day, a first visit is later than it but never the day after it, so
 * the run starts at 1.
 */
const NO_STREAK: Streak = { lastDay: -Infinity, current: 0, longest: 0, tokens: 0 };

/** Minutes east of UTC, within the zones that exist. */
const offsetQuery = v.object({
  offset_minutes: v.optional(
    v.pipe(v.string(), v.transform(Number), v.integer(), v.minValue(-720), v.maxValue(840)),
    '0',
  ),
});

export function streakRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/me/streak', async (request): Promise<DailyStreak> => {
    const { user } = signedIn(service, request);
    const { streaks } = service.world.home;
    // At 23:30 UTC an offset of 60 gives 00:30, so the visit counts for the next day.
    const day = Math.floor((service.clock.now() + queryOf(request, offsetQuery).offset_minutes * MINUTE_MS) / DAY_MS);
    const streak = afterVisit(streaks.get(user.id) ?? NO_STREAK, day);
    streaks.set(user.id, streak);
    const { current, longest, tokens } = streak;
    return { current, longest, tokens, token_granted: current >= DAYS_PER_TOKEN };
  });
}

/** A day counts once, also when the player travels west and meets it again. */
function afterVisit(streak: Streak, day: number): Streak {
  if (day <= streak.lastDay) return streak;
  // A gap restarts the run at 1, while the longest run and the tokens stay. Tokens are added when
  // the run reaches 7, 14, 21 and so on.
  const current = day === streak.lastDay + 1 ? streak.current + 1 : 1;
  return {
    lastDay: day,
    current,
    longest: Math.max(streak.longest, current),
    tokens: streak.tokens + (current % DAYS_PER_TOKEN === 0 ? 1 : 0),
  };
}
