import { DAY_MS, HOUR_MS, MINUTE_MS, SECOND_MS } from '../../../src/core/time/durations';
import { draw, shuffle } from '../../../src/games/seeded/generator';
import type { Listeners } from '../../core/events';
import { balanceOf, credit } from '../../core/ledger';
import { homeCurrency, playerById, rivalsOf } from '../../core/players';
import { schedule, scheduleIn } from '../../core/timeline';
import { Refusal } from '../../http/refusal';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { beginAttempt, finishAttempt } from '../play/attemptRules';
import { GAMES } from './games';
import { dailyGroup, memberOf, takesPlayers } from './groups';
import { joinTournament, type JoinChoice } from './join';
import { priceFor } from './money';
import { CORRIDORS, OFFERS, quickOffers, type Offer } from './offers';
import { gamesOn, isOpen, windowOf } from './programme';
import type { Group, Member } from './records';

const RIVALS = {
  /** After a person's entry, one rival comes at each of these delays. */
  arrivalsMs: [3 * SECOND_MS, 6 * SECOND_MS, 11 * SECOND_MS],
  /** A hosted group fills for longer than two rounds, so one is open at any time. */
  roundMs: 4 * MINUTE_MS,
  /** Time that a clock jump has skipped is filled thinly, and only its last week. */
  thinRoundMs: 5 * HOUR_MS,
  denseSpanMs: 15 * MINUTE_MS,
  historyMs: 7 * DAY_MS,
  /** A daily board has this many rivals at first, and one more every `boardGrowthMs`. */
  boardStart: 3,
  boardGrowthMs: 3 * HOUR_MS,
  /** A rival who is short of money deposits this many entries at once. */
  topUpEntries: 10,
} as const;

/** Rivals follow people into public groups, and play wherever they sit. */
export const rivalListeners: Listeners = {
  groupJoined: (service, { group, member }) => {
    if (playerById(service, member.playerId).isRival) {
      if (group.status === 'STARTED') planRuns(service, group, member);
    } else if (group.kind !== 'private') {
      for (const delay of RIVALS.arrivalsMs) scheduleIn(service, delay, () => sendRivalTo(service, group));
    }
  },
  groupStarted: (service, { group }) => {
    const rivals = group.members.filter((member) => playerById(service, member.playerId).isRival);
    for (const member of rivals) planRuns(service, group, member);
  },
};

/** From a week ago on, and for ever: rivals host, wait in quick games and enter the day's boards. */
export function startRivalRounds(service: Service): void {
  schedule(service, service.clock.now() - RIVALS.historyMs, () => playRound(service));
}

/** Spreads a member's attempts over the next minutes, each with a believable score. */
export function planRuns(service: Service, group: Group, member: Member): void {
  for (let turn = 0; turn < group.attemptsEach; turn += 1) {
    scheduleIn(service, (turn * 120 + between(service, 20, 110)) * SECOND_MS, () => {
      if (group.status !== 'STARTED' || member.attempts.length >= group.attemptsEach || member.fairPlayLabel) return;
      const share = (between(service, 250, 1000) / 1000) * (service.world.tournaments.rivals.strengthPercent / 100);
      // Points come in fours in some games; no game's score looks wrong as a multiple of four.
      const score = Math.ceil((group.game.goodScore * share) / 4) * 4;
      finishAttempt(service, group, member, beginAttempt(service, group, member), { score, checked: false });
    });
  }
}

/** Makes sure that a seeded player can pay an entry. The money comes from outside, as any deposit does. */
export function topUpFor(service: Service, player: Player, offer: Offer): void {
  const playerId = player.user.id;
  const { currency, amount } = priceFor(offer, player, { pay_currency: homeCurrency(player) });
  if (balanceOf(service, `cash:${playerId}`, currency) >= amount) return;
  const deposit = { playerId, currency, amount: amount * RIVALS.topUpEntries, description: 'Deposit' };
  credit(service, { ...deposit, type: 'DEPOSIT' }, 'outside', 'cash');
}

/** The rivals who play in the offer's currency and are not in the group, in a random order. */
export function freeRivals(service: Service, offer: Offer, group?: Group): Player[] {
  const rivals = rivalsOf(service).filter(
    (rival) =>
      (offer.currency === 'USD' || offer.currency === homeCurrency(rival)) &&
      !(group && memberOf(group, rival.user.id)),
  );
  return shuffle(rivals, service.world.tournaments.rivals.dice);
}

function playRound(service: Service): void {
  const now = service.clock.now();
  for (const currency of [...CORRIDORS, 'USD'] as const) {
    const [quick, hosted] = [pick(service, quickOffers(currency)), pick(service, quickOffers(currency))];
    const waiting = quick && enter(service, quick, { game_id: pick(service, gamesOn(now))?.id });
    const hosting = hosted && enter(service, hosted, { create_mode: 'public', game_id: pick(service, GAMES)?.id });
    for (const group of [waiting, waiting, hosting]) {
      if (group) scheduleIn(service, between(service, 150, 330) * SECOND_MS, () => sendRivalTo(service, group));
    }
  }
  for (const offer of OFFERS) fillBoard(service, offer);

  const present = service.clock.present();
  const thinStep = Math.min(
    Math.max(now + RIVALS.thinRoundMs, present - RIVALS.historyMs),
    present - RIVALS.denseSpanMs,
  );
  schedule(service, Math.max(now + RIVALS.roundMs, thinStep), () => playRound(service));
}

function fillBoard(service: Service, offer: Offer): void {
  const now = service.clock.now();
  const window = windowOf(offer, now);
  if (!window || !isOpen(window, now)) return;
  const wanted = RIVALS.boardStart + Math.floor((now - window.opensAt) / RIVALS.boardGrowthMs);
  const group = dailyGroup(service, offer, now) ?? enter(service, offer, {});
  if (!group) return;
  for (let missing = wanted - group.members.length; missing > 0; missing -= 1) sendRivalTo(service, group);
}

function sendRivalTo(service: Service, group: Group): void {
  if (takesPlayers(group, service.clock.now())) enter(service, group.offer, { invite_code: group.inviteCode }, group);
}

/** One rival joins by the same rules as everybody; while those refuse entries, none does. */
function enter(service: Service, offer: Offer, choice: JoinChoice, group?: Group): Group | undefined {
  const [rival] = freeRivals(service, offer, group);
  if (!rival || !service.world.tournaments.rivals.joining) return undefined;
  try {
    topUpFor(service, rival, offer);
    return joinTournament(service, rival, offer, choice);
  } catch (error) {
    if (error instanceof Refusal) return undefined;
    throw error;
  }
}

function between(service: Service, lowest: number, highest: number): number {
  return lowest + Math.floor(draw(service.world.tournaments.rivals.dice) * (highest - lowest + 1));
}

function pick<T>(service: Service, list: readonly T[]): T | undefined {
  return list[between(service, 0, list.length - 1)];
}
