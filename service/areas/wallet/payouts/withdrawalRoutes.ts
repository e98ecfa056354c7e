/*
 * Prices withdrawals and makes them, over one route for each. Both routes go through the same
 * `quote` function, so the price a player is shown and the fee that is debited come from one
 * calculation. A request first has to pass a row of checks, each of which stops it by throwing;
 * only then is a ledger row opened and handed to the payout plan. The ledger history is the shared
 * state: the unplayed part of a deposit and the total withdrawn so far are worked out from it each
 * time and not stored.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { WalletCurrency } from '../../../../src/core/money/currencies';
import { formatMoneyMinor } from '../../../../src/core/money/formatMoney';
import { payoutMethodOfCorridor, withdrawalTerms } from '../../../../src/core/money/withdrawalFees';
import { lastFour } from '../../../../src/wallet/payout-accounts/accountRules';
import type { WithdrawalQuote, WithdrawalReceipt } from '../../../../src/wallet/withdrawalTypes';
import { rowsOf } from '../../../core/ledger';
import { once } from '../../../core/once';
import { bodyOf } from '../../../http/input';
import { fieldRefusal, Refusal } from '../../../http/refusal';
import { signedIn } from '../../../http/sessions';
import { MONETIZATION } from '../../../seed/platform';
import type { Player } from '../../../seed/players';
import type { Service } from '../../../service';
import { refuseUnderReview } from '../../account/restriction';
import { spendStepUp } from '../../security/stepUp';
import { isOpen } from '../history/rowDetails';
import { majorAmount, walletCurrency } from '../moneyFields';
import { ownAccount } from './payoutAccounts';
import { followPayoutPlan, openWithdrawal } from './withdrawals';

/** How much a player may withdraw in all before identity verification, in minor units. */
const UNVERIFIED_CAP = { NGN: 5_000_000, GHS: 100_000 } as const;
const UNPLAYED_FEE_PERCENT = 5;
const ARRIVAL = 'It usually arrives within a few minutes.';

const quoteRequest = v.object({
  amount: majorAmount,
  currency: walletCurrency,
  payout_account_id: v.nullish(v.string()),
});
/**
 * The order of the keys matters: `payout_account_id` comes after the spread and so replaces the
 * optional one of a quote. A price can be asked for without an account, a withdrawal can't.
 */
const withdrawalRequest = v.object({
  ...quoteRequest.entries,
  payout_account_id: v.string(),
  stepup_token: v.string(),
  client_request_id: v.optional(v.string()),
});

export function withdrawalRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/payments/withdrawal/quote', async (request): Promise<WithdrawalQuote> => {
    const player = signedIn(service, request);
    const { amount, currency, payout_account_id: id } = bodyOf(request, quoteRequest);
    // Without an account id the corridor is null, and the terms are worked out without one.
    return quote(service, player, amount, currency, id ? ownAccount(service, player, id).corridor_id : null);
  });

  api.post('/v1/payments/withdrawal/request', async (request): Promise<WithdrawalReceipt> => {
    const player = signedIn(service, request);
    const body = bodyOf(request, withdrawalRequest);
    const { receipts } = service.world.wallet;
    // `withdraw` is passed as a function, so it runs only when `once` calls it. The player's id
    // and the client's own request id go with it, and the id may be missing.
    return once(receipts, player.user.id, body.client_request_id, () => withdraw(service, player, body));
  });
}

/**
 * Everything that can refuse the withdrawal stands before `openWithdrawal`, so a refused request
 * leaves no withdrawal row and holds no money. Keep new checks above that call.
 */
function withdraw(service: Service, player: Player, body: v.InferOutput<typeof withdrawalRequest>): WithdrawalReceipt {
  const { amount, currency, payout_account_id: targetId } = body;
  spendStepUp(service, player, body.stepup_token, { purpose: 'stepup-withdrawal', amount, currency, targetId });
  const { flags, money_out_locked } = service.world.platform;
  if (!flags.withdrawals_enabled || money_out_locked) throw new Refusal(403, 'Withdrawals are paused for now.');
  refuseUnderReview(service, player);
  if (!player.user.date_of_birth) {
    throw new Refusal(403, 'Confirm your date of birth first.', { extra: { needs_date_of_birth: true } });
  }
  const account = ownAccount(service, player, targetId);
  // The currencies have to match because nothing on this path converts money.
  if (account.review_status !== 'approved' || account.currency !== currency) {
    throw fieldRefusal('payout_account_id', "This account can't receive this withdrawal.");
  }
  const { minimum, maximum } = withdrawalTerms(amount, currency, MONETIZATION, account.corridor_id);
  // Either limit may be missing from the terms. A missing minimum counts as 1 minor unit, so an
  // amount of zero is still refused, and a missing maximum sets no upper limit.
  if (amount < (minimum ?? 1) || amount > (maximum ?? Infinity)) {
    const range = `${formatMoneyMinor(minimum, currency)} to ${formatMoneyMinor(maximum, currency)}`;
    throw fieldRefusal('amount', `You can withdraw ${range} at a time.`);
  }
  requireIdentityAboveCap(service, player, amount, currency);

  // The price is worked out again here, since the request carries no fee of its own. This has to
  // come before the row is opened: opening moves money out of the player's cash, and
  // `unplayedPart` would then count that move too.
  const { total_debit, payout_speed, payout_note, payout_arrival } = quote(
    service,
    player,
    amount,
    currency,
    account.corridor_id,
  );
  // The debit less the amount is the withdrawal fee plus any unplayed fee, so the row carries both
  // as a single fee.
  const row = openWithdrawal(service, {
    playerId: player.user.id,
    currency,
    amount,
    fee: total_debit - amount,
    description: `Withdrawal to ${account.bank_name} ****${lastFour(account)}`,
    method: payoutMethodOfCorridor(account.corridor_id) === 'bank' ? 'bank_transfer' : 'mobile_money',
  });
  // A queued plan settles the row before this call returns, so the receipt has to read the status
  // after it.
  followPayoutPlan(service, row);
  return {
    reference: row.reference,
    status: row.status,
    queued: payout_speed === 'delayed',
    payout_note,
    payout_arrival,
  };
}

