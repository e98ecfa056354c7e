/*
 * Translates a stored group into the shapes that the API sends: a full snapshot for the lobby and
 * a short summary for an invite link. Both are made for one viewer, whose id decides the personal
 * parts and whose origin goes into the icon addresses. The group is read and never changed, and
 * amounts come from the same prize functions that standings uses. Several fields depend on the
 * group's status, because one stored deadline serves first the filling and then the competition.
 */
import type {
  GroupMember,
  GroupPrize,
  GroupSnapshot,
  GroupWinner,
  InviteLinkSummary,
} from '../../../src/tournaments/groupTypes';
import { isoTime } from '../../core/clock';
import { playerById } from '../../core/players';
import type { Service } from '../../service';
import { deadlineOf, isRunning } from '../play/attempts';
import { iconUrl } from './games';
import { bestScore, joinableUntil, memberOf, memberStatus, standings, takesPlayers } from './groups';
import { isBoard, TERMS } from './offers';
import { netPool, paidPlaces, prizeRules, sharePlaces } from './prizes';
import type { Group, Member } from './records';
import { modeOf, priceFields } from './tournamentView';
import type { Viewer } from './viewer';

export function groupSnapshot(service: Service, viewer: Viewer, group: Group): GroupSnapshot {
  const now = service.clock.now();
  const { offer, game, status, failure } = group;
  // Undefined for somebody who isn't a member. The membership and attempt fields are then
  // undefined as well, and drop out of the JSON.
  const you = memberOf(group, viewer.playerId);
  // The newest attempt is the one that may still be running; earlier ones show up just in the
  // count of attempts used.
  const attempt = you?.attempts.at(-1);
  const { entry_price, currency, scope } = priceFields(offer);
  return {
    group: {
      _id: group.id,
      status,
      member_count: group.members.length,
      users_limit: seatLimit(group),
      host_user_id: group.hostId,
      invite_code: group.inviteCode,
      is_private: group.kind === 'private',
      fill_deadline_at: fillDeadline(group),
      competition_ends_at: status === 'FILLING' ? null : isoTime(group.deadline),
      settle_outcome: status === 'SETTLED' && failure ? 'not_enough_players' : null,
      cancel_reason: status === 'CANCELLED' ? cancelReason(group) : null,
      created: isoTime(group.createdAt),
    },
    tournament: {
      _id: offer.id,
      name: offer.name,
      entry_price,
      currency,
      scope,
      mode: modeOf(offer),
      attempts_per_user: group.attemptsEach,
      group_users_limit: seatLimit(group),
      minimum_floor_to_start: TERMS.minimumPlayers,
      win_price: offer.housePrize,
    },
    game: { name: game.name, slug: game.slug, icon_url: iconUrl(viewer.origin, game) },
    members: group.members.map((member) => memberView(service, group, member)),
    winners: winnersOf(service, group),
    your_membership: you && {
      user_id: you.playerId,
      status: memberStatus(service, group, you),
      attempts_used: you.attempts.length,
      fair_play_label: you.fairPlayLabel,
    },
    your_attempt: attempt && {
      play_state: isRunning(attempt, now) ? 'in_play' : 'ended',
      deadline_at: isoTime(deadlineOf(attempt)),
    },
    prize: prizeView(group, you),
  };
}

/**
 * Describes a group to somebody who holds its invite. A member gets can_join as false even while
 * seats are free, since joining twice makes no sense.
 */
export function inviteSummary(service: Service, viewer: Viewer, group: Group): InviteLinkSummary {
  const isMember = memberOf(group, viewer.playerId) !== undefined;
  // Null when the group no longer takes players by its status, as with a started group that has a
  // host.
  const until = joinableUntil(group);
  return {
    is_member: isMember,
    can_join: !isMember && takesPlayers(group, service.clock.now()),
    group_id: group.id,
    tournament_id: group.offer.id,
    game_id: group.game.id,
    tournament_name: group.offer.name,
    game_name: group.game.name,
    game_icon_url: iconUrl(viewer.origin, group.game),
    is_leaderboard: isBoard(group.offer),
    entry_price: group.offer.entry,
    currency: group.offer.currency,
    member_count: group.members.length,
    group_users_limit: seatLimit(group),
    joinable_until: until === null ? null : isoTime(until),
    fill_deadline_at: fillDeadline(group),
    status: group.status,
  };
}

