import { saveAccount } from '../../service/areas/wallet/payouts/payoutAccounts';
import { credit } from '../../service/core/ledger';
import { namedPlayer } from '../../service/core/players';
import type { Service } from '../../service/service';
import { DAY_MS } from '../../src/core/time/durations';

export type Person = {
  readonly email: string;
  readonly friend: { readonly name: string; readonly email: string; readonly chat: string };
  /** Texts of this player's own records, which the other player must never see. It grows as the round goes on. */
  readonly secrets: Set<string>;
  /** The amount of the latest withdrawal that this player wanted; 0 before the first. */
  withdrawn: number;
};

/** The balances lie far apart, so that a balance tells whose it is. */
const SEEDED = [
  { name: 'ada', friend: 'tunde', friendName: 'Tunde Ajayi', money: 3_000_037 },
  { name: 'sade', friend: 'chidi', friendName: 'Chidi Eze', money: 5_000_073 },
] as const;

/** The two who share the phone, each with money, a payout account that is no longer new, and no second factor. */
export function preparePeople(service: Service): [Person, Person] {
  return [prepare(service, SEEDED[0]), prepare(service, SEEDED[1])];
}

function prepare(service: Service, { name, friend, friendName, money }: (typeof SEEDED)[number]): Person {
  const email = `${name}@brevanto.test`;
  const player = namedPlayer(service, email);
  const { user } = player;
  user.enabled_2fa = 'No';
  player.totpSecret = '';
  const holder = `${user.first_name} ${user.last_name}`.toUpperCase();
  service.clock.at(service.clock.now() - 30 * DAY_MS, () => {
    const facts = { playerId: user.id, currency: 'NGN', amount: money, description: 'Deposit' } as const;
    credit(service, { ...facts, type: 'DEPOSIT' }, 'outside', 'cash');
    saveAccount(service, player, {
      bank_name: 'Harmattan Bank',
      bank_account_number: '0123456789',
      bank_account_name: holder,
      review_status: 'approved',
      preferred: true,
      corridor_id: 'NG:BANK',
      currency: 'NGN',
    });
  });
  return {
    email,
    friend: { name: friendName, email: `${friend}@brevanto.test`, chat: `direct-${name}-${friend}` },
    secrets: new Set([email, holder, friendName]),
    withdrawn: 0,
  };
}