/**
 * Reads the plan and the ledger and changes nothing. Fees come on top of the amount: the player
 * receives `amount` and pays `total_debit`.
 */
function quote(
  service: Service,
  player: Player,
  amount: number,
  currency: WalletCurrency,
  corridor: string | null | undefined,
): WithdrawalQuote {
  const { payoutPlan, chargesUnplayed } = service.world.wallet;
  const withdrawal_fee = withdrawalTerms(amount, currency, MONETIZATION, corridor).fee;
  const unplayed_part = unplayedPart(service, player, amount, currency);
  // Rounds down to a whole minor unit, in the player's favour: an unplayed part of 20,050 gives
  // 1,002.5 and costs 1,002. The unplayed part is reported even when the fee is switched off.
  const unplayed_fee = chargesUnplayed ? Math.floor((unplayed_part * UNPLAYED_FEE_PERCENT) / 100) : 0;
  const total_fee = withdrawal_fee + unplayed_fee;
  return {
    currency,
    amount,
    withdrawal_fee,
    unplayed_part,
    unplayed_fee,
    unplayed_fee_enabled: chargesUnplayed,
    total_fee,
    total_debit: amount + total_fee,
    ...(payoutPlan.outcome === 'queued'
      ? { payout_speed: 'delayed' }
      : { payout_speed: 'normal', payout_arrival: ARRIVAL }),
  };
}

/** Winnings and played money leave first; only what the amount needs beyond them is an unplayed deposit. */
function unplayedPart(service: Service, { user }: Player, amount: number, currency: WalletCurrency): number {
  const account = `cash:${user.id}`;
  let [cash, unplayed] = [0, 0];
  // The ledger lists the newest row first, but the running totals only make sense from the oldest
  // on. `toReversed` makes a copy, so the ledger's own order stays as it is.
  for (const row of rowsOf(service, user.id).toReversed()) {
    if (row.currency !== currency) continue;
    // Nets all moves of the row, over all its steps, into one change of the cash account. A
    // withdrawal that was held and then given back adds up to zero.
    const change = row.steps
      .flatMap(({ moves }) => moves)
      .reduce((sum, move) => sum + (move.to === account ? move.amount : move.from === account ? -move.amount : 0), 0);
    cash += change;
    // Deposits raise the unplayed money, entries lower it and refunded entries restore it. Other
    // rows, such as winnings, change only the cash.
    if (row.type === 'DEPOSIT' || row.type === 'TOURNAMENT_ENTRY' || row.type === 'TOURNAMENT_REFUND')
      unplayed += change;
    // Keeps the unplayed money between zero and the cash there is. With 1,100 in cash and 600 of
    // it unplayed, a debit of 800 leaves 300 in cash, so unplayed drops to 300 as well.
    unplayed = Math.max(0, Math.min(unplayed, cash));
  }
  // With 1,100 in cash and 600 unplayed, 500 is free. Withdrawing 800 takes 300 of the unplayed
  // money, and withdrawing 400 takes none.
  return Math.min(unplayed, Math.max(0, amount - (cash - unplayed)));
}

/**
 * Counts completed and still open withdrawals in the same currency, without their fees; those that
 * came back don't use up the cap. The cap itself is still allowed: after 4,000,000 in NGN, another
 * 1,000,000 passes and one minor unit more is refused.
 */
function requireIdentityAboveCap(
  service: Service,
  player: Player,
  amount: number,
  currency: keyof typeof UNVERIFIED_CAP,
): void {
  const withdrawn = rowsOf(service, player.user.id)
    .filter(
      (row) => row.type === 'WITHDRAWAL' && row.currency === currency && (row.status === 'COMPLETED' || isOpen(row)),
    )
    .reduce((sum, row) => sum + row.amount, 0);
  if (player.kycStatus === 'APPROVED' || withdrawn + amount <= UNVERIFIED_CAP[currency]) return;
  throw new Refusal(403, 'Verify your identity to withdraw more.', {
    extra: {
      kyc_required: true,
      kyc_status: player.kycStatus,
      kyc_cap_minor: UNVERIFIED_CAP[currency],
      kyc_withdrawn_minor: withdrawn,
    },
  });
}
