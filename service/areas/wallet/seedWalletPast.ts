/*
 * Builds past deposits, withdrawals and grants by running the wallet functions with the clock set
 * back. `pastOf` binds these helpers to one player and their home currency, and the two seed lists
 * then read as a timeline of days and units. Each deposit or withdrawal is opened at its day and
 * taken further some minutes after that, so its steps keep a believable order. Finished history
 * goes to every player who is not a rival, unfinished rows to one.
 */
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/core/time/durations';
import type { DepositRail } from '../../../src/wallet/depositTypes';
import { credit, type LedgerRow, type TransactionStatus } from '../../core/ledger';
import { homeCurrency, namedPlayer } from '../../core/players';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { type DepositOutcome, openDeposit, settleDeposit, watchDeposit } from './deposits/deposits';
import { openPersonalAccount } from './deposits/personalAccounts';
import { addDetails } from './history/rowDetails';
import { advanceWithdrawal, openWithdrawal } from './payouts/withdrawals';

/** The amounts below are multiples of this many minor units. */
const UNIT = { NGN: 10_000, GHS: 200 } as const;

/** Gives the players who are not rivals a history with every kind of wallet row and every outcome. */
export function seedWalletPast(service: Service): void {
  for (const player of service.world.players.values()) if (!player.isRival) seedFinished(pastOf(service, player));
  // Money on its way changes what a wallet shows, so only one player has any, and the demo accounts start plain.
  const sade = namedPlayer(service, 'sade@brevanto.test');
  // Opened before the unfinished rows, the first of which is a deposit by `static_account`.
  openPersonalAccount(service, sade, '22212345678');
  seedUnfinished(pastOf(service, sade));
}

/**
 * Runs from the oldest day to the newest, so that money comes in before it goes out. In NGN the
 * first deposit brings 300,000, which covers the withdrawal of 200,000 and its fee of 1,000. Keep
 * this in mind when changing amounts or days.
 */
export function seedFinished(past: Past): void {
  past.deposit(26, 30, past.usualRail, 'credit');
  past.withdrawal(24, 20, 'COMPLETED');
  past.deposit(22, 50, 'bank_transfer', 'expire');
  past.withdrawal(
    20,
    15,
    'REFUNDED',
    'The bank sent this back because the account was dormant. All of it is in your balance again.',
  );
  past.grant(19, 5, 'REFERRAL_BONUS', 'A friend you invited made a first deposit');
  past.deposit(17, 20, past.usualRail, 'fail');
  past.withdrawal(16, 10, 'FAILED');
  past.grant(15, 2, 'BONUS', 'Weekend bonus');
  past.withdrawal(13, 10, 'CANCELLED');
  past.grant(12, 1, 'REFUND', 'Refund of a fee that was charged twice');
  past.withdrawal(11, 12, 'REVERSED');
  past.grant(9, 3, 'BONUS_CREDIT', 'Welcome-back bonus');
  past.deposit(8, 25, past.usualRail, 'credit');
}

/**
 * Days may be fractions here: 0.1 is 2.4 hours ago, which still leaves room for the step that
 * follows four minutes after opening.
 */
function seedUnfinished(past: Past): void {
  past.deposit(3, 60, 'static_account', 'credit');
  past.withdrawal(2, 10, 'PROCESSING', 'We have asked your bank to confirm this transfer, and will update you here.');
  past.deposit(1, 20, 'bank_transfer', 'wait');
  past.withdrawal(0.8, 10, 'INSUFFICIENT_FLOAT');
  past.withdrawal(0.5, 10, 'MANUAL_IN_PROGRESS');
  past.withdrawal(0.1, 10, 'INITIATED');
}

type Past = ReturnType<typeof pastOf>;

/** Each function takes how many days ago it happened and the amount in units. */
export function pastOf(service: Service, player: Player) {
  const playerId = player.user.id;
  const currency = homeCurrency(player);
  const usualRail: DepositRail = currency === 'GHS' ? 'mobile_money' : 'bank_transfer';
  const now = service.clock.now();
  // Rounded because a fraction of a day need not come out as whole milliseconds.
  const daysAgo = <T>(days: number, work: () => T) => service.clock.at(Math.round(now - days * DAY_MS), work);
  // Counts from the row's own creation time, which is already in the past, and not from now.
  const later = (row: LedgerRow, delayMs: number, work: () => void) => service.clock.at(row.createdAt + delayMs, work);

  /** A pending deposit was reported as paid, or it would have expired by now. */
  function deposit(days: number, units: number, rail: DepositRail, outcome: DepositOutcome): void {
    const opened = daysAgo(days, () =>
      openDeposit(service, { playerId, currency, amount: units * UNIT[currency], rail }),
    );
    // An expiring deposit runs for 30 minutes before it is settled; the others take 2. One that
    // waits is only watched and not settled.
    later(opened.row, (outcome === 'expire' ? 30 : 2) * MINUTE_MS, () =>
      outcome === 'wait' ? watchDeposit(service, opened) : settleDeposit(service, opened, outcome),
    );
  }

  function withdrawal(days: number, units: number, status: TransactionStatus, supportNote?: string): void {
    // The fee is a tenth of one unit whatever the amount: 1,000 in NGN and 20 in GHS.
    const [amount, fee] = [units * UNIT[currency], UNIT[currency] / 10];
    const facts = {
      playerId,
      currency,
      amount,
      fee,
      method: usualRail,
      description: 'Withdrawal to your payout account',
    };
    const row = daysAgo(days, () => openWithdrawal(service, facts));
    // Goes straight to the ledger step and not through `settleWithdrawal`, so seeding sends no
    // pushes or notifications. It also allows statuses such as CANCELLED, which no withdrawal
    // state leads to.
    later(row, 4 * MINUTE_MS, () => advanceWithdrawal(service, row, status));
    // The stage has to be set here because `settleWithdrawal`, which normally does it, is passed
    // by. Spreading a false or undefined condition adds no key. The support note is dated an hour
    // after the withdrawal.
    addDetails(service, row, {
      ...(status === 'PROCESSING' && { stage: 'on_hold' }),
      ...(supportNote && {
        supportNote: { author: 'Brevanto Support', at: row.createdAt + HOUR_MS, body: supportNote },
      }),
    });
  }

  function grant(days: number, units: number, type: LedgerRow['type'], description: string): void {
    const facts = { playerId, type, currency, amount: units * UNIT[currency], description };
    // A refund goes back to the player's cash, every other grant to the bonus balance.
    daysAgo(days, () => credit(service, facts, 'house', type === 'REFUND' ? 'cash' : 'bonus'));
  }

  return { usualRail, deposit, withdrawal, grant };
}
