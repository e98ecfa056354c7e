/*
 * Pays the bonuses for a referred friend's first deposit. rewardFirstDeposit is the area's
 * listener for credited deposits, and seeding sends its sample referrals through the same
 * function, so both follow one set of rules. The outcome kept for each friend in
 * `service.world.home` is what stops a second payment.
 */
import { formatMoneyMinor } from '../../../src/core/money/formatMoney';
import { DAY_MS } from '../../../src/core/time/durations';
import { credit, rowsOf, type LedgerRow } from '../../core/ledger';
import { homeCurrency, namedPlayer, playerById } from '../../core/players';
import { MONETIZATION } from '../../seed/platform';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { notify } from '../notifications/notify';
import { CORRIDORS, type Corridor } from '../tournaments/offers';

const TERMS = MONETIZATION.referral;

/** Who brought whom among the seeded players. */
const SEEDED = { tunde: ['chidi', 'zainab', 'emeka'], ama: ['yaw', 'efua'], ada: ['funke'] } as const;
const SEEDED_AGO_MS = 29 * DAY_MS;

/** The deposits that have arrived, newest first. */
export function depositsOf(service: Service, playerId: string): LedgerRow[] {
  return rowsOf(service, playerId).filter(({ type, status }) => type === 'DEPOSIT' && status === 'COMPLETED');
}

/** A referred friend's first deposit decides, once: from the minimum up, both players get a bonus. */
export function rewardFirstDeposit(service: Service, deposit: LedgerRow): void {
  const { referralOutcomes } = service.world.home;
  const friend = playerById(service, deposit.playerId);
  const referrer = service.world.players.get(friend.referredBy);
  const paidIn = CORRIDORS.find((corridor) => corridor === deposit.currency);
  // Ends here when there is no known referrer, when the currency is not one of the corridors, or
  // when this friend's first deposit has already been judged.
  if (!referrer || !paidIn || referralOutcomes.has(friend.user.id)) return;

  // The referrer is paid in their home currency and the friend in that of the deposit, so one
  // deposit can pay out in two currencies.
  const currency = homeCurrency(referrer);
  const earned = deposit.amount >= TERMS.min_qualifying_deposit_minor[paidIn] ? TERMS.reward_to_referrer[currency] : 0;
  // Stored before the check for zero, so that a first deposit below the minimum also uses up the
  // chance: a later, larger one finds this outcome and pays nobody.
  referralOutcomes.set(friend.user.id, { earned, currency });
  if (earned === 0) return;
  payBonus(service, referrer, earned, currency, 'A friend you invited made their first deposit');
  payBonus(service, friend, TERMS.reward_to_referee[paidIn], paidIn, "You joined with a friend's code");
}

export function seedReferrals(service: Service): void {
  const named = (name: string) => namedPlayer(service, `${name}@brevanto.test`);
  for (const [referrer, friends] of Object.entries(SEEDED)) {
    for (const friend of friends.map(named)) {
      friend.referredBy = named(referrer).user.id;
      // The list is newest first, so its last row is the earliest deposit.
      const first = depositsOf(service, friend.user.id).at(-1);
      if (first) service.clock.at(service.clock.now() - SEEDED_AGO_MS, () => rewardFirstDeposit(service, first));
    }
  }
}

function payBonus(service: Service, { user }: Player, amount: number, currency: Corridor, description: string): void {
  const facts = { playerId: user.id, type: 'REFERRAL_BONUS', currency, amount, description } as const;
  const row = credit(service, facts, 'house', 'bonus');
  // The bonus is booked either way; only the notification depends on a live world.
  if (!service.world.live) return;
  notify(service, user.id, {
    category: 'transactional',
    kind: 'wallet_credit',
    title: `${formatMoneyMinor(amount, currency)} referral bonus`,
    body: `${description}.`,
    deep_link: `/user/wallet/transactions/${row.id}`,
    source_kind: 'wallet',
  });
}
