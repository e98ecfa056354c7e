/*
 * Fills the demo world with returned gifts, one gift still to be used and payout accounts. It runs
 * the gift and account functions with the clock set back, so that the records come out dated in
 * the past. It needs the players to exist already.
 */
import { DAY_MS } from '../../../src/core/time/durations';
import { legalNameOf } from '../../../src/wallet/legalName';
import { homeCurrency, namedPlayer, rivalsOf } from '../../core/players';
import type { Service } from '../../service';
import { giveGift, returnGift } from './gifts/gifts';
import { saveAccount } from './payouts/payoutAccounts';

/** Everybody has a gift that came back. Sade also has one to use, and a payout account in each state of review. */
export function seedMoneyOut(service: Service): void {
  // Read once, so that all the offsets below count back from the same moment.
  const now = service.clock.now();
  const daysAgo = <T>(days: number, work: () => T) => service.clock.at(now - days * DAY_MS, work);

  // The friend is the first rival with the same home currency. Rivals themselves, and players
  // without such a friend, get no returned gift.
  for (const player of service.world.players.values()) {
    const currency = homeCurrency(player);
    const friend = rivalsOf(service).find((rival) => homeCurrency(rival) === currency);
    if (player.isRival || !friend) continue;
    const facts = {
      senderId: player.user.id,
      receiverId: friend.user.id,
      currency,
      amount: currency === 'NGN' ? 20_000 : 200,
    };
    // Given first and returned a day later; the second call needs the gift that the first one
    // made.
    const gift = daysAgo(7, () => giveGift(service, facts));
    daysAgo(6, () => returnGift(service, gift, 'declined'));
  }

  const sade = namedPlayer(service, 'sade@brevanto.test');
  const senderId = namedPlayer(service, 'nneka@brevanto.test').user.id;
  daysAgo(1, () => giveGift(service, { senderId, receiverId: sade.user.id, currency: 'NGN', amount: 10_000 }));

  const accounts = [
    ['Harmattan Bank', '0123456789', legalNameOf(sade.user).toUpperCase(), 'approved'],
    ['Iroko Trust Bank', '2200450000', 'BELLO FABRICS', 'pending'],
    ['Lagoon Savings Bank', '3100870000', 'KUNLE BELLO', 'rejected'],
  ] as const;
  // Only the approved account is marked as preferred.
  for (const [bank_name, bank_account_number, bank_account_name, review_status] of accounts) {
    const details = { bank_name, bank_account_number, bank_account_name, review_status };
    const preferred = review_status === 'approved';
    daysAgo(30, () => saveAccount(service, sade, { ...details, preferred, corridor_id: 'NG:BANK', currency: 'NGN' }));
  }
}
