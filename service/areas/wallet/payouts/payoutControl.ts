import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { withdrawalUpdate } from '../../../../src/wallet/withdrawalTypes';
import { rowsOf } from '../../../core/ledger';
import { namedPlayer } from '../../../core/players';
import { bodyOf } from '../../../http/input';
import { Refusal } from '../../../http/refusal';
import type { Service } from '../../../service';
import { accountsOf, endReview } from './payoutAccounts';
import { settleWithdrawal } from './withdrawals';

const { state } = withdrawalUpdate.entries;

const planRequest = v.object({
  outcome: v.picklist([...state.options, 'wait']),
  after_seconds: v.optional(v.number()),
  unplayed_fee: v.optional(v.boolean()),
});

export function payoutControl(control: FastifyInstance, service: Service): void {
  /** What becomes of the withdrawals that are requested from now on, how soon, and whether unplayed deposits cost a fee. */
  control.post('/withdrawals/plan', async (request) => {
    const { wallet } = service.world;
    const { outcome, after_seconds, unplayed_fee } = bodyOf(request, planRequest);
    wallet.payoutPlan = { outcome, afterSeconds: after_seconds ?? wallet.payoutPlan.afterSeconds };
    wallet.chargesUnplayed = unplayed_fee ?? wallet.chargesUnplayed;
    return wallet.payoutPlan;
  });

  /** Takes a player's newest withdrawal to this state now. */
  control.post('/withdrawals/settle', async (request) => {
    const { email, outcome } = bodyOf(request, v.object({ email: v.string(), outcome: state }));
    const row = rowsOf(service, namedPlayer(service, email).user.id).find(({ type }) => type === 'WITHDRAWAL');
    if (!row) throw new Refusal(404, 'This player has no withdrawal.');
    settleWithdrawal(service, row, outcome);
    return { reference: row.reference, status: row.status };
  });

  /** Ends the review of every payout account of a player that waits for one. */
  control.post('/payout-accounts/review', async (request) => {
    const { email, verdict } = bodyOf(
      request,
      v.object({ email: v.string(), verdict: v.picklist(['approved', 'rejected']) }),
    );
    const player = namedPlayer(service, email);
    for (const account of accountsOf(service, player)) endReview(service, player, account, verdict);
    return { accounts: accountsOf(service, player) };
  });
}
