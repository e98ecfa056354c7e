import { formatMoneyMinor } from '../../../../src/core/money/formatMoney';
import { HOUR_MS, MINUTE_MS, SECOND_MS } from '../../../../src/core/time/durations';
import type { DepositRail, WalletCreditedEvent } from '../../../../src/wallet/depositTypes';
import { announce } from '../../../core/events';
import { newId } from '../../../core/ids';
import { advance, type LedgerRow, post } from '../../../core/ledger';
import { pushToPlayer } from '../../../core/rooms';
import { schedule, scheduleIn } from '../../../core/timeline';
import type { Service } from '../../../service';
import { notify } from '../../notifications/notify';
import { addDetails } from '../history/rowDetails';
import type { DepositCurrency } from './depositOffers';

declare module '../../../core/events' {
  interface Events {
    depositCredited: LedgerRow;
  }
}

export const DEPOSIT_OUTCOMES = ['credit', 'fail', 'expire', 'wait'] as const;
export type DepositOutcome = (typeof DEPOSIT_OUTCOMES)[number];

/** The service plays the payment provider, and with it the player who pays. */
export type ProviderPlan = { readonly outcome: DepositOutcome; readonly afterSeconds: number };

/** Its player, amount, reference and status are those of its ledger row. */
export type Deposit = {
  readonly row: LedgerRow;
  readonly rail: DepositRail;
  /** Where the payment page sends the player back to. */
  readonly returnUrl: string;
  /** The end of the payment window. The permanent account number has none. */
  readonly expiresAt: number | null;
  /** The end of the watch for a transfer that the player reported; 0 without one. */
  watchedUntil: number;
};

export type NewDeposit = {
  readonly playerId: string;
  readonly currency: DepositCurrency;
  readonly amount: number;
  readonly fee?: number;
  readonly rail: DepositRail;
  readonly returnUrl?: string;
};

const WINDOW_MS = 30 * MINUTE_MS;
const WATCH_MS = 72 * HOUR_MS;

const DESCRIPTIONS: Readonly<Record<DepositRail, string>> = {
  bank_transfer: 'Deposit by bank transfer',
  ussd: 'Deposit by USSD',
  opay: 'Deposit with OPay',
  mobile_money: 'Deposit by mobile money',
  static_account: 'Transfer to your account number',
};

/** Puts a pending row into the history. No money moves until the deposit is credited. */
export function openDeposit(service: Service, { rail, returnUrl = '', ...facts }: NewDeposit): Deposit {
  const reference = `DEP-${newId().toUpperCase()}`;
  const row = post(
    service,
    { ...facts, type: 'DEPOSIT', status: 'PENDING', description: DESCRIPTIONS[rail], reference },
    [],
  );
  addDetails(service, row, { provider: 'DEMO_PAY', method: rail });
  const expiresAt = rail === 'static_account' ? null : row.createdAt + WINDOW_MS;
  const deposit = { row, rail, returnUrl, expiresAt, watchedUntil: 0 };
  service.world.wallet.deposits.set(reference, deposit);
  schedule(service, expiresAt ?? row.createdAt + WATCH_MS, () => lapse(service, deposit));
  return deposit;
}

/** Lets the provider's plan run its course. A payment page is paid by hand, so it is never credited by itself. */
export function awaitPayment(service: Service, deposit: Deposit): void {
  const { outcome, afterSeconds } = service.world.wallet.providerPlan;
  if (outcome === 'credit' && deposit.rail === 'opay') return;
  scheduleIn(service, afterSeconds * SECOND_MS, () => {
    if (deposit.row.status === 'PENDING') settleDeposit(service, deposit, outcome);
  });
}

/** Money that arrives is credited once, however late; nothing changes a credited deposit. */
export function settleDeposit(service: Service, deposit: Deposit, outcome: DepositOutcome): void {
  if (depositState(deposit) === 'credited' || outcome === 'wait') return;
  deposit.watchedUntil = 0;
  if (outcome === 'credit') creditDeposit(service, deposit);
  else advance(service, deposit.row, outcome === 'fail' ? 'FAILED' : 'CANCELLED', []);
}

/** The player says that they paid: the deposit is open again, for three days. */
export function watchDeposit(service: Service, deposit: Deposit): void {
  if (depositState(deposit) === 'credited') return;
  deposit.watchedUntil = service.clock.now() + WATCH_MS;
  if (deposit.row.status !== 'PENDING') advance(service, deposit.row, 'PENDING', []);
  schedule(service, deposit.watchedUntil, () => lapse(service, deposit));
}

export function depositState({ row }: Deposit): 'pending' | 'credited' | 'failed' | 'expired' {
  if (row.status === 'COMPLETED') return 'credited';
  if (row.status === 'PENDING') return 'pending';
  return row.status === 'CANCELLED' ? 'expired' : 'failed';
}

function lapse(service: Service, deposit: Deposit): void {
  const isWatched = service.clock.now() < deposit.watchedUntil;
  if (deposit.row.status === 'PENDING' && !isWatched) settleDeposit(service, deposit, 'expire');
}

function creditDeposit(service: Service, { row }: Deposit): void {
  const { playerId, currency, amount, reference } = row;
  // The payment fee stays with the provider and never enters the ledger.
  advance(service, row, 'COMPLETED', [{ from: 'outside', to: `cash:${playerId}`, currency, amount }]);
  pushToPlayer(service, playerId, 'wallet:credited', { tx_ref: reference, amount } satisfies WalletCreditedEvent);
  // The seeded past leaves no unread notices.
  if (service.world.live) {
    notify(service, playerId, {
      category: 'transactional',
      kind: 'wallet_credit',
      title: 'Money received',
      body: `${formatMoneyMinor(amount, currency)} has been added to your ${currency} wallet.`,
      deep_link: `/user/wallet/transactions/${row.id}`,
      source_kind: 'wallet',
    });
  }
  announce(service, 'depositCredited', row);
}