/** Those who were paid, best first. */
function winnersOf(service: Service, group: Group): GroupWinner[] {
  // Returning an empty list skips a member without a result or payout, and a list of one keeps a
  // winner, so filtering and mapping happen in one pass.
  const winners = group.members.flatMap(({ playerId, payment, result }): GroupWinner[] => {
    if (!result || result.paid === 0) return [];
    const { currency } = group.offer;
    const winner = {
      _id: `${group.id}-${playerId}`,
      user_id: playerId,
      username: playerById(service, playerId).user.username || null,
      rank: result.rank,
      amount: result.paid,
      currency: payment.currency,
    };
    // A winner may have paid in another currency than the tournament's. The amount is then in the
    // winner's own currency, and the original prize is added in the tournament's currency.
    return [
      payment.currency === currency ? winner : { ...winner, prize_amount: result.prize, prize_currency: currency },
    ];
  });
  return winners.sort((a, b) => a.rank - b.rank);
}

/** The API writes "no limit" as 0. */
export function seatLimit(group: Group): number {
  // An unlimited group stores Infinity, which JSON can't express and would write as null.
  return Number.isFinite(group.seats) ? group.seats : 0;
}

export function fillDeadline(group: Group): string | null {
  // The deadline means the end of filling in this status alone. Afterwards the same field holds
  // the end of the competition, which the snapshot sends under another name.
  return group.status === 'FILLING' ? isoTime(group.deadline) : null;
}

function cancelReason(group: Group): string {
  return group.failure === 'underfilled' ? 'group_underfilled_at_close' : 'nobody_scored';
}

/**
 * Joins the player's public details to their record in this group. A member who hasn't played yet
 * gets 0 as best score and as highest level, because both maxima start from 0.
 */
function memberView(service: Service, group: Group, member: Member): GroupMember {
  const { user, isElite } = playerById(service, member.playerId);
  return {
    _id: `${group.id}-${user.id}`,
    user_id: user.id,
    username: user.username || null,
    avatar_url: user.avatar || null,
    best_score: bestScore(member),
    attempts_used: member.attempts.length,
    ranked_out: member.fairPlayLabel !== undefined,
    fair_play_label: member.fairPlayLabel,
    staff: user.is_staff === 'Yes',
    elite: isElite,
    max_level: Math.max(0, ...member.attempts.map((attempt) => attempt.maxLevel)),
    joined_at: isoTime(member.joinedAt),
  };
}

/**
 * Shows how the pool would be paid at this moment, and what the viewer has or could still reach.
 */
function prizeView(group: Group, you: Member | undefined): GroupPrize {
  const { offer, status } = group;
  const entries = group.members.length;
  const ranked = standings(group);
  // Members are compared by identity, which works because standings returns the group's own member
  // objects. For an outsider nothing matches.
  const yours = ranked.find((standing) => standing.member === you);
  const isOpen = status === 'FILLING' || status === 'STARTED';
  // True for a member without a place who can still earn one: the group is open, they play for
  // prizes and no fair-play label excludes them.
  const mayStillScore = isOpen && you !== undefined && !yours && !you.playsForFun && !you.fairPlayLabel;
  // The paid places follow the players who have scored. The viewer counts as one of them, since finishing first takes a
  // score: so every amount in their lobby comes from one split.
  const scorers = ranked.length > 0 ? ranked.length + (mayStillScore ? 1 : 0) : entries;
  const breakdown = paidPlaces(group, entries, scorers);
  // Scores are passed in ranked order, so the share at an index belongs to the player at that
  // index. The payouts below rely on this, and a player without a share gets 0.
  const projected = sharePlaces(
    breakdown,
    ranked.map(({ member }) => bestScore(member)),
  );
  // Offered as a goal until the viewer has a place. If there are no paid places, the amount is 0.
  const finishFirst = mayStillScore ? { kind: 'finish_first', rank: 1, amount: breakdown[0]?.amount ?? 0 } : null;
  return {
    is_free: offer.entry === 0,
    net_pool: netPool(group, entries),
    breakdown,
    rules: { ...prizeRules(group), entries_in: entries, gross_pool: entries * offer.entry },
    your_line: yours ? { kind: 'standing', rank: yours.rank, amount: yours.amount } : finishFirst,
    projected_payouts: ranked.map(({ member }, index) => ({
      user_id: member.playerId,
      amount: projected[index]?.amount ?? 0,
    })),
    currency: offer.currency,
  };
}
