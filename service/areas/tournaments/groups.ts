import { lagosMidnight } from '../../../src/core/time/lagosTime';
import type { Account } from '../../core/ledger';
import { Refusal } from '../../http/refusal';
import type { Service } from '../../service';
import { FULL_ATTEMPT_MS, isAwaited } from '../play/attempts';
import type { Game } from './games';
import type { Offer } from './offers';
import { paidPlaces, sharePlaces } from './prizes';
import type { Group, Member } from './records';

/** A member's place among those who can win, with its prize in the tournament's currency. */
export type Standing = { readonly member: Member; readonly rank: number; readonly amount: number };

/** Oldest first. */
export function allGroups(service: Service): Group[] {
  return [...service.world.tournaments.groups.values()];
}

export function groupsOf(service: Service, playerId: string): Group[] {
  return allGroups(service).filter((group) => memberOf(group, playerId));
}

/** A private group exists only for its members; anybody else needs its code. */
function mayView(group: Group, playerId: string): boolean {
  return group.kind !== 'private' || memberOf(group, playerId) !== undefined;
}

export function visibleGroup(service: Service, id: string, playerId: string): Group {
  const group = service.world.tournaments.groups.get(id);
  if (!group || !mayView(group, playerId)) throw new Refusal(404, 'This game was not found.');
  return group;
}

export function groupByCode(service: Service, code: string): Group {
  const group = allGroups(service).find((one) => one.inviteCode === code.trim().toUpperCase());
  if (!group) throw new Refusal(404, "We couldn't find that invite. Check the code and try again.");
  return group;
}

/** The group of a leaderboard's window that takes entries now; none before the window's first entry. */
export function openWindowGroup(service: Service, offer: Offer, game: Game): Group | undefined {
  const now = service.clock.now();
  return allGroups(service).find((group) => group.offer === offer && group.game === game && takesPlayers(group, now));
}

/** The group of a daily board on the Lagos day of `time`, in whatever status. */
export function dailyGroup(service: Service, offer: Offer, time: number): Group | undefined {
  const day = lagosMidnight(time);
  return allGroups(service).find((group) => group.offer === offer && lagosMidnight(group.createdAt) === day);
}

/** Game Night's warm-up is on top of the day's free game, and a game that found no second player doesn't count. */
export function hasUsedFreeGame(service: Service, playerId: string): boolean {
  const today = lagosMidnight(service.clock.now());
  return groupsOf(service, playerId).some(
    ({ offer, createdAt, failure }) =>
      offer.entry === 0 && offer.format !== 'warmup' && createdAt >= today && failure !== 'underfilled',
  );
}

export function memberOf(group: Group, playerId: string): Member | undefined {
  return group.members.find((member) => member.playerId === playerId);
}

export function poolOf(group: Group): Account {
  return `pool:${group.id}`;
}

export function isLive(group: Group): boolean {
  return group.finishedAt === null;
}

/** "PLAYING" while the member has an attempt open. */
export function memberStatus(service: Service, group: Group, { attempts }: Member): string {
  const newest = attempts.at(-1);
  return newest && isLive(group) && isAwaited(newest, service.clock.now()) ? 'PLAYING' : 'JOINED';
}

/** Quick games and leaderboards take players while they play, for as long as a whole attempt still fits. */
export function joinableUntil(group: Group): number | null {
  if (group.status === 'FILLING') return group.deadline;
  return group.status === 'STARTED' && group.hostId === null ? group.deadline - FULL_ATTEMPT_MS : null;
}

export function takesPlayers(group: Group, now: number): boolean {
  return group.members.length < group.seats && now < (joinableUntil(group) ?? 0);
}

export function bestScore(member: Member): number {
  return Math.max(0, ...member.attempts.map(({ result }) => (result && 'score' in result ? result.score : 0)));
}

/** What would be paid if play ended now, best first. A player without a score has no place. */
export function standings(group: Group): Standing[] {
  const scorers = group.members
    .filter((member) => bestScore(member) > 0 && !member.playsForFun && !member.fairPlayLabel)
    .sort((a, b) => bestScore(b) - bestScore(a));
  const shares = sharePlaces(paidPlaces(group, group.members.length, scorers.length), scorers.map(bestScore));
  return scorers.map((member, index) => ({ member, rank: index + 1, amount: 0, ...shares[index] }));
}
