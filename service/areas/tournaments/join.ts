/*
 * Turns one join request into a seat in a group. An invite code leads straight to its group; any
 * other join looks first for an unplayed group of the player's own, then, for boards and quick
 * games, for one that still takes players, and otherwise drafts a new one. `checkEntry` then
 * judges the player and the group before `seatPlayer` charges. A new draft is not in the group
 * list until its first seat is taken, so a refusal on the way leaves no empty group behind. No
 * step awaits, so two joins can't interleave between the check and the payment.
 */
import * as v from 'valibot';

import { Refusal } from '../../http/refusal';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { refuseUnderReview } from '../account/restriction';
import { FULL_ATTEMPT_MS } from '../play/attempts';
import { GAMES, type Game } from './games';
import { allGroups, groupByCode, groupsOf, hasUsedFreeGame, memberOf, openWindowGroup, takesPlayers } from './groups';
import { draftGroup, seatPlayer } from './lifecycle';
import { CORRIDORS, isBoard, TERMS, type Offer } from './offers';
import { feeAt, gamesOn, isOpen, windowOf } from './programme';
import type { Group } from './records';

const SEATS_RANGE = `A group has ${TERMS.minimumPlayers} to ${TERMS.maxHostedSeats} seats.`;

export type JoinChoice = v.InferOutput<typeof joinChoice>;
/**
 * Each field is optional, and an empty choice means a quick join, or the board if the offer is
 * one. `group_size` counts only for a group that the player hosts.
 */
export const joinChoice = v.object({
  pay_currency: v.optional(v.picklist(CORRIDORS, "This wallet can't pay for this game.")),
  invite_code: v.optional(v.string()),
  create_mode: v.optional(v.picklist(['public', 'private'])),
  group_size: v.optional(
    v.pipe(
      v.number(),
      v.integer(),
      v.minValue(TERMS.minimumPlayers, SEATS_RANGE),
      v.maxValue(TERMS.maxHostedSeats, SEATS_RANGE),
    ),
  ),
  game_id: v.optional(v.string()),
  gift_id: v.optional(v.string()),
});

/**
 * Finds or opens the group that the player asks for, and takes the entry. A join has no request id, so one that
 * looks like a repeat of an earlier join gets that group again and pays nothing.
 */
export function joinTournament(service: Service, player: Player, offer: Offer, choice: JoinChoice): Group {
  const playerId = player.user.id;
  const group = choice.invite_code
    ? invitedGroup(service, offer, choice.invite_code)
    : (unplayedGroup(service, playerId, offer, choice) ?? chooseGroup(service, playerId, offer, choice));
  // A member gets the group back before any check or charge, even if it has since filled up or
  // entries are paused.
  if (memberOf(group, playerId)) return group;
  checkEntry(service, player, group);
  seatPlayer(service, group, player, choice);
  return group;
}

function invitedGroup(service: Service, offer: Offer, code: string): Group {
  const group = groupByCode(service, code);
  // Offers are compared by identity, here and in the searches below, so the caller must pass the
  // same object that the group was drafted with.
  if (group.offer !== offer) throw new Refusal(422, 'This invite is for another tournament.');
  return group;
}

/** A group from the same kind of join that the player has paid for and not yet played in. */
function unplayedGroup(service: Service, playerId: string, offer: Offer, choice: JoinChoice): Group | undefined {
  // An attempt that has merely begun ends the match, so the next join leads to another group.
  // Hosted groups must be the player's own, and the others must have no host; a board asked for
  // with `create_mode` therefore never matches here and goes on to the refusal in `chooseGroup`.
  return groupsOf(service, playerId).find(
    (group) =>
      group.offer === offer &&
      (group.status === 'FILLING' || group.status === 'STARTED') &&
      group.kind === kindFor(offer, choice) &&
      group.hostId === (choice.create_mode ? playerId : null) &&
      (choice.game_id === undefined || group.game.id === choice.game_id) &&
      memberOf(group, playerId)?.attempts.length === 0,
  );
}

