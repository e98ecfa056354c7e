/*
 * Lets a test or developer play the payment provider: set how coming deposits end, settle an
 * existing one, or let a bank transfer arrive. The routes change the same wallet state and call
 * the same deposit functions as the rest of the service.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { namedPlayer } from '../../../core/players';
import { bodyOf } from '../../../http/input';
import { Refusal } from '../../../http/refusal';
import type { Service } from '../../../service';
import { DEPOSIT_OUTCOMES, depositState, openDeposit, settleDeposit } from './deposits';
import { personalAccountOf } from './personalAccounts';

/**
 * Built from the deposits' own list, so an unknown outcome is refused at the input.
 */
const outcome = v.picklist(DEPOSIT_OUTCOMES);

export function depositControl(control: FastifyInstance, service: Service): void {
  /** What becomes of the deposits that start from now on, and how soon. */
  control.post('/deposits/plan', async (request) => {
    const { wallet } = service.world;
    const body = bodyOf(request, v.object({ outcome, after_seconds: v.optional(v.number()) }));
    // Leaving out `after_seconds` keeps the earlier delay, while 0 is a valid value and replaces
    // it.
    wallet.providerPlan = {
      outcome: body.outcome,
      afterSeconds: body.after_seconds ?? wallet.providerPlan.afterSeconds,
    };
    return wallet.providerPlan;
  });

  /** Credits, fails or expires one deposit now: the newest, unless `tx_ref` names another. */
  control.post('/deposits/settle', async (request) => {
    const body = bodyOf(request, v.object({ outcome, tx_ref: v.optional(v.string()) }));
    const { deposits } = service.world.wallet;
    // A Map keeps the order of insertion, so the last value is the newest deposit. With no
    // deposits this is undefined and ends in the 404.
    const deposit = body.tx_ref ? deposits.get(body.tx_ref) : [...deposits.values()].at(-1);
    if (!deposit) throw new Refusal(404, 'This deposit was not found.');
    settleDeposit(service, deposit, body.outcome);
    return { tx_ref: deposit.row.reference, status: depositState(deposit) };
  });

  /** A transfer of `amount` minor units reaches a player's personal account number. */
  control.post('/deposits/transfer', async (request) => {
    const { email, amount } = bodyOf(
      request,
      v.object({ email: v.string(), amount: v.pipe(v.number(), v.safeInteger(), v.minValue(1)) }),
    );
    const playerId = namedPlayer(service, email).user.id;
    const { account_number } = personalAccountOf(service, playerId);
    // Opened and credited within one request, as the money has already arrived.
    settleDeposit(
      service,
      openDeposit(service, { playerId, currency: 'NGN', amount, rail: 'static_account' }),
      'credit',
    );
    return { account_number };
  });
}
