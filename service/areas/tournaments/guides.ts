/*
 * Answers requests for the prize guide and the Lagos week, and keeps a player's evening reminders.
 * The guide and the programme are worked out afresh for each request from the offers, the prize
 * rules and the service clock. The reminders are the state it changes: one set of dates per
 * player, held in `service.world.tournaments`. Setting a reminder adds the date and schedules a
 * job, while removing one takes away just the date. The job looks in the set when it runs, so the
 * set decides whether a notification goes out.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { DAY_MS, HOUR_MS } from '../../../src/core/time/durations';
import { lagosDateKey, lagosMidnight, lagosWeekday } from '../../../src/core/time/lagosTime';
import type { ScheduleDay, ScheduleWeek } from '../../../src/home/homeTypes';
import type { PrizeGuide, PrizeGuideExample } from '../../../src/home/prizes/prizeGuideTypes';
import { acceptsBonus } from '../../../src/tournaments/entryRules';
import { isoTime } from '../../core/clock';
import { homeCurrency } from '../../core/players';
import { schedule } from '../../core/timeline';
import { bodyOf, paramOf, queryOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { notify } from '../notifications/notify';
import {
  boardOffer,
  bonusTerms,
  CORRIDORS,
  feePercentOf,
  isBoard,
  OFFERS,
  quickOffers,
  type Corridor,
  type Offer,
} from './offers';
import { LADDER, prizeExample, WINNER_PERCENT } from './prizes';
import { dailyWindow, gamesOn, isOpen } from './programme';

/**
 * Player counts for the worked examples. They are also sent as `fields`, so each example's rows
 * line up with that list by position.
 */
const EXAMPLE_FIELDS = [2, 3, 5, 10, 20];
/** 7:45 pm in Lagos, a quarter of an hour before Game Night. */
const REMINDER_MS = 19.75 * HOUR_MS;

const corridorQuery = v.object({ corridor: v.optional(v.picklist(CORRIDORS)) });
const reminderRequest = v.object({ date: v.pipe(v.string(), v.isoDate()) });

/** What is published ahead: the fees and shares, and the week's programme with its reminders. */
export function guideRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/prize-guide', async (request) => prizeGuide(corridorOf(service, request)));

  api.get('/v1/schedule/week', async (request): Promise<ScheduleWeek> => {
    const now = service.clock.now();
    const corridor = corridorOf(service, request);
    // The formula takes Sunday as 0 and turns the weekday into days since Monday: Wednesday gives
    // (3 + 6) % 7 = 2, and Sunday gives 6, so Sunday closes the week instead of opening it. Lagos
    // keeps one UTC offset all year, so adding `DAY_MS` lands on midnight again.
    const monday = lagosMidnight(now) - ((lagosWeekday(now) + 6) % 7) * DAY_MS;
    return {
      corridor,
      today: lagosDateKey(now),
      days: Array.from({ length: 7 }, (_, day) => scheduleDay(corridor, monday + day * DAY_MS, now)),
      reminded: [...remindersOf(service, signedIn(service, request).user.id)],
    };
  });

  api.post('/v1/schedule/remind', async (request) => {
    const playerId = signedIn(service, request).user.id;
    const { date } = bodyOf(request, reminderRequest);
    // The fixed +01:00 makes this midnight in Lagos whatever the server's own time zone, so the
    // reminder falls at 18:45 UTC on that date.
    const at = Date.parse(`${date}T00:00:00+01:00`) + REMINDER_MS;
    // Written as a negation so that a date that parses to NaN is refused too; `at <= now` would
    // let it through to the scheduler.
    if (!(at > service.clock.now())) throw new Refusal(422, "That evening's reminder time has passed.");
    remindersOf(service, playerId).add(date);
    // Asking twice for one date schedules two jobs but keeps one entry in the set. The first job
    // to run removes the entry, and the second finds nothing and stays silent.
    schedule(service, at, () => remind(service, playerId, date));
    return { date };
  });

  api.delete('/v1/schedule/remind/:date', async (request) => {
    const date = paramOf(request, 'date');
    // The scheduled job stays in place; without its date in the set it does nothing.
    remindersOf(service, signedIn(service, request).user.id).delete(date);
    return { date };
  });
}

