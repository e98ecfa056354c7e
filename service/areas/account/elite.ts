/*
 * Moves players into and out of Elite games and pays those who play enough of them a weekly bonus.
 * An opt-in stores its time, and that time decides both when the player may leave and which games
 * count. A player can also be Elite without such a time, through results, and then cannot opt out.
 * The weekly run and the state shown to the player count games with the same function, so the two
 * agree.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { EliteState } from '../../../src/account/elite/eliteTypes';
import { DAY_MS } from '../../../src/core/time/durations';
import { lagosDateKey, lagosMidnight, lagosWeekday } from '../../../src/core/time/lagosTime';
import { isoTime } from '../../core/clock';
import { credit } from '../../core/ledger';
import { homeCurrency } from '../../core/players';
import { schedule } from '../../core/timeline';
import { bodyOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { groupsOf, memberOf } from '../tournaments/groups';

const BINDS_MS = 14 * DAY_MS;
const WEEK_MS = 7 * DAY_MS;
const GAMES_NEEDED = 5;
/** Bonus, in minor units. */
const REWARDS = { NGN: { base: 50_000, win_extra: 25_000 }, GHS: { base: 500, win_extra: 250 } } as const;

export function eliteRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/elite/me', async (request) => stateOf(service, signedIn(service, request)));

  api.post('/v1/elite/opt-in', async (request) => {
    const player = signedIn(service, request);
    // Only checks the body: without a literal true the opt-in stops here.
    bodyOf(request, v.object({ understood: v.literal(true, 'Please confirm that you understand.') }));
    if (player.user.is_staff === 'Yes') throw new Refusal(403, 'Staff can already join every game.');
    // Asking again, as after a lost answer, does not start the wait over.
    if (!player.isElite) service.world.account.eliteOptIns.set(player.user.id, service.clock.now());
    player.isElite = true;
    return stateOf(service, player);
  });

  api.post('/v1/elite/opt-out', async (request) => {
    const player = signedIn(service, request);
    const { elite, may_switch_back, switch_back_from: from } = stateOf(service, player);
    // A player who is not Elite passes and simply gets the state back. For one who is Elite
    // through results there is no date, so the second message is used.
    if (elite && !may_switch_back) {
      const day = from && lagosDateKey(Date.parse(from));
      throw new Refusal(
        409,
        day ? `You can return to regular games from ${day}.` : 'Your results keep you in Elite games.',
      );
    }
    // The time goes too, so a later opt-in starts a new 14 days.
    service.world.account.eliteOptIns.delete(player.user.id);
    player.isElite = false;
    return stateOf(service, player);
  });
}

/** Each Monday at midnight in Lagos, for the week that has just ended. */
export function payEliteRewardsWeekly(service: Service): void {
  // Fixed when the run is scheduled. By the time it fires a new week has begun, and the games must
  // be counted from the start of the old one.
  const start = weekStart(service.clock.now());
  schedule(service, start + WEEK_MS, () => {
    const { lastEliteRewards } = service.world.account;
    // Cleared before paying, so that `last_week` cannot show a reward from an earlier week to a
    // player who earned none this time.
    lastEliteRewards.clear();
    for (const player of service.world.players.values()) {
      if (!player.isElite) continue;
      const { games, needed, base, won, win_extra, currency } = weekOf(service, player, start);
      if (games < needed) continue;
      // One win or several add the extra once: in naira, five games with two wins pay 50,000 +
      // 25,000 = 75,000.
      const reward = { amount: base + (won ? win_extra : 0), currency };
      const row = { ...reward, playerId: player.user.id, description: 'Weekly Elite reward' };
      credit(service, { ...row, type: 'BONUS_CREDIT' }, 'house', 'bonus');
      lastEliteRewards.set(player.user.id, reward);
    }
    // Schedules the following Monday, with a start taken from the clock anew.
    payEliteRewardsWeekly(service);
  });
}

function stateOf(service: Service, player: Player): EliteState {
  const { eliteOptIns, lastEliteRewards } = service.world.account;
  const { user, isElite } = player;
  const now = service.clock.now();
  const optedInAt = eliteOptIns.get(user.id);
  // Null means that there was no opt-in, which is read as Elite by results and gives no date for
  // switching back.
  const freeFrom = optedInAt === undefined ? null : optedInAt + BINDS_MS;
  const isStaff = user.is_staff === 'Yes';
  return {
    elite: isElite,
    source: freeFrom === null ? 'results' : 'opt_in',
    staff_player: isStaff,
    may_go_elite: !isElite && !isStaff,
    may_switch_back: freeFrom !== null && now >= freeFrom,
    switch_back_from: freeFrom === null ? null : isoTime(freeFrom),
    weekly: isElite ? { ...weekOf(service, player, weekStart(now)), last_week: lastEliteRewards.get(user.id) } : null,
  };
}

/** Counts the paid games that the player joined as an Elite player since `start` and played to a result. */
function weekOf(service: Service, player: Player, start: number) {
  const { id } = player.user;
  // An opt-in in the middle of the week moves the start forward, so games joined before it do not
  // count. Without an opt-in the week's own start holds.
  const since = Math.max(start, service.world.account.eliteOptIns.get(id) ?? 0);
  // A game that does not count yields an empty array, which flatMap drops. What remains is one
  // rank per counted game, so the length is the number of games and a 1 among them is a win.
  const ranks = groupsOf(service, id).flatMap((group) => {
    const member = memberOf(group, id);
    return group.offer.entry > 0 && member?.result && member.joinedAt >= since ? member.result.rank : [];
  });
  const currency = homeCurrency(player);
  return { ...REWARDS[currency], currency, games: ranks.length, needed: GAMES_NEEDED, won: ranks.includes(1) };
}

function weekStart(time: number): number {
  // Goes back to Monday's midnight: weekday 1 goes back 0 days, weekday 3 goes back 2 and weekday
  // 0 goes back 6. Whole days can be subtracted because Lagos has no summer time.
  return lagosMidnight(time) - ((lagosWeekday(time) + 6) % 7) * DAY_MS;
}
