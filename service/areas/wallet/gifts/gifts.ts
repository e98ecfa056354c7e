/*
 * Carries a gift's money from the sender to its end. The amount leaves the sender's cash for an
 * account held for that gift alone; from there it pays a tournament pool, with the change going
 * back to the sender, or returns whole. The gift's fate guards each step: only an available gift
 * can pay or be returned, and a cancelled group makes a used one available again. The held account
 * must contain exactly the gift's amount while the gift is available.
 */
import type { WalletCurrency } from '../../../../src/core/money/currencies';
import { formatMoneyMinor } from '../../../../src/core/money/formatMoney';
import { DAY_MS } from '../../../../src/core/time/durations';
import { newId } from '../../../core/ids';
import { type Account, credit, post, transfer } from '../../../core/ledger';
import { playerById } from '../../../core/players';
import { schedule } from '../../../core/timeline';
import { Refusal } from '../../../http/refusal';
import type { Service } from '../../../service';
import { notify } from '../../notifications/notify';

export const GIFT_LIFE_DAYS = 7;

type NewGift = {
  readonly senderId: string;
  readonly receiverId: string;
  readonly currency: WalletCurrency;
  /** What the gift is worth, in minor units. It lies in the gift's own ledger account while the gift is available. */
  amount: number;
  readonly forTournamentId?: string;
  readonly joinCode?: string;
};

export type StoredGift = NewGift & {
  readonly id: string;
  /**
   * Changed through keepUntil, whose timers compare against it to tell whether they still count.
   */
  expiresAt: number;
  /**
   * Replaced as a whole, so a price exists only on a used gift and a reason only on a returned
   * one.
   */
  fate:
    | { readonly status: 'AVAILABLE' }
    | { readonly status: 'USED'; readonly price: number }
    | { readonly status: 'RETURNED'; readonly reason: 'declined' | 'cancelled' | 'expired' };
};

/** A tournament entry that a gift pays. `price` is in minor units of `currency`. */
export type GiftEntry = {
  readonly giftId: string;
  readonly playerId: string;
  readonly tournamentId: string;
  readonly groupId: string;
  readonly pool: Account;
  readonly currency: WalletCurrency;
  readonly price: number;
};

export const giftReference = (gift: StoredGift) => `GF-${gift.id.toUpperCase()}`;

/** Takes the amount from the sender's cash, never from bonus. */
export function giveGift(service: Service, facts: NewGift): StoredGift {
  // The id is needed at once, since the held account and the reference are made from it. The
  // expiry gets its real value from keepUntil below.
  const gift: StoredGift = { ...facts, id: newId(), expiresAt: 0, fate: { status: 'AVAILABLE' } };
  const { senderId, receiverId, currency, amount } = gift;
  const description = `Gift to ${handleOf(service, receiverId)}`;
  // Comes before the gift is stored, so if the posting throws there is no gift and nobody has been
  // told.
  post(
    service,
    { playerId: senderId, type: 'GIFT_SENT', currency, amount, description, reference: giftReference(gift) },
    [{ from: `cash:${senderId}`, to: heldFor(gift), currency, amount }],
  );
  service.world.wallet.gifts.set(gift.id, gift);
  keepUntil(service, gift, service.clock.now() + GIFT_LIFE_DAYS * DAY_MS);
  const news = `${handleOf(service, senderId)} sent you ${formatMoneyMinor(amount, currency)} to play one entry.`;
  tell(service, receiverId, 'gift_received', 'You got a gift', news);
  const receiver = playerById(service, receiverId);
  // Mail goes out only in a live world and not to rivals; the notice above does not depend on
  // either.
  if (service.world.live && !receiver.isRival) service.mail(receiver.user.email, news);
  return gift;
}

