import type { WalletCurrency } from '../../src/core/money/currencies';
import { Refusal } from '../http/refusal';
import type { Service } from '../service';
import { newId } from './ids';

/**
 * Where money can be. `cash:` and `bonus:` are followed by a player's id; `pool:` by a group's; `held:` by the id of
 * whatever keeps the money for now (a gift, a withdrawal). Only the house and the outside can go below zero.
 */
export type Account = `${'cash' | 'bonus' | 'pool' | 'held'}:${string}` | 'house' | 'outside';

/** `amount` is in whole minor units. A move of 0 is allowed and does nothing. */
export type Move = {
  readonly from: Account;
  readonly to: Account;
  readonly currency: WalletCurrency;
  readonly amount: number;
};

type TransactionType =
  | 'DEPOSIT'
  | 'WITHDRAWAL'
  | 'TOURNAMENT_ENTRY'
  | 'TOURNAMENT_WIN'
  | 'TOURNAMENT_REFUND'
  | 'REFUND'
  | 'ADJUSTMENT'
  | 'BONUS'
  | 'BONUS_CREDIT'
  | 'BONUS_DEBIT'
  | 'REFERRAL_BONUS'
  | 'SIGNUP_BONUS'
  | 'GIFT_SENT'
  | 'GIFT_RETURNED';

export type TransactionStatus =
  | 'INITIATED'
  | 'PENDING'
  | 'PROCESSING'
  | 'INSUFFICIENT_FLOAT'
  | 'MANUAL_IN_PROGRESS'
  | 'COMPLETED'
  | 'FAILED'
  | 'CANCELLED'
  | 'REVERSED'
  | 'REFUNDED';

/** One row of a player's history, with every status that it has had and the money that moved at each. */
export type LedgerRow = {
  readonly id: string;
  readonly playerId: string;
  readonly type: TransactionType;
  readonly currency: WalletCurrency;
  readonly amount: number;
  /** Charged on top of `amount`. */
  readonly fee: number;
  readonly description: string;
  /** The id of what the row is about: a group, a payment, a gift. */
  readonly reference: string;
  readonly createdAt: number;
  status: TransactionStatus;
  readonly steps: { readonly at: number; readonly status: TransactionStatus; readonly moves: readonly Move[] }[];
};

type NewRow = Pick<LedgerRow, 'playerId' | 'type' | 'currency' | 'amount' | 'description'> &
  Partial<Pick<LedgerRow, 'fee' | 'reference' | 'status'>>;

export type Ledger = {
  readonly balances: Map<Account, Map<WalletCurrency, number>>;
  readonly rowsByPlayer: Map<string, LedgerRow[]>;
};

export const newLedger = (): Ledger => ({ balances: new Map(), rowsByPlayer: new Map() });

export function balanceOf(service: Service, account: Account, currency: WalletCurrency): number {
  return service.world.ledger.balances.get(account)?.get(currency) ?? 0;
}

/** The currencies in which a player has ever had money. */
export function currenciesUsedBy(service: Service, playerId: string): WalletCurrency[] {
  const { balances } = service.world.ledger;
  const accounts: Account[] = [`cash:${playerId}`, `bonus:${playerId}`];
  return [...new Set(accounts.flatMap((account) => [...(balances.get(account)?.keys() ?? [])]))];
}

/** A player's history, newest first. */
export function rowsOf(service: Service, playerId: string): LedgerRow[] {
  const rows = service.world.ledger.rowsByPlayer.get(playerId) ?? [];
  return rows.toReversed().sort((a, b) => b.createdAt - a.createdAt);
}

/** Adds a row to a player's history (COMPLETED unless told otherwise) and makes its moves, all or none. */
export function post(service: Service, facts: NewRow, moves: readonly Move[]): LedgerRow {
  const { rowsByPlayer } = service.world.ledger;
  const { playerId, type, currency, amount, description, fee = 0, reference = '', status = 'COMPLETED' } = facts;
  const createdAt = service.clock.now();
  const row: LedgerRow = {
    id: newId(),
    playerId,
    type,
    currency,
    amount,
    fee,
    description,
    reference,
    createdAt,
    status,
    steps: [],
  };
  advance(service, row, row.status, moves);
  const rows = rowsByPlayer.get(row.playerId) ?? [];
  rows.push(row);
  rowsByPlayer.set(row.playerId, rows);
  return row;
}

/** Takes a row to its next status: a deposit arrives, a withdrawal is sent or comes back. */
export function advance(service: Service, row: LedgerRow, status: TransactionStatus, moves: readonly Move[]): void {
  applyMoves(service, moves, row.playerId);
  row.status = status;
  row.steps.push({ at: service.clock.now(), status, moves });
}

/** Moves money that is in nobody's wallet, such as a pool's fee to the house. */
export function transfer(service: Service, moves: readonly Move[]): void {
  applyMoves(service, moves, null);
}

/** A completed row that pays `amount` into the player's cash or bonus. */
export function credit(service: Service, facts: NewRow, from: Account, into: 'cash' | 'bonus'): LedgerRow {
  const { playerId, currency, amount } = facts;
  return post(service, facts, [{ from, to: `${into}:${playerId}`, currency, amount }]);
}

function applyMoves(service: Service, moves: readonly Move[], playerId: string | null): void {
  const changes = moves
    .filter((move) => move.amount !== 0)
    .flatMap(({ from, to, currency, amount }) => {
      if (!Number.isSafeInteger(amount) || amount < 0) throw new Error(`${amount} is not an amount of money.`);
      return [
        { account: from, currency, by: -amount },
        { account: to, currency, by: amount },
      ];
    });

  for (const { account, currency } of changes) {
    if (account === 'house' || account === 'outside') continue;
    const owner = /^(?:cash|bonus):(.*)$/.exec(account)?.[1];
    if (owner !== undefined && owner !== playerId) throw new Error(`${account} changes only with a row of its owner.`);
    const after = changes
      .filter((change) => change.account === account && change.currency === currency)
      .reduce((sum, change) => sum + change.by, balanceOf(service, account, currency));
    if (after >= 0) continue;
    // A player without enough money is an ordinary refusal; a pool without enough is a bug.
    throw owner ? new Refusal(422, 'Your balance is too low for this.') : new Error(`${account} would be overdrawn.`);
  }

  const { balances } = service.world.ledger;
  for (const { account, currency, by } of changes) {
    const byCurrency = balances.get(account) ?? new Map<WalletCurrency, number>();
    balances.set(account, byCurrency.set(currency, (byCurrency.get(currency) ?? 0) + by));
  }
}
