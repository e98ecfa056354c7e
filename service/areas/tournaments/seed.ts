import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/core/time/durations';
import { lagosMidnight } from '../../../src/core/time/lagosTime';
import { homeCurrency } from '../../core/players';
import { schedule } from '../../core/timeline';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { gameBySlug, type Game } from './games';
import { memberOf } from './groups';
import { joinTournament, type JoinChoice } from './join';
import { draftGroup, seatPlayer } from './lifecycle';
import { boardOffer, offerById, quickOffers, type Offer } from './offers';
import { gamesOn } from './programme';
import type { Group } from './records';
import { freeRivals, planRuns, startRivalRounds, topUpFor } from './rivals';

type StagedGroup = {
  readonly id?: string;
  readonly game: Game;
  readonly players: readonly Player[];
  /** How many rivals play along; three unless told otherwise. */
  readonly rivals?: number;
  readonly attemptsEach: number;
};

const STAGED = { offerId: 'quick-ngn-50000', rivals: 3, playMs: HOUR_MS } as const;
const PAST_DAYS = 6;

export function seedTournaments(service: Service): void {
  const now = service.clock.now();
  // Only a player with a date of birth can have paid an entry.
  const people = [...service.world.players.values()].filter(({ isRival, user }) => !isRival && user.date_of_birth);
  startRivalRounds(service);
  people.forEach((player, index) => seedPast(service, player, index));
  // The README leads a newcomer straight to this group's game.
  const demo = { id: 'group-2048', game: gameBySlug('2048'), players: people, attemptsEach: 3 };
  schedule(service, now - 3 * MINUTE_MS, () => stageGroup(service, demo));
}

/** A group that a rival hosts and that starts at once, for an hour, with these players in it. Everybody pays. */
export function stageGroup(service: Service, { players, rivals = STAGED.rivals, ...terms }: StagedGroup): Group {
  const offer = offerById(STAGED.offerId);
  const everybody = [...freeRivals(service, offer).slice(0, rivals), ...players];
  const hosting = { kind: 'hosted', hostId: everybody[0]?.user.id ?? null, seats: everybody.length } as const;
  const group = draftGroup(service, { ...terms, ...hosting, offer, playMs: STAGED.playMs });
  for (const player of everybody) {
    topUpFor(service, player, offer);
    seatPlayer(service, group, player, { pay_currency: homeCurrency(player) });
  }
  return group;
}

/** A quick game on each of the last days, a pot, a free game, and a private group that nobody came to. */
function seedPast(service: Service, player: Player, index: number): void {
  const currency = homeCurrency(player);
  const today = lagosMidnight(service.clock.now());
  const play = (daysAgo: number, hour: number, offer: Offer | undefined, choice: JoinChoice = {}) => {
    const at = today - daysAgo * DAY_MS + hour * HOUR_MS + index * 17 * MINUTE_MS;
    if (offer) schedule(service, at, () => playOnce(service, player, offer, choice));
  };
  const prices = quickOffers(currency);
  for (let daysAgo = PAST_DAYS; daysAgo > 0; daysAgo -= 1) {
    const game = gamesOn(today - daysAgo * DAY_MS)[daysAgo % 3];
    play(daysAgo, 17, prices[daysAgo % 3], { game_id: game?.id });
  }
  play(4, 12, prices[1], { create_mode: 'private', group_size: 4 });
  play(2, 9, boardOffer('daily_pot', currency));
  play(1, 8, boardOffer('free_daily', currency));
}

export function playOnce(service: Service, player: Player, offer: Offer, choice: JoinChoice): void {
  // Some seeded players lack what a paid entry needs, to show the screens that ask for it.
  if (player.user.date_of_birth === '' || player.user.deletion_status) return;
  topUpFor(service, player, offer);
  const group = joinTournament(service, player, offer, choice);
  const member = memberOf(group, player.user.id);
  if (member) planRuns(service, group, member);
}
