import { type LedgerRow, rowsOf } from '../../service/core/ledger';
import { namedPlayer } from '../../service/core/players';
import type { Service } from '../../service/service';
import type { Person } from './people';

/** An invariant that does not hold. Unlike a step that looked failed, it ends the run. */
export class Violation extends Error {}

/** What a player wants to pay. */
export type Wish = { readonly type: 'WITHDRAWAL' | 'GIFT_SENT' | 'TOURNAMENT_ENTRY'; readonly amount: number };

const PAYMENTS: readonly string[] = ['WITHDRAWAL', 'GIFT_SENT', 'TOURNAMENT_ENTRY'];
/** What a payment's result says, as one text with the payment's reference: that it is new, or that it was there. */
const RESULTS = {
  asNew: /Gift sent@|Withdrawal (in progress|received|sent)(We|₦)/,
  asEarlier: /You (sent this gift|made this withdrawal) earlier|Gifted once|Withdrawn once/,
  asReturned: /came back|back in your balance/,
} as const;
/** Nobody reads a result that the app's end cuts off so soon. */
const GLIMPSE_MS = 500;

/** What the screen has said of the players' payments, held against the service's ledger. */
export class Books {
  /** When the player was first shown a payment's success, by the payment's reference. */
  readonly #shown = new Map<string, number>();
  readonly #deposits: string[] = [];
  #tryBeganAt = 0;
  #readAt = 0;

  /** What is in the ledger already counts as shown. */
  constructor(
    private readonly service: Service,
    private readonly people: readonly Person[],
  ) {
    for (const { reference } of people.flatMap((person) => this.#payments(person))) this.#shown.set(reference, 0);
    for (const person of people) this.#deposits.push(...this.#paidIn(person));
  }

  beginTry(): void {
    this.#tryBeganAt = this.service.clock.now();
  }

  noteDeposit(person: Person, amount: number): void {
    this.#deposits.push(`${person.email} ${amount}`);
  }

  /** The player has been shown that the payment with this reference was made. */
  noteShown(reference: string): void {
    if (!this.#shown.has(reference)) this.#shown.set(reference, this.service.clock.now());
  }

  /** The player has read what the screen says by now. */
  noteRead(): void {
    this.#readAt = this.service.clock.now();
  }

  /** The app was killed. */
  forgetGlimpses(): void {
    const since = Math.max(this.#readAt, this.service.clock.now() - GLIMPSE_MS);
    for (const [reference, at] of this.#shown) if (at > since) this.#shown.delete(reference);
  }

  /** Takes every text that the screen shows. */
  hear(person: Person, text: string): void {
    const [isNew, isEarlier] = [RESULTS.asNew.test(text), RESULTS.asEarlier.test(text)];
    if (!isNew && !isEarlier) return;
    const payment = this.#payments(person).find(({ reference }) => text.includes(reference));
    if (!payment) throw new Violation(`A payment that the ledger lacks was shown to ${person.email}: ${text}`);
    if (isNew && payment.createdAt < this.#tryBeganAt) {
      throw new Violation(`An earlier payment was shown to ${person.email} as a new one: ${text}`);
    }
    if (RESULTS.asReturned.test(text) && !this.#cameBack(payment, Infinity)) {
      throw new Violation(`A payment that did not come back was shown to ${person.email} as returned: ${text}`);
    }
    this.noteShown(payment.reference);
  }

  /** Whether the player has been shown a payment like this that was made since then. */
  hasShown(person: Person, wish: Wish, since: number): boolean {
    return this.#payments(person).some(
      (payment) => isSame(payment, wish) && payment.createdAt >= since && this.#shown.has(payment.reference),
    );
  }

  /** The screen has said that this payment failed, without any doubt. */
  noteFailure(person: Person, wish: Wish, text: string): void {
    const payment = this.#payments(person).find(
      (one) => isSame(one, wish) && !this.#isSettled(one, this.service.clock.now()),
    );
    if (payment) throw new Violation(`${describe(person, payment)} was paid, and the screen said only "${text}".`);
  }

  audit(): void {
    for (const person of this.people) {
      const payments = this.#payments(person);
      for (const [index, later] of payments.entries()) {
        const earlier = payments
          .slice(index + 1)
          .find((one) => isSame(one, later) && !this.#isSettled(one, later.createdAt));
        if (earlier) throw new Violation(`${describe(person, later)} was paid again before the first was shown.`);
      }
    }

    const paidIn = this.people
      .flatMap((person) => this.#paidIn(person))
      .sort()
      .join();
    if (paidIn !== this.#deposits.sort().join()) {
      throw new Violation(`The players paid in ${this.#deposits.join()}, and the ledger has ${paidIn}.`);
    }

    const sums = new Map<string, number>();
    for (const account of this.service.world.ledger.balances.values()) {
      for (const [currency, balance] of account) sums.set(currency, (sums.get(currency) ?? 0) + balance);
    }
    for (const [currency, sum] of sums) if (sum !== 0) throw new Violation(`The ledger's ${currency} sum is ${sum}.`);
  }

  /** The player was shown the payment by then, or had the money back. */
  #isSettled(payment: LedgerRow, by: number): boolean {
    return (this.#shown.get(payment.reference) ?? Infinity) <= by || this.#cameBack(payment, by);
  }

  #cameBack({ playerId, reference }: LedgerRow, by: number): boolean {
    return rowsOf(this.service, playerId)
      .filter((row) => row.reference === reference)
      .flatMap(({ steps }) => steps)
      .some(
        ({ at, moves }) => at <= by && moves.some(({ to }) => to === `cash:${playerId}` || to === `bonus:${playerId}`),
      );
  }

  /** Newest first. */
  #payments({ email }: Person): LedgerRow[] {
    const rows = rowsOf(this.service, namedPlayer(this.service, email).user.id);
    return rows.filter(({ type }) => PAYMENTS.includes(type));
  }

  #paidIn({ email }: Person): string[] {
    return (
      rowsOf(this.service, namedPlayer(this.service, email).user.id)
        // A deposit that was started and never paid has moved nothing.
        .filter(({ type, steps }) => type === 'DEPOSIT' && steps.some(({ moves }) => moves.length > 0))
        .map(({ amount }) => `${email} ${amount}`)
    );
  }
}

const isSame = (a: Wish | LedgerRow, b: Wish | LedgerRow) => a.type === b.type && a.amount === b.amount;

const describe = ({ email }: Person, { type, amount, reference }: LedgerRow) =>
  `${type} ${reference} of ${amount} by ${email}`;
