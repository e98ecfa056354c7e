/*
 * Gives a player a permanent account number for NGN transfers and reports on it. Reading answers
 * with the account or with whether the player may ask for one; creating checks the country, the
 * wallet and the name before it stores anything. The stored entry is also what makes the
 * static_account rail appear among the player's deposit offers. Both routes build their answer in
 * personalAccountOf, so they show the account alike.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { StaticAccount, StaticAccountAnswer } from '../../../../src/wallet/depositTypes';
import { legalNameOf } from '../../../../src/wallet/legalName';
import { isoTime } from '../../../core/clock';
import { rowsOf } from '../../../core/ledger';
import { bodyOf } from '../../../http/input';
import { fieldRefusal, Refusal } from '../../../http/refusal';
import { signedIn } from '../../../http/sessions';
import type { Player } from '../../../seed/players';
import type { Service } from '../../../service';
import { detailsOf } from '../history/rowDetails';
import { heldCurrencies } from '../wallets';

/** Of the BVN only the last four digits are kept. */
export type PersonalAccount = { readonly number: string; readonly name: string; readonly bvnEnding: string };

/** The bank's name as the provider sends it; the app drops the part in brackets. */
export const ISSUING_BANK = 'Harmattan Bank (formerly Savanna Union Bank)';

/** The verification partner knows every BVN under the player's own name, except those that end like this. */
const SOMEBODY_ELSES_BVN_ENDING = '0000';

/**
 * The BVN stays a string, so leading zeros survive. Consent must be exactly true, and middle_name
 * has to be sent even when it is empty.
 */
const createRequest = v.object({
  identity_type: v.literal('bvn'),
  identity_value: v.pipe(v.string(), v.regex(/^\d{11}$/, 'A BVN has 11 digits.')),
  consent: v.literal(true, 'We need your consent to check your BVN.'),
  first_name: v.string(),
  middle_name: v.string(),
  last_name: v.string(),
});

export function personalAccountRoutes(api: FastifyInstance, service: Service): void {
  const hasAccount = (player: Player) => service.world.wallet.personalAccounts.has(player.user.id);
  // Both conditions are needed: an NGN wallet alone is not enough for a player whose country is
  // not NG.
  const isOffered = (player: Player) =>
    heldCurrencies(service, player).includes('NGN') && player.user.country_code === 'NG';

  api.get('/v1/payments/static-account', async (request): Promise<StaticAccountAnswer> => {
    const player = signedIn(service, request);
    // Here available means that an account can still be opened, so it is false once there is one.
    if (!hasAccount(player)) return { account: null, available: isOffered(player) };
    return { account: personalAccountOf(service, player.user.id), available: false };
  });

  // A player has one account: asking again, after a lost answer, gives the same one.
  api.post('/v1/payments/static-account', async (request): Promise<{ account: StaticAccount }> => {
    const player = signedIn(service, request);
    // The body is parsed before the account is looked up, so a repeat must be well formed too, but
    // its names are not compared again.
    const { identity_value: bvn, ...names } = bodyOf(request, createRequest);
    if (!hasAccount(player)) {
      if (!isOffered(player)) throw new Refusal(403, 'Personal account numbers are only offered in Nigeria.');
      // Both names go through legalNameOf, so they are put together the same way before they are
      // compared. Either mismatch gives the same message.
      if (legalNameOf(names) !== legalNameOf(player.user) || bvn.endsWith(SOMEBODY_ELSES_BVN_ENDING)) {
        throw fieldRefusal('identity_value', "This BVN doesn't match your name. Check both and try again.");
      }
      // Has to run before the answer is built, because personalAccountOf refuses a player without
      // an entry.
      openPersonalAccount(service, player, bvn);
    }
    return { account: personalAccountOf(service, player.user.id) };
  });
}

/** The BVN has confirmed the legal name, so it is locked. */
export function openPersonalAccount(service: Service, { user }: Player, bvn: string): void {
  const { personalAccounts } = service.world.wallet;
  // The first account gets the base number and the second gets one more. Numbers stay distinct
  // only while entries are never removed and each player is opened once, so the caller must check
  // for an account first.
  const number = String(8_104_720_351 + personalAccounts.size);
  personalAccounts.set(user.id, { number, name: `Brevanto / ${legalNameOf(user)}`, bvnEnding: bvn.slice(-4) });
  user.legal_name_confirmed = true;
  user.legal_name_locked = true;
}

export function personalAccountOf(service: Service, playerId: string): StaticAccount {
  const account = service.world.wallet.personalAccounts.get(playerId);
  if (!account) throw new Refusal(404, 'This player has no personal account number.');
  // The search stops at the first match, so this is the latest credit only if rowsOf lists the
  // newest rows first. Pending and failed transfers are passed over.
  const last = rowsOf(service, playerId).find(
    (row) => row.status === 'COMPLETED' && detailsOf(service, row).method === 'static_account',
  );
  // Without a completed transfer both last_credit fields are left out. The time is that of the
  // row's last step, or of its creation if it has no steps.
  return {
    account_number: account.number,
    bank_name: ISSUING_BANK,
    account_name: account.name,
    currency: 'NGN',
    identity_verified: true,
    ...(last && { last_credit_at: isoTime(last.steps.at(-1)?.at ?? last.createdAt), last_credit_minor: last.amount }),
  };
}