/** The corridor that the query asks for, or else the player's own. */
export function corridorOf(service: Service, request: FastifyRequest): Corridor {
  const player = signedIn(service, request);
  return queryOf(request, corridorQuery).corridor ?? homeCurrency(player);
}

/** The programme of the Lagos day that begins at `midnight`. */
export function scheduleDay(corridor: Corridor, midnight: number, now: number): ScheduleDay {
  // Both windows are looked up at the day's midnight, so they belong to the day shown, while
  // `isOpen` below judges them at `now`. `midnight` must be exact, because `is_today` compares it
  // for equality.
  const [pot, free] = [dailyWindow('daily_pot', corridor, midnight), dailyWindow('free_daily', corridor, midnight)];
  const { name: label, entry: price } = boardOffer('daily_pot', corridor);
  return {
    date: lagosDateKey(midnight),
    weekday_name: new Date(midnight).toLocaleDateString('en-GB', { weekday: 'long', timeZone: 'Africa/Lagos' }),
    is_today: midnight === lagosMidnight(now),
    is_past: midnight < lagosMidnight(now),
    games: gamesOn(midnight).map(({ slug, name }) => ({ slug, name })),
    pot: {
      label,
      price,
      game: { slug: pot.game.slug, name: pot.game.name },
      closes_at: isoTime(pot.closesAt),
      open: isOpen(pot, now),
      span_days: 1,
      continuing: false,
    },
    quick_prices: quickOffers(corridor).map((offer) => offer.entry),
    free_game: { name: free.game.name },
    free_closes_at: isoTime(free.closesAt),
    global: true,
  };
}

function prizeGuide(currency: Corridor): PrizeGuide {
  const offers = OFFERS.filter((offer) => offer.currency === currency && !isBoard(offer));
  // The set keeps the order in which tiers first appear among the offers. Each tier comes from at
  // least one offer, so `entries` is never empty and its minimum and maximum are finite.
  const tiers = [...new Set(offers.map((offer) => offer.tier))].map((tier) => {
    const entries = offers.filter((offer) => offer.tier === tier).map((offer) => offer.entry);
    return {
      tier,
      fee_percent: feePercentOf(tier),
      entry_from: Math.min(...entries),
      entry_to: Math.max(...entries),
      entries,
      allows_bonus: acceptsBonus(bonusTerms(tier)),
    };
  });
  return {
    currency,
    tiers,
    free_prize: boardOffer('free_daily', currency).housePrize,
    winner_percent: WINNER_PERCENT,
    ladder: LADDER,
    fields: EXAMPLE_FIELDS,
    examples: offers.map(guideExample),
  };
}

function guideExample(offer: Offer): PrizeGuideExample {
  const feePercent = feePercentOf(offer.tier);
  const rows = EXAMPLE_FIELDS.map((players) => {
    const example = prizeExample({ offer, feePercent }, players);
    const gross_pool = players * offer.entry;
    // The last paid place as a multiple of the entry: a last prize of 750 on an entry of 500 gives
    // 1.5, and an example without places gives 0.
    const last_place_multiple = (example.places.at(-1)?.amount ?? 0) / offer.entry;
    return { ...example, gross_pool, fee_total: gross_pool - example.net_pool, last_place_multiple };
  });
  return { tier: offer.tier, entry: offer.entry, fee_percent: feePercent, rows };
}

function remindersOf(service: Service, playerId: string): Set<string> {
  const { reminders } = service.world.tournaments;
  // Hands out the stored set itself, not a copy, so the callers' `add` and `delete` take effect at
  // once. A first look, even by a read, stores an empty set.
  const dates = reminders.get(playerId) ?? new Set();
  reminders.set(playerId, dates);
  return dates;
}

function remind(service: Service, playerId: string, date: string): void {
  // `delete` tells whether the date was still there, so this one call both checks the reminder and
  // uses it up.
  if (!remindersOf(service, playerId).delete(date)) return;
  const games = gamesOn(service.clock.now()).map((game) => game.name);
  notify(service, playerId, {
    category: 'engagement',
    kind: 'schedule_reminder',
    title: "Tonight's games",
    body: `${games.join(', ')}. The daily pot closes at 10 pm.`,
    deep_link: '/user/tournaments',
    source_kind: 'system',
  });
}
