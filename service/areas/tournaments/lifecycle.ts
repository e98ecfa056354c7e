/*
 * Moves a group from its first entry to its prizes or refunds. `seatPlayer` stores a draft and
 * sets the first timer; from then on each stage schedules the next through the service timeline,
 * by way of `startGroup`, `endPlay` and `settle`. Money moves at three points: on taking a seat,
 * on settling and on cancelling. Jobs already scheduled are not withdrawn, so `closeFilling`
 * checks the status before it acts. Both endings pass through `finish`, which stamps the group and
 * notifies its members.
 */
import { randomInt } from 'node:crypto';

import { MINUTE_MS, SECOND_MS } from '../../../src/core/time/durations';
import { announce } from '../../core/events';
import { newId } from '../../core/ids';
import { schedule, scheduleIn } from '../../core/timeline';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { standings } from './groups';
import { levelOf } from './levels';
import { emptyPool, payEntry, payPrize, refundEntry, type PaymentChoice } from './money';
import { notifyOutcome, notifyStarted, tellRoom } from './notices';
import { attemptsOf, playMsOf, TERMS } from './offers';
import { feeAt } from './programme';
import type { Group, Member } from './records';

// FILLING ─▶ STARTED ─▶ ENDED ─▶ SETTLED
//    └──────────┴─────────┴────▶ CANCELLED (too few joined, or nobody scored)

declare module '../../core/events' {
  interface Events {
    groupJoined: { readonly group: Group; readonly member: Member };
    groupStarted: { readonly group: Group };
    groupSettled: { readonly group: Group };
  }
}

/**
 * The optional fields replace the defaults in `draftGroup`. Leave a field out instead of passing
 * undefined, since a spread undefined would overwrite the default.
 */
type GroupTerms = Pick<Group, 'offer' | 'game' | 'kind'> &
  Partial<Pick<Group, 'id' | 'hostId' | 'seats' | 'attemptsEach' | 'playMs'>>;

/** From the end of play to the prizes. It is longer while a score may still be on a phone that is offline. */
const SETTLE_MS = { allScoresIn: 30 * SECOND_MS, scoreMissing: 3 * MINUTE_MS } as const;

/** The alphabet of invite codes, without characters that are easily confused. */
const CODE_CHARACTERS = 'ABCDEFGHJKMNPQRSTUVWXYZ23456789';
/**
 * Eight characters from an alphabet of 31 give about 853 billion codes.
 */
const CODE_LENGTH = 8;

/** A group without members. It comes to exist when `seatPlayer` has taken its first entry. */
export function draftGroup(service: Service, terms: GroupTerms): Group {
  const now = service.clock.now();
  // The order matters: `terms` overrides what stands above it, while the fields below it, such as
  // the status and the empty member list, can't be set by a caller. `feePercent` is fixed here for
  // the group's whole life, even if the fee changes later. The seed runs from 1 to 2^32 - 1,
  // because the upper bound of `randomInt` is excluded.
  return {
    id: newId(),
    hostId: null,
    seats: terms.kind === 'board' ? Infinity : TERMS.seats,
    attemptsEach: attemptsOf(terms.offer),
    playMs: playMsOf(terms.offer),
    ...terms,
    inviteCode: Array.from({ length: CODE_LENGTH }, () => CODE_CHARACTERS[randomInt(CODE_CHARACTERS.length)]).join(''),
    boardSeed: randomInt(1, 2 ** 32),
    feePercent: feeAt(terms.offer, terms.game, now),
    createdAt: now,
    members: [],
    status: 'FILLING',
    deadline: now + TERMS.fillMs,
    finishedAt: null,
    failure: null,
  };
}