export function returnGift(service: Service, gift: StoredGift, reason: 'declined' | 'cancelled' | 'expired'): void {
  // Keeps the money from going back twice, whichever of decline, cancel and expiry comes first.
  if (gift.fate.status !== 'AVAILABLE') throw new Refusal(409, 'This gift has already been used or returned.');
  gift.fate = { status: 'RETURNED', reason };
  const friend = handleOf(service, gift.receiverId);
  giveBack(service, gift, gift.amount, `Gift to ${friend} ${reason}`);
  // A sender who cancels gets no notice; a declined or expired gift is reported to the sender.
  if (reason === 'cancelled') return;
  const news = `${formatMoneyMinor(gift.amount, gift.currency)} that you gave ${friend} is back in your wallet.`;
  tell(service, gift.senderId, 'gift_returned', 'Your gift came back', news);
}

/**
 * Used for the list of usable gifts and again at payment, so both apply the same rules. A price
 * equal to the amount passes.
 */
export function canPayEntry(gift: StoredGift, playerId: string, currency: string, price: number): boolean {
  return (
    gift.receiverId === playerId &&
    gift.fate.status === 'AVAILABLE' &&
    gift.currency === currency &&
    gift.amount >= price
  );
}

/** Moves the price from the gift into the pool and the change to the sender, or refuses before anything has moved. */
export function payEntryWithGift(service: Service, { giftId, playerId, pool, currency, price }: GiftEntry): void {
  const gift = service.world.wallet.gifts.get(giftId);
  if (!gift || !canPayEntry(gift, playerId, currency, price))
    throw new Refusal(422, "This gift can't pay for this entry.");
  // The price and the change together empty the held account: a gift of 50,000 for an entry of
  // 30,000 sends 30,000 to the pool and 20,000 to the sender.
  transfer(service, [{ from: heldFor(gift), to: pool, currency, amount: price }]);
  gift.fate = { status: 'USED', price };
  const change = gift.amount - price;
  // An exact price leaves no change and so adds no row to the sender's history.
  if (change > 0) giveBack(service, gift, change, `Change from your gift to ${handleOf(service, playerId)}`);
}

/** The group was cancelled: the gift can be used again for at least a day. Its change has gone back already. */
export function returnEntryToGift(service: Service, { giftId, pool, currency, price }: GiftEntry): void {
  const gift = service.world.wallet.gifts.get(giftId);
  // Throws before any money moves. A second call for the same entry ends here too, because the
  // first has made the gift available again.
  if (gift?.fate.status !== 'USED') throw new Error(`The gift ${giftId} never paid an entry.`);
  transfer(service, [{ from: pool, to: heldFor(gift), currency, amount: price }]);
  // The change has already left, so a gift of 50,000 that paid 30,000 comes back worth 30,000.
  // With the old amount, a later return would take more than the held account contains.
  gift.amount = price;
  gift.fate = { status: 'AVAILABLE' };
  // A gift with three days left keeps them, while one with two hours left gets a full day from
  // now.
  keepUntil(service, gift, Math.max(gift.expiresAt, service.clock.now() + DAY_MS));
}

function keepUntil(service: Service, gift: StoredGift, expiresAt: number): void {
  gift.expiresAt = expiresAt;
  // Earlier timers are not cancelled. One whose time has been replaced does nothing, and if two
  // share the same time, the second finds the gift already returned.
  schedule(service, expiresAt, () => {
    if (gift.fate.status === 'AVAILABLE' && gift.expiresAt === expiresAt) returnGift(service, gift, 'expired');
  });
}

/**
 * Serves both whole returns and change, so either appears in the sender's history as GIFT_RETURNED
 * and lands in cash.
 */
function giveBack(service: Service, gift: StoredGift, amount: number, description: string): void {
  const { senderId: playerId, currency } = gift;
  const facts = { playerId, currency, amount, description, reference: giftReference(gift) };
  credit(service, { ...facts, type: 'GIFT_RETURNED' }, heldFor(gift), 'cash');
}

function tell(service: Service, playerId: string, kind: string, title: string, body: string): void {
  notify(service, playerId, {
    category: 'transactional',
    kind,
    title,
    body,
    deep_link: '/user/wallet/gifts',
    source_kind: 'wallet',
  });
}

/**
 * One account for each gift keeps its money apart from that of other gifts.
 */
const heldFor = (gift: StoredGift): Account => `held:${gift.id}`;
const handleOf = (service: Service, playerId: string) => `@${playerById(service, playerId).user.username}`;