function chooseGroup(service: Service, playerId: string, offer: Offer, choice: JoinChoice): Group {
  const now = service.clock.now();
  const kind = kindFor(offer, choice);
  const games = gamesFor(service, offer, choice);
  // A new group takes the first game in the list, whereas a quick match further down accepts any
  // game in it.
  const [game] = games;
  if (!game)
    throw new Refusal(409, choice.game_id ? 'This game is not open here today.' : 'No game is open right now.');

  if (kind === 'board') {
    if (choice.create_mode) throw new Refusal(422, "A leaderboard can't be hosted.");
    const window = windowOf(offer, now);
    // Whoever enters in the window's last moment still gets a whole attempt.
    const length = window && { playMs: window.closesAt + FULL_ATTEMPT_MS - now };
    // Without a window `length` is undefined and spreads to nothing, so `draftGroup` keeps its
    // default playing time. With two hours left in the window, the board plays for two hours plus
    // one full attempt.
    return openWindowGroup(service, offer, game) ?? draftGroup(service, { offer, game, kind, ...length });
  }
  if (kind !== 'quick') {
    return draftGroup(service, { offer, game, kind, hostId: playerId, seats: choice.group_size ?? TERMS.seats });
  }
  // Groups that the player already belongs to are passed over, so someone who has played in one
  // quick group is matched with new rivals.
  const match = allGroups(service).find(
    (group) =>
      group.offer === offer &&
      group.kind === 'quick' &&
      takesPlayers(group, now) &&
      games.includes(group.game) &&
      // The join sheet shows the fee of this moment, so a group that opened with another fee is no match.
      group.feePercent === feeAt(offer, group.game, now) &&
      !memberOf(group, playerId),
  );
  return match ?? draftGroup(service, { offer, game, kind });
}

function kindFor(offer: Offer, { create_mode }: JoinChoice): Group['kind'] {
  // This comes first, so a board stays a board even when `create_mode` is set.
  if (isBoard(offer)) return 'board';
  if (!create_mode) return 'quick';
  return create_mode === 'private' ? 'private' : 'hosted';
}

/** The games that this join may land in. */
function gamesFor(service: Service, offer: Offer, choice: JoinChoice): Game[] {
  const now = service.clock.now();
  const window = windowOf(offer, now);
  if (window && !isOpen(window, now)) throw new Refusal(409, `${offer.name} is not open right now.`);
  if (offer.format === 'host_only' && !choice.create_mode)
    throw new Refusal(409, 'This price is for hosted games: create one and invite friends.');
  const today = window ? [window.game] : gamesOn(now);
  // A host who names a game may pick from the whole catalogue; everyone else, including a host who
  // names none, gets the window's game or today's games.
  const offered = choice.create_mode && choice.game_id ? GAMES : today;
  // With no `game_id` the comparison is of a game with itself, so each game that isn't paused
  // passes.
  return offered.filter((game) => (choice.game_id ?? game.id) === game.id && !isPaused(service, game));
}

function checkEntry(service: Service, player: Player, group: Group): void {
  // The pause is tested again because a group reached by invite or from an earlier join never went
  // through `gamesFor`.
  if (!service.world.platform.flags.tournament_entry_enabled || isPaused(service, group.game))
    throw new Refusal(403, 'Entries are paused for now. Please try again later.');
  refuseUnderReview(service, player);
  if (!takesPlayers(group, service.clock.now()))
    throw new Refusal(409, group.members.length >= group.seats ? 'This game is full.' : 'This game is closed.');

  // Free entries are limited by use, and warm-ups not even by that. The account conditions in the
  // other branches apply to paid entries alone.
  if (group.offer.entry === 0) {
    // The few rivals stand for a whole crowd, so they may play every free game.
    if (group.offer.format !== 'warmup' && !player.isRival && hasUsedFreeGame(service, player.user.id))
      throw new Refusal(409, "You've used today's free game. Come back tomorrow for another.");
  } else if (player.user.deletion_status === 'PENDING') {
    throw new Refusal(403, "Your account is being closed, so you can't enter paid games.");
  } else if (player.user.date_of_birth === '') {
    const message = 'Add your date of birth to enter paid games.';
    throw new Refusal(403, message, { extra: { errors: { message, needs_date_of_birth: true } } });
  }
}

function isPaused(service: Service, game: Game): boolean {
  return service.world.platform.disabled_game_ids.includes(game.id);
}
