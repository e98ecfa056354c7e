/*
 * Builds the answers that lead a practising player towards real games: tonight's event with its
 * warm-up, the place a practice score would have reached, and a level for every game entered. The
 * figures are computed on request from the stored groups, and no handler here changes a group.
 * Rankings come from standings and prizes from the shared prize rules, so they follow the same
 * split as the groups themselves.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type {
  GameNightInfo,
  GameNightWarmup,
  PlayerLevel,
  PracticeNudgeInfo,
} from '../../../src/account/accountExtrasTypes';
import { isoTime } from '../../core/clock';
import { homeCurrency, playerById } from '../../core/players';
import { queryOf } from '../../http/input';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { GAMES } from './games';
import { groupsOf, allGroups, bestScore, dailyGroup, memberOf, standings } from './groups';
import { levelOf } from './levels';
import { boardOffer, CORRIDORS, type Corridor } from './offers';
import { paidPlaces, sharePlaces } from './prizes';
import { dailyWindow, isOpen } from './programme';
import type { Group } from './records';
import { warmupPrize } from './tournamentView';

const POINTS_PER_PLACE = 10;
const LEVEL_LABELS = { ROOKIE: 'Rookie', REGULAR: 'Regular', PRO: 'Pro' } as const;

/**
 * A currency that isn't among the corridors becomes undefined instead of an error, and the route
 * then falls back to the player's home currency.
 */
const nightQuery = v.object({ currency: v.fallback(v.optional(v.picklist(CORRIDORS)), undefined) });
/**
 * Query values arrive as text, so the score is converted here. Text that isn't a number becomes
 * NaN, which the practice route has to handle.
 */
const nudgeQuery = v.object({ game_slug: v.string(), score: v.pipe(v.string(), v.transform(Number)) });

/** What draws somebody who practises into a real game: tonight's event, a comparison, a level. */
export function gameNightRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/game-night', async (request) => {
    const player = signedIn(service, request);
    return gameNight(service, player.user.id, queryOf(request, nightQuery).currency ?? homeCurrency(player));
  });

  /** The place that a practice score would have taken in the latest paid group of its game that has settled. */
  api.get('/v1/me/practice-nudge', async (request): Promise<{ nudge?: PracticeNudgeInfo | null }> => {
    const currency = homeCurrency(signedIn(service, request));
    const { game_slug, score } = queryOf(request, nudgeQuery);
    // Groups are listed oldest first, so the last match is the one created most recently, which
    // needn't be the one that settled last.
    const group = allGroups(service).findLast(
      ({ status, game, offer }) =>
        status === 'SETTLED' && game.slug === game_slug && offer.currency === currency && offer.entry > 0,
    );
    // Written as a negation so that NaN is turned away along with zero and negative scores; `score
    // <= 0` would let NaN through.
    if (!group || !(score > 0)) return { nudge: null };
    // The practice score is ranked as if its player had taken part. With best scores of 500 and
    // 300, a practice score of 400 gives 500, 400, 300 and lands at index 1.
    const scores = [...standings(group).map(({ member }) => bestScore(member)), score].sort((a, b) => b - a);
    // The extra player counts both as an entry and as a scorer, hence the added one. On a tie
    // indexOf finds the first equal score, so the practice score takes the best of the tied
    // positions.
    const share = sharePlaces(paidPlaces(group, group.members.length + 1, scores.length), scores)[
      scores.indexOf(score)
    ];
    return {
      nudge: share && { rank: share.rank, entry_fee: group.offer.entry, currency, would_have_won: share.amount },
    };
  });

  api.get('/v1/me/levels', async (request) => {
    const { user } = signedIn(service, request);
    const entered = new Set(groupsOf(service, user.id).map((group) => group.game));
    // Filtering the catalogue, not the groups, lists a game once however often it was entered, and
    // in catalogue order.
    const levels = GAMES.filter((game) => entered.has(game)).map((game): PlayerLevel => {
      const level = levelOf(service, user.id, game);
      return { game_id: game.id, game_name: game.name, level, label: LEVEL_LABELS[level] };
    });
    return { levels };
  });
}

function gameNight(service: Service, playerId: string, currency: Corridor): GameNightInfo {
  const now = service.clock.now();
  const offer = boardOffer('game_night', currency);
  const window = dailyWindow('game_night', currency, now);
  const group = dailyGroup(service, offer, now);
  // Before the first entry of the day there is no group, and the table is simply empty.
  const ranked = group ? standings(group) : [];
  // Points count up from the bottom: with three ranked players, rank 1 gets (3 - 1 + 1) * 10 = 30
  // points and rank 3 gets 10.
  const table = ranked.map(({ member, rank }) => ({
    rank,
    username: playerById(service, member.playerId).user.username,
    points: (ranked.length - rank + 1) * POINTS_PER_PLACE,
    me: member.playerId === playerId,
  }));
  return {
    tonight: true,
    featured_game_name: window.game.name,
    starts_at: isoTime(window.opensAt),
    ends_at: isoTime(window.closesAt),
    currency,
    fee_tiers_down: 1,
    table,
    mine: table.find((row) => row.me) ?? null,
    table_prizes: [],
    // Home puts a join button beside each board that is named here, and a board takes no entries before it opens.
    night:
      now < window.opensAt
        ? null
        : { tournament_id: offer.id, entry_price: offer.entry, ...attendance(group, playerId) },
    warmup: warmup(service, playerId, currency),
  };
}

function warmup(service: Service, playerId: string, currency: Corridor): GameNightWarmup | null {
  const now = service.clock.now();
  const offer = boardOffer('warmup', currency);
  const window = dailyWindow('warmup', currency, now);
  if (now < window.opensAt) return null;
  const group = dailyGroup(service, offer, now);
  // Standings leave out members without a score, so somebody who has joined but not scored has no
  // place here, though attendance still reports their group.
  const mine = group && standings(group).find(({ member }) => member.playerId === playerId);
  return {
    // Once the warm-up is over, its button offers the free game instead.
    tournament_id: now < window.closesAt ? offer.id : boardOffer('sprint', currency).id,
    window: { starts_at: isoTime(window.opensAt), ends_at: isoTime(window.closesAt) },
    prizes: warmupPrize(offer).places_minor,
    me_level: levelOf(service, playerId, window.game),
    mine: mine ? { rank: mine.rank, paid: (mine.member.result?.paid ?? 0) > 0 } : null,
    live: isOpen(window, now),
    ...attendance(group, playerId),
  };
}

function attendance(group: Group | undefined, playerId: string) {
  // The group's id is given to its members alone; for anybody else, or when there is no group yet,
  // it is null.
  return { players: group?.members.length ?? 0, my_group_id: group && memberOf(group, playerId) ? group.id : null };
}
