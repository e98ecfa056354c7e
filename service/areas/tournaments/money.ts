import { convertByRate, entryPaymentSplit } from '../../../src/tournaments/entryRules';
import { balanceOf, post, transfer, type Account, type Move } from '../../core/ledger';
import { homeCurrency } from '../../core/players';
import { Refusal } from '../../http/refusal';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { payEntryWithGift, returnEntryToGift, type GiftEntry } from '../wallet/gifts/gifts';
import { poolOf } from './groups';
import { bonusTerms, ratePpm, type Corridor, type Offer } from './offers';
import type { Group, Member, Payment } from './records';

// A pool is kept in the tournament's currency. The house changes what is paid in, and paid out, in another.

export type PaymentChoice = { readonly pay_currency?: Corridor; readonly gift_id?: string };

/** The wallet that pays, and what the entry costs in it. */
export function priceFor(offer: Offer, player: Player, choice: PaymentChoice): Omit<Payment, 'moves'> {
  const own = offer.currency === 'USD' ? homeCurrency(player) : offer.currency;
  const currency = offer.entry === 0 || choice.gift_id ? own : (choice.pay_currency ?? own);
  const rate = ratePpm(offer.currency, currency);
  return { currency, ratePpm: rate, amount: convertByRate(offer.entry, rate) };
}

/** Takes the entry into the group's pool, or refuses before anything has moved. */
export function payEntry(service: Service, group: Group, player: Player, choice: PaymentChoice): Payment {
  const { offer } = group;
  const playerId = player.user.id;
  const price = priceFor(offer, player, choice);
  const { currency, amount } = price;
  if (amount === 0) return { ...price, moves: [] };

  if (choice.gift_id) {
    if (offer.currency === 'USD') throw new Refusal(422, "A gift can't pay for a global game.");
    payEntryWithGift(service, giftEntry(group, playerId, choice.gift_id));
    return { ...price, moves: [], giftId: choice.gift_id };
  }

  const split = entryPaymentSplit(
    { ...bonusTerms(offer.tier), entry_price: amount },
    {
      balance: balanceOf(service, `cash:${playerId}`, currency),
      bonus_balance: balanceOf(service, `bonus:${playerId}`, currency),
    },
  );
  if (split.shortfall > 0) throw new Refusal(422, `Your ${currency} balance is too low for this entry.`);
  const to = currency === offer.currency ? poolOf(group) : 'house';
  const moves: Move[] = [
    { from: `bonus:${playerId}`, to, currency, amount: split.bonusUsed },
    { from: `cash:${playerId}`, to, currency, amount: split.balanceUsed },
  ];
  if (to === 'house') moves.push({ from: 'house', to: poolOf(group), currency: offer.currency, amount: offer.entry });
  post(service, { ...rowAbout(group, playerId), type: 'TOURNAMENT_ENTRY', currency, amount }, moves);
  return { ...price, moves };
}

/** Undoes the entry's own moves, so bonus comes back as bonus and another wallet gets exactly what it paid. */
export function refundEntry(service: Service, group: Group, { playerId, payment }: Member): void {
  const { currency, amount, giftId } = payment;
  if (giftId) return returnEntryToGift(service, giftEntry(group, playerId, giftId));
  if (amount === 0) return;
  const back = payment.moves.map((move) => ({ ...move, from: move.to, to: move.from }));
  post(service, { ...rowAbout(group, playerId), type: 'TOURNAMENT_REFUND', currency, amount }, back);
}

/** Pays a prize (in the tournament's currency) into the wallet that paid the entry, and tells what arrived there. */
export function payPrize(service: Service, group: Group, { playerId, payment }: Member, prize: number): number {
  const { currency } = payment;
  const amount = convertByRate(prize, payment.ratePpm);
  const isFree = group.offer.entry === 0;
  const from: Account = isFree || currency !== group.offer.currency ? 'house' : poolOf(group);
  const moves: Move[] = [{ from, to: `${isFree ? 'bonus' : 'cash'}:${playerId}`, currency, amount }];
  if (amount > 0) post(service, { ...rowAbout(group, playerId), type: 'TOURNAMENT_WIN', currency, amount }, moves);
  return amount;
}

/** What is left after the prizes is the house's: the fee, and the prizes that it paid out in another currency. */
export function emptyPool(service: Service, group: Group): void {
  const [from, currency] = [poolOf(group), group.offer.currency];
  transfer(service, [{ from, to: 'house', currency, amount: balanceOf(service, from, currency) }]);
}

function rowAbout(group: Group, playerId: string) {
  return { playerId, reference: group.id, description: `${group.offer.name} · ${group.game.name}` };
}

function giftEntry(group: Group, playerId: string, giftId: string): GiftEntry {
  const { id: tournamentId, currency, entry: price } = group.offer;
  return { giftId, playerId, tournamentId, groupId: group.id, pool: poolOf(group), currency, price };
}
