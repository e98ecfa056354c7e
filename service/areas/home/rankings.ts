/*
 * Ranks players and lists prizes over the last week, the last month or all time. Everything is
 * worked out from the tournament groups on each request: groupsIn picks those in the window,
 * prizesIn turns them into paid prizes, and the exported lists sort the outcome. Those lists come
 * back at full length, and the callers, here and in the home feed, cut them. Nothing is cached.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { DAY_MS } from '../../../src/core/time/durations';
import type {
  GlobalLeaderboard,
  LeaderboardEntry,
  LeaderboardWindow,
  RecentWin,
  WinsPage,
} from '../../../src/home/homeTypes';
import { convertByRate } from '../../../src/tournaments/entryRules';
import { isoTime } from '../../core/clock';
import { playerById } from '../../core/players';
import { queryOf } from '../../http/input';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { iconUrl } from '../tournaments/games';
import { allGroups, bestScore } from '../tournaments/groups';
import { ratePpm } from '../tournaments/offers';
import type { Group } from '../tournaments/records';
import { viewerOf, type Viewer } from '../tournaments/viewer';

/** Windows end now. A century stands for all time. */
const WINDOW_DAYS = { week: 7, month: 30, all: 36_500 } as const;
const BOARD_ROWS = 50;
const WINS_PER_PAGE = 20;

/**
 * Shared by both routes, though only the wins page reads `page`. Digits alone are accepted, so a
 * sign or a decimal point is refused. The default is the string '0' because it goes through the
 * same pipe and comes out as a number.
 */
const windowQuery = v.object({
  window: v.optional(v.picklist(['week', 'month', 'all']), 'week'),
  page: v.optional(v.pipe(v.string(), v.digits(), v.transform(Number)), '0'),
});

export function rankingRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/leaderboard/global', async (request): Promise<GlobalLeaderboard> => {
    const viewer = viewerOf(service, request);
    const { window } = queryOf(request, windowQuery);
    return {
      top_scorers: topScorers(service, viewer, window).slice(0, BOARD_ROWS),
      top_winners: topWinners(service, window).slice(0, BOARD_ROWS),
      window_days: WINDOW_DAYS[window],
    };
  });

  api.get('/v1/wins', async (request): Promise<WinsPage> => {
    signedIn(service, request);
    const { window, page } = queryOf(request, windowQuery);
    // Keeps everything from this page on, so that one slice gives both the rows and `has_more`.
    // With 45 wins, page 1 leaves 25 and has more, while page 2 leaves 5 and is the last. A page
    // past the end is empty.
    const rest = recentWins(service, window).slice(page * WINS_PER_PAGE);
    return { wins: rest.slice(0, WINS_PER_PAGE), page, has_more: rest.length > WINS_PER_PAGE, window };
  });
}

/** Every prize that was paid in the window, newest first. */
export function recentWins(service: Service, window: LeaderboardWindow): RecentWin[] {
  // Prizes of one group share a finishing time, so rank settles their order. Sorting in place
  // harms nothing, as prizesIn returns a new array.
  return prizesIn(service, window)
    .sort((a, b) => b.paidAt - a.paidAt || a.rank - b.rank)
    .map(({ group, playerId, rank, amount, currency, paidAt }) => ({
      ...playerFields(service, playerId),
      _id: `${group.id}-${playerId}`,
      tournament_name: group.offer.name,
      game_name: group.game.name,
      rank,
      amount,
      currency,
      paid_at: isoTime(paidAt),
    }));
}

/** By the worth of their prizes, with cedis counted at the service's rate. */
export function topWinners(service: Service, window: LeaderboardWindow): LeaderboardEntry[] {
  // `worth` puts both currencies on one scale and serves only for sorting. `totals` keeps the paid
  // amounts apart by currency, and those are what the entry shows.
  const winners = new Map<string, { count: number; worth: number; totals: Record<string, number> }>();
  for (const { playerId, amount, currency } of prizesIn(service, window)) {
    const winner = winners.get(playerId) ?? { count: 0, worth: 0, totals: {} };
    winner.count += 1;
    winner.worth += convertByRate(amount, ratePpm(currency, 'NGN'));
    winner.totals[currency] = (winner.totals[currency] ?? 0) + amount;
    winners.set(playerId, winner);
  }
  return [...winners]
    .sort(([, a], [, b]) => b.worth - a.worth)
    .map(([playerId, { count, totals }]) => ({
      ...playerFields(service, playerId),
      wins_count: count,
      total_winnings_by_currency: totals,
    }));
}

/** Each player's single best score. One that a fair-play check took out doesn't count. */
export function topScorers(service: Service, viewer: Viewer, window: LeaderboardWindow): LeaderboardEntry[] {
  // One run per membership, so a player in five groups can have five runs here. A fair-play label
  // drops only the membership that carries it; the player's runs in other groups still count.
  const runs = groupsIn(service, window)
    .flatMap(({ game, members }) => members.map((member) => ({ game, member, score: bestScore(member) })))
    .filter(({ member, score }) => score > 0 && !member.fairPlayLabel)
    .sort((a, b) => b.score - a.score);
  const best = new Map<string, LeaderboardEntry>();
  for (const { game, member, score } of runs) {
    // Runs go from the highest score down, so the first one met for a player is the best. The map
    // keeps the order of insertion, which makes its values the finished ranking.
    if (best.has(member.playerId)) continue;
    best.set(member.playerId, {
      ...playerFields(service, member.playerId),
      staff: playerById(service, member.playerId).user.is_staff === 'Yes',
      best_score: score,
      game_name: game.name,
      game_icon_url: iconUrl(viewer.origin, game),
      max_level: Math.max(0, ...member.attempts.map((attempt) => attempt.maxLevel)),
    });
  }
  return [...best.values()];
}

/** The groups that are live, or that finished within the window. */
function groupsIn(service: Service, window: LeaderboardWindow): Group[] {
  // For `all`, 36,500 days back from now lies before 1970, so no finishing time is too old.
  const since = service.clock.now() - WINDOW_DAYS[window] * DAY_MS;
  return allGroups(service).filter(({ finishedAt }) => finishedAt === null || finishedAt >= since);
}

/**
 * Gives one row for each member who was paid. Members without a result or with a prize of 0 yield
 * an empty array, which flatMap drops. So do members of groups that are still running, which
 * groupsIn lets through.
 */
function prizesIn(service: Service, window: LeaderboardWindow) {
  return groupsIn(service, window).flatMap((group) =>
    group.members.flatMap(({ playerId, payment: { currency }, result }) =>
      result && result.paid > 0 && group.finishedAt !== null
        ? [{ group, playerId, rank: result.rank, amount: result.paid, currency, paidAt: group.finishedAt }]
        : [],
    ),
  );
}

function playerFields(service: Service, playerId: string) {
  const { user, isElite } = playerById(service, playerId);
  // With `||` rather than `??`, an empty username or avatar is sent as null too.
  return { user_id: playerId, username: user.username || null, avatar_url: user.avatar || null, elite: isElite };
}
