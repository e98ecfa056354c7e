import { balanceOf, credit, post } from '../core/ledger';
import { homeCurrency } from '../core/players';
import type { Service } from '../service';

/** What the players who are not rivals own when the service starts, in minor units. */
const BALANCES = {
  NGN: { cash: 1_250_000, bonus: 125_000 },
  GHS: { cash: 25_000, bonus: 2_500 },
} as const;

/** Gives each seeded player a first deposit and a welcome bonus, from which the areas' seeds can spend. */
export function fundPlayers(service: Service): void {
  for (const player of service.world.players.values()) {
    const facts = { playerId: player.user.id, currency: homeCurrency(player) };
    const { cash, bonus } = BALANCES[facts.currency];
    service.clock.at(player.createdAt, () => {
      credit(
        service,
        { ...facts, type: 'SIGNUP_BONUS', amount: bonus, description: 'Welcome bonus' },
        'house',
        'bonus',
      );
      credit(service, { ...facts, type: 'DEPOSIT', amount: cash, description: 'Deposit' }, 'outside', 'cash');
    });
  }
}

/** Evens out what the seeded past has won and spent, so that every run starts from the same balances. */
export function roundOffBalances(service: Service): void {
  for (const player of service.world.players.values()) {
    if (player.isRival) continue;
    const [playerId, currency] = [player.user.id, homeCurrency(player)];
    for (const kind of ['cash', 'bonus'] as const) {
      const account = `${kind}:${playerId}` as const;
      const missing = BALANCES[currency][kind] - balanceOf(service, account, currency);
      if (missing === 0) continue;
      const amount = Math.abs(missing);
      const bonusType = missing > 0 ? 'BONUS_CREDIT' : 'BONUS_DEBIT';
      const type = kind === 'cash' ? 'ADJUSTMENT' : bonusType;
      const way = missing > 0 ? ({ from: 'house', to: account } as const) : ({ from: account, to: 'house' } as const);
      // Dated to the player's first day, so that it is not the first thing that their history shows.
      service.clock.at(player.createdAt, () =>
        post(service, { playerId, type, currency, amount, description: 'Demo balance' }, [
          { ...way, currency, amount },
        ]),
      );
    }
  }
}