/** Takes the entry and gives the player a seat. The caller has checked that the player may have it. */
export function seatPlayer(service: Service, group: Group, player: Player, choice: PaymentChoice): Member {
  const playerId = player.user.id;
  // The level is read before this entry is added. A Pro may still join a warm-up, but is marked as
  // playing for fun, as staff are in every group.
  const isProInWarmup = group.offer.format === 'warmup' && levelOf(service, playerId, group.game) === 'PRO';
  // `payEntry` runs while this object is being built. If it refuses, the player is not yet in the
  // group, and a fresh draft is neither stored nor scheduled.
  const member: Member = {
    playerId,
    joinedAt: service.clock.now(),
    payment: payEntry(service, group, player, choice),
    playsForFun: player.user.is_staff === 'Yes' || isProInWarmup,
    attempts: [],
  };
  group.members.push(member);
  if (group.members.length === 1) {
    service.world.tournaments.groups.set(group.id, group);
    schedule(service, group.deadline, () => closeFilling(service, group));
  }
  tellRoom(service, group, 'group:member-joined');
  announce(service, 'groupJoined', { group, member });

  // A board starts with its first player, a quick game at the minimum, and a hosted or private one
  // when full: with 5 seats, on the fifth entry. The status check keeps later joiners from
  // starting a running group again and pushing its deadline back.
  const startsAt = { board: 1, quick: TERMS.minimumPlayers, hosted: group.seats, private: group.seats }[group.kind];
  if (group.status === 'FILLING' && group.members.length >= startsAt) startGroup(service, group, playerId);
  return member;
}

/** `starterId` is the player whose own tap started the group, and who needs no notification of it. */
export function startGroup(service: Service, group: Group, starterId: string | null): void {
  group.status = 'STARTED';
  // From here on `deadline` means the end of play, no longer the end of filling.
  group.deadline = service.clock.now() + group.playMs;
  schedule(service, group.deadline, () => endPlay(service, group));
  tellRoom(service, group, 'group:state-changed');
  for (const member of group.members) if (member.playerId !== starterId) notifyStarted(service, group, member);
  announce(service, 'groupStarted', { group });
}

function closeFilling(service: Service, group: Group): void {
  // The filling timer still fires for a group that started early, and must then do nothing.
  if (group.status !== 'FILLING') return;
  if (group.members.length >= TERMS.minimumPlayers) startGroup(service, group, null);
  else cancel(service, group, 'underfilled');
}

function endPlay(service: Service, group: Group): void {
  // A board starts with a single player, so it can reach the end of play with too few members.
  if (group.members.length < TERMS.minimumPlayers) return cancel(service, group, 'underfilled');
  group.status = 'ENDED';
  tellRoom(service, group, 'group:state-changed');
  // One attempt without a result is enough to make the whole group wait three minutes instead of
  // thirty seconds.
  const isScoreMissing = group.members.some((member) => member.attempts.some((attempt) => !attempt.result));
  scheduleIn(service, isScoreMissing ? SETTLE_MS.scoreMissing : SETTLE_MS.allScoresIn, () => settle(service, group));
}

function settle(service: Service, group: Group): void {
  const ranked = standings(group);
  const isFree = group.offer.entry === 0;
  // A paid group with no ranked score is refunded, but a single ranked score is enough to settle
  // it. A free group with too few scores still ends as SETTLED, with a failure noted and no
  // prizes.
  if (!isFree && ranked.length === 0) return cancel(service, group, 'too_few_scores');
  if (isFree && ranked.length < TERMS.minimumPlayers) {
    group.failure = 'too_few_scores';
  } else {
    for (const { member, rank, amount } of ranked) {
      member.result = { rank, prize: amount, paid: payPrize(service, group, member, amount) };
    }
    // Must follow the prizes, because it sweeps the whole remaining balance to the house, and
    // `payPrize` may draw on that same pool.
    emptyPool(service, group);
  }
  finish(service, group, 'SETTLED');
  tellRoom(service, group, 'group:settled');
  announce(service, 'groupSettled', { group });
}

function cancel(service: Service, group: Group, failure: Group['failure']): void {
  // Set before `finish`, so that the members' notices are made from a group that already carries
  // its reason.
  group.failure = failure;
  for (const member of group.members) refundEntry(service, group, member);
  finish(service, group, 'CANCELLED');
  tellRoom(service, group, 'group:state-changed');
}

function finish(service: Service, group: Group, status: 'SETTLED' | 'CANCELLED'): void {
  group.status = status;
  group.finishedAt = service.clock.now();
  for (const member of group.members) notifyOutcome(service, group, member);
}
