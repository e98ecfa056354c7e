import type { FastifyInstance } from 'fastify';

import { orderStandings } from '../../../src/tournaments/orderStandings';
import { credit } from '../../core/ledger';
import type { Room } from '../../core/rooms';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { attemptsIn, deadlineOf, isRunning } from '../play/attempts';
import { FEE_PERCENT, newGroup, TOURNAMENT, type Group, type Winner } from './seedGroups';

/** Scores that phones kept while they were offline still count this long after the end. */
const SETTLE_MS = 3 * 60 * 1000;

/** Shares of the pool in percent, first place first, by the number of players who scored. */
const SHARES = [[], [100], [70, 30], [50, 30, 20]] as const;

export function groupRoutes(api: FastifyInstance, service: Service): void {
  api.addHook('onRequest', async () => keepGroupsGoing(service));

  api.get<{ Params: { id: string } }>('/v1/groups/:id', async (request) => {
    const player = signedIn(service, request);
    return snapshot(service, groupById(service, request.params.id), player.user.id);
  });
}

export const groupRoom: Room = {
  kind: 'group',
  idField: 'groupId',
  typingIdField: 'group_id',
  refusal: (service, playerId, id) =>
    service.world.groups.get(id)?.memberIds.includes(playerId) ? null : 'not_member',
};

export function groupById(service: Service, id: string): Group {
  const group = service.world.groups.get(id);
  if (!group) throw new Refusal(404, 'This game was not found.');
  return group;
}

export function bestScore(service: Service, group: Group, playerId: string): number {
  const now = service.clock.now();
  const rival = group.rivalScores.filter((one) => one.playerId === playerId && one.at <= now).map((one) => one.score);
  const own = attemptsIn(service, group.id, playerId).map((attempt) =>
    attempt.result && 'score' in attempt.result ? attempt.result.score : 0,
  );
  return Math.max(0, ...rival, ...own);
}

/** Pays what is due and opens the next group of a game whose last one has ended. */
function keepGroupsGoing(service: Service): void {
  const now = service.clock.now();
  const { groups } = service.world;
  const open = new Set([...groups.values()].filter((group) => group.endsAt > now).map((group) => group.game.slug));
  for (const group of groups.values()) {
    if (!group.winners && now >= group.endsAt + SETTLE_MS) settle(service, group);
    if (open.has(group.game.slug)) continue;
    open.add(group.game.slug);
    const next = newGroup(group.game, `group-${group.game.slug}-${now}`, group.memberIds, now);
    groups.set(next.id, next);
  }
}

function settle(service: Service, group: Group): void {
  const { ranked, breakdown } = prizePlaces(service, group);
  group.winners = breakdown.flatMap((place, index): Winner[] => {
    const member = ranked[index];
    if (!member) return [];
    const { user_id, username } = member;
    return [
      {
        _id: `${group.id}-${place.rank}`,
        user_id,
        ...(username && { username }),
        rank: place.rank,
        amount: place.amount,
        currency: TOURNAMENT.currency,
      },
    ];
  });
  for (const winner of group.winners) {
    const { user_id: playerId, currency, amount } = winner;
    const row = { playerId, currency, amount, description: TOURNAMENT.name, reference: group.id };
    credit(service, { ...row, type: 'TOURNAMENT_WIN' }, 'house', 'cash');
  }
}

function snapshot(service: Service, group: Group, playerId: string) {
  const now = service.clock.now();
  const member = group.memberIds.includes(playerId);
  const attempts = attemptsIn(service, group.id, playerId);
  const latest = attempts.at(-1);
  return {
    group: {
      _id: group.id,
      status: group.winners ? 'SETTLED' : now >= group.endsAt ? 'ENDED' : 'STARTED',
      member_count: group.memberIds.length,
      users_limit: TOURNAMENT.group_users_limit,
      invite_code: group.boardSeed.toString(36).toUpperCase().slice(0, 6),
      is_private: false,
      fill_deadline_at: new Date(group.startsAt).toISOString(),
      competition_ends_at: new Date(group.endsAt).toISOString(),
      created: new Date(group.startsAt).toISOString(),
    },
    tournament: TOURNAMENT,
    game: { name: group.game.name, slug: group.game.slug },
    members: members(service, group),
    winners: group.winners ?? [],
    ...(member && {
      your_membership: {
        user_id: playerId,
        status: latest && isRunning(latest, now) ? 'PLAYING' : 'JOINED',
        attempts_used: attempts.length,
      },
    }),
    ...(latest && {
      your_attempt: {
        play_state: isRunning(latest, now) ? 'in_play' : 'ended',
        deadline_at: new Date(deadlineOf(latest)).toISOString(),
      },
    }),
    prize: prize(service, group, playerId),
  };
}

function members(service: Service, group: Group) {
  const now = service.clock.now();
  return group.memberIds.map((id) => {
    const user = service.world.players.get(id)?.user;
    const rivalAttempts = group.rivalScores.filter((one) => one.playerId === id && one.at <= now).length;
    return {
      _id: `${group.id}-${id}`,
      user_id: id,
      ...(user?.username && { username: user.username }),
      ...(user?.avatar && { avatar_url: user.avatar }),
      best_score: bestScore(service, group, id),
      attempts_used: rivalAttempts + attemptsIn(service, group.id, id).length,
      joined_at: new Date(group.startsAt).toISOString(),
    };
  });
}

/** Who has scored, best first. */
function standings(service: Service, group: Group) {
  return orderStandings(members(service, group)).filter((member) => member.best_score > 0);
}

/** The pool after the fee, split to the last minor unit: what rounding leaves goes to the first. */
function prizePlaces(service: Service, group: Group) {
  const gross = group.memberIds.length * TOURNAMENT.entry_price;
  const net = gross - Math.ceil((gross * FEE_PERCENT) / 100);
  const ranked = standings(service, group);
  const shares = SHARES[Math.min(ranked.length, SHARES.length - 1)] ?? [];
  const amounts = shares.map((percent) => Math.floor((net * percent) / 100));
  const left = net - amounts.reduce((sum, amount) => sum + amount, 0);
  const breakdown = shares.map((percent, index) => ({
    rank: index + 1,
    percent,
    amount: (amounts[index] ?? 0) + (index === 0 ? left : 0),
  }));
  return { ranked, gross, net, breakdown };
}

function prize(service: Service, group: Group, playerId: string) {
  const { ranked, gross, net, breakdown } = prizePlaces(service, group);
  const place = ranked.findIndex((member) => member.user_id === playerId);
  const top = breakdown[0]?.amount ?? net;
  return {
    is_free: false,
    net_pool: net,
    breakdown,
    rules: {
      fee_percent: FEE_PERCENT,
      per_entry_net: TOURNAMENT.entry_price - Math.ceil((TOURNAMENT.entry_price * FEE_PERCENT) / 100),
      winner_takes_all: false,
      winner_percent: 50,
      paid_places: 3,
      two_player_share: 70,
      is_leaderboard: false,
      tier: TOURNAMENT.tier,
      entries_in: group.memberIds.length,
      gross_pool: gross,
    },
    your_line:
      place < 0
        ? { kind: 'finish_first', rank: ranked.length + 1, amount: top }
        : { kind: 'standing', rank: place + 1, amount: breakdown[place]?.amount ?? 0 },
    projected_payouts: ranked
      .slice(0, breakdown.length)
      .map((member, index) => ({ user_id: member.user_id, amount: breakdown[index]?.amount ?? 0 })),
    currency: TOURNAMENT.currency,
  };
}
