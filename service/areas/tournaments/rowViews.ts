/*
 * Turns groups and offers into the list rows that the tournament routes return: open groups, open
 * leaderboards and a player's own groups. Each list is computed afresh from the service's records
 * and clock, and nothing is stored. The three kinds of row start from sharedFields and then add
 * their own, so a field set later in a row replaces a shared one of the same name.
 */
import type { GameKind, MyGroupRow, OpenBoardRow, OpenGroupRow } from '../../../src/tournaments/rowTypes';
import { isoTime } from '../../core/clock';
import { playerById } from '../../core/players';
import type { Service } from '../../service';
import { iconUrl, type Game } from './games';
import {
  allGroups,
  groupsOf,
  isLive,
  joinableUntil,
  memberOf,
  memberStatus,
  openWindowGroup,
  takesPlayers,
} from './groups';
import { fillDeadline, seatLimit } from './groupView';
import { isBoard, OFFERS, TERMS, type Offer } from './offers';
import { netPool, prizeRules } from './prizes';
import { feeAt, gamesOn, isOpen, windowOf } from './programme';
import type { Group } from './records';
import { offeredGames, priceFields, windowSeconds } from './tournamentView';
import type { Viewer } from './viewer';

/** The public quick and hosted groups that take players now. */
export function openGroupRows(service: Service, viewer: Viewer): OpenGroupRow[] {
  const now = service.clock.now();
  return allGroups(service)
    .filter((group) => (group.kind === 'quick' || group.kind === 'hosted') && takesPlayers(group, now))
    .map((group) => openGroupRow(service, viewer, group));
}

/** Every leaderboard that takes entries now, one row for each of its games. */
export function openBoardRows(service: Service, viewer: Viewer): OpenBoardRow[] {
  const now = service.clock.now();
  // A daily board has a window and gives a row for its one game, or none outside its hours. A
  // sprint has no window, so it is listed at any hour, with a row for each of the day's offered
  // games.
  return OFFERS.filter(isBoard).flatMap((offer) => {
    const window = windowOf(offer, now);
    if (window && !isOpen(window, now)) return [];
    const games = offeredGames(service, window ? [window.game] : gamesOn(now));
    return games.map((game) => openBoardRow(service, viewer, offer, game));
  });
}

/** The player's groups, live and past, the last joined first. */
export function myGroupRows(service: Service, viewer: Viewer): MyGroupRow[] {
  // flatMap lets a group without a member record drop out by returning an empty list.
  const rows = groupsOf(service, viewer.playerId).flatMap((group) => {
    const member = memberOf(group, viewer.playerId);
    if (!member) return [];
    const { payment, result } = member;
    // `settled_amount` and `settled_rank` stay undefined until the member has a result. A result
    // with `paid` 0 gives an amount of 0, which is not the same as unsettled.
    return {
      ...sharedFields(viewer, group.offer, group.game, group.kind),
      group_id: group.id,
      group_status: group.status,
      member_status: memberStatus(service, group, member),
      is_active: isLive(group),
      game_slug: group.game.slug,
      member_count: group.members.length,
      group_users_limit: seatLimit(group),
      attempts_used: member.attempts.length,
      joined_at: isoTime(member.joinedAt),
      settled_amount: result?.paid,
      settled_rank: result?.rank,
      // A row has one currency for the entry and the prize: that of the wallet which paid the one and got the other.
      currency: payment.currency,
      entry_price: payment.amount,
      is_free: group.offer.entry === 0,
    };
  });
  // Compares the times as text, which relies on isoTime writing them all in one form that sorts by
  // time.
  return rows.sort((a, b) => b.joined_at.localeCompare(a.joined_at));
}

function openGroupRow(service: Service, viewer: Viewer, group: Group): OpenGroupRow {
  const host = group.hostId === null ? null : playerById(service, group.hostId).user;
  const closesAt = joinableUntil(group);
  // `players_needed` counts up to the minimum for a start, not to a full group: one member gives
  // 1, and two or more give 0. `closes_at` is left out, not null, unless the group has started and
  // has a closing time. An empty host name or avatar becomes null.
  return {
    ...sharedFields(viewer, group.offer, group.game, group.kind),
    group_id: group.id,
    kind: group.kind,
    status: group.status,
    joined: memberOf(group, viewer.playerId) !== undefined,
    member_count: group.members.length,
    group_users_limit: seatLimit(group),
    players_needed: Math.max(0, TERMS.minimumPlayers - group.members.length),
    fill_deadline_at: fillDeadline(group),
    ...(group.status === 'STARTED' && closesAt !== null && { closes_at: isoTime(closesAt) }),
    invite_code: group.inviteCode,
    host_username: host?.username || null,
    host_avatar_url: host?.avatar || null,
  };
}

function openBoardRow(service: Service, viewer: Viewer, offer: Offer, game: Game): OpenBoardRow {
  const now = service.clock.now();
  const group = openWindowGroup(service, offer, game);
  // A running group keeps the fee that was fixed when it opened. Without one, the row shows the
  // fee that a group opened now would get, so the split is right for the first player to join.
  const terms = group ?? { offer, feePercent: feeAt(offer, game, now) };
  const players = group?.members.length ?? 0;
  // A daily board ends with its window, and a sprint with its running group's deadline. A sprint
  // that nobody has opened has no end yet, so the row says null.
  const endsAt = windowOf(offer, now)?.closesAt ?? group?.deadline;
  // The pool grows with the members so far. With an entry of 50,000 and a fee of 10%, three
  // players make 3 × 45,000 = 135,000; in a free game it stays at the house's prize.
  return {
    ...sharedFields(viewer, offer, game, 'board'),
    game_id: game.id,
    window_group_id: group?.id,
    joined: group !== undefined && memberOf(group, viewer.playerId) !== undefined,
    member_count: players,
    ends_at: endsAt === undefined ? null : isoTime(endsAt),
    window_seconds: windowSeconds(offer, now),
    split: prizeRules(terms),
    prize_pool: netPool(terms, players),
  };
}

/**
 * `kind` is passed separately because the offer alone can't tell a private group from a public
 * one, and a board row may have no group to read it from.
 */
function sharedFields(viewer: Viewer, offer: Offer, game: Game, kind: Group['kind']) {
  return {
    ...priceFields(offer),
    tournament_id: offer.id,
    tournament_name: offer.name,
    game_name: game.name,
    game_icon_url: iconUrl(viewer.origin, game),
    game_kind: kind === 'board' ? boardKind(offer) : kind,
    is_private: kind === 'private',
  };
}

/**
 * Called for leaderboards only. Daily formats pass through under their own names, so 'lunch_pot'
 * stays 'lunch_pot'.
 */
function boardKind({ format }: Offer): GameKind {
  // A sprint counts as the day's free game.
  if (format === 'sprint') return 'free_daily';
  return format === 'host_only' ? 'hosted' : format;
}
