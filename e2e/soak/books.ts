import { rowsOf } from '../../service/core/ledger';
import { namedPlayer } from '../../service/core/players';
import type { Service } from '../../service/service';
import type { Person } from './people';

/** An invariant that does not hold. Unlike a step that looked failed, it ends the run. */
export class Violation extends Error {}

type Payment = 'DEPOSIT' | 'WITHDRAWAL' | 'GIFT_SENT' | 'TOURNAMENT_ENTRY';

const PAYMENTS: readonly Payment[] = ['DEPOSIT', 'WITHDRAWAL', 'GIFT_SENT', 'TOURNAMENT_ENTRY'];

/** What the players meant to pay, beside what the service's ledger says that they paid. */
export class Books {
  readonly #meant = new Map<Person, string[]>();

  /** What is in the ledger already counts as meant. */
  constructor(
    private readonly service: Service,
    people: readonly Person[],
  ) {
    for (const person of people) this.#meant.set(person, this.#paid(person));
  }

  /** The player has seen this payment succeed. */
  note(person: Person, payment: Payment, amount: number): void {
    this.#meant.get(person)?.push(`${payment} of ${amount}`);
  }

  audit(): void {
    for (const [person, meant] of this.#meant) {
      const paid = this.#paid(person);
      for (const payment of new Set([...meant, ...paid])) {
        const [due, made] = [meant, paid].map((list) => list.filter((one) => one === payment).length);
        if (due !== made) throw new Violation(`${person.email} meant ${due} ${payment}, and the ledger has ${made}.`);
      }
    }

    const sums = new Map<string, number>();
    for (const account of this.service.world.ledger.balances.values()) {
      for (const [currency, balance] of account) sums.set(currency, (sums.get(currency) ?? 0) + balance);
    }
    for (const [currency, sum] of sums) if (sum !== 0) throw new Violation(`The ledger's ${currency} sum is ${sum}.`);
  }

  #paid({ email }: Person): string[] {
    return (
      rowsOf(this.service, namedPlayer(this.service, email).user.id)
        .filter(({ type }) => PAYMENTS.some((payment) => payment === type))
        // A deposit that was started and never paid has moved nothing.
        .filter(({ steps }) => steps.some(({ moves }) => moves.length > 0))
        .map(({ type, amount }) => `${type} of ${amount}`)
    );
  }
}
