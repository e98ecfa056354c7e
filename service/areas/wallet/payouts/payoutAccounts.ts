/*
 * Manages the accounts a player can withdraw to: listing, adding, removing and choosing a default.
 * Adding first checks the step-up token, then resolves the holder's name, and spends the token
 * only when nothing is left to refuse. An account in the player's own name is approved at once;
 * another waits for a review that the service's timeline ends later. The accounts live in one
 * array per player, which `accountsOf` hands out for changing in place.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { MINUTE_MS } from '../../../../src/core/time/durations';
import { fieldErrorsOf } from '../../../../src/wallet/add-account/corridorFields';
import { legalNameOf } from '../../../../src/wallet/legalName';
import type {
  CreatedPayoutAccount,
  PayoutAccount,
  PayoutAccountRefusal,
  PayoutCorridor,
} from '../../../../src/wallet/payoutTypes';
import { newId } from '../../../core/ids';
import { scheduleIn } from '../../../core/timeline';
import { bodyOf, paramOf, queryOf } from '../../../http/input';
import { fieldRefusal, Refusal } from '../../../http/refusal';
import { signedIn } from '../../../http/sessions';
import type { Player } from '../../../seed/players';
import type { Service } from '../../../service';
import { notify } from '../../notifications/notify';
import { checkStepUp, notePayoutAccountAdded, spendStepUp } from '../../security/stepUp';
import { MOMO_NETWORKS } from '../deposits/depositOffers';
import { BANKS, CORRIDORS } from './corridors';

/** The demo banks know every account under the asking player's name, except numbers that end like these. */
const ENDINGS = { somebodyElses: '0000', unknown: '9999' } as const;
const SOMEBODY_ELSE = 'NGOZI ADEBAYO VENTURES';
/**
 * The note's length is in characters, counted after trimming.
 */
const REVIEW = { minNoteLength: 10, takesMs: 10 * MINUTE_MS } as const;
/**
 * Checking and spending must name the same action, so both use this object.
 */
const ADDING = { purpose: 'stepup-payout-account-add' } as const;

/**
 * Unknown corridors and wrong field values pass here; `checkedDetails` judges them against the
 * chosen corridor.
 */
const createRequest = v.object({
  corridor_id: v.string(),
  preferred: v.optional(v.boolean(), false),
  fields: v.record(v.string(), v.pipe(v.string(), v.maxLength(100))),
  stepup_token: v.string(),
  request_review: v.optional(v.boolean(), false),
  review_note: v.optional(v.pipe(v.string(), v.trim()), ''),
});

export function payoutAccountRoutes(api: FastifyInstance, service: Service): void {
  // Finds the account among the asking player's own, so another player's id gives the same 404 as
  // one that does not exist.
  const accountIn = (request: FastifyRequest) =>
    ownAccount(service, signedIn(service, request), paramOf(request, 'id'));

  api.get('/v1/payouts/corridors', async (request): Promise<{ corridors: readonly PayoutCorridor[] }> => {
    // Called for its check alone; the list is the same for every player.
    signedIn(service, request);
    const { currency } = queryOf(request, v.object({ currency: v.optional(v.string()) }));
    return { corridors: CORRIDORS.filter((corridor) => !currency || corridor.currency === currency) };
  });

  api.get('/v1/payouts/banks/:country', async (request) => {
    signedIn(service, request);
    // A country without a list, such as `ZA`, gets an empty one, not an error.
    return { banks: BANKS[paramOf(request, 'country')] ?? [] };
  });

  api.post('/v1/payouts/resolve-account', async (request) => {
    const { account_number } = bodyOf(request, v.object({ bank_code: v.string(), account_number: v.string() }));
    return { account: { account_name: holderOf(signedIn(service, request), account_number) } };
  });

  api.get('/v1/payouts/accounts', async (request): Promise<{ accounts: PayoutAccount[] }> => ({
    accounts: accountsOf(service, signedIn(service, request)),
  }));

  api.post('/v1/payouts/accounts', async (request): Promise<CreatedPayoutAccount> => {
    const player = signedIn(service, request);
    const body = bodyOf(request, createRequest);
    // Checks without spending, so a typing mistake found below does not cost the player the token.
    checkStepUp(service, player, body.stepup_token, ADDING);
    const details = checkedDetails(player, body.corridor_id, body.fields);
    const isOwn = isSameName(details.bank_account_name, player);
    // These refusals leave the token unspent, so that the review can be asked for with it.
    if (!isOwn) requireReviewNote(player, details.bank_account_name, body);
    // Comes after the last refusal and before the first change.
    spendStepUp(service, player, body.stepup_token, ADDING);

    const account = saveAccount(service, player, { ...details, review_status: isOwn ? 'approved' : 'pending' });
    // Looks at the saved account, not at `isOwn`: `saveAccount` may return an older entry with its
    // own review status.
    if (body.preferred && account.review_status === 'approved') makePreferred(service, player, account);
    // Only a bank's answer confirms the legal name. On the mobile money route the name is what the
    // player typed, so it proves nothing.
    if (isOwn && details.corridor_id.endsWith(':BANK')) {
      player.user.legal_name_confirmed = true;
      player.user.legal_name_locked = true;
    }
    // Adding the same pending account twice schedules two endings. The second finds the review
    // over and does nothing.
    if (!isOwn) scheduleIn(service, REVIEW.takesMs, () => endReview(service, player, account, 'approved'));
    return { ...account, review_pending: account.review_status === 'pending' };
  });

  api.delete('/v1/payouts/accounts/:id', async (request) => {
    const accounts = accountsOf(service, signedIn(service, request));
    // `accountIn` throws for an unknown id before `splice` runs. Otherwise `indexOf` would give -1
    // and the last account would be removed.
    accounts.splice(accounts.indexOf(accountIn(request)), 1);
    return { done: true };
  });

  api.post('/v1/payouts/accounts/:id/set-preferred', async (request) => {
    const account = accountIn(request);
    if (account.review_status !== 'approved') throw new Refusal(422, 'Only an approved account can be your default.');
    makePreferred(service, signedIn(service, request), account);
    return { done: true };
  });
}

/**
 * Returns the stored array, not a copy, because callers push to it and splice it. An empty one is
 * stored on first use so that those changes are kept.
 */
export function accountsOf(service: Service, { user }: Player): PayoutAccount[] {
  const { payoutAccounts } = service.world.wallet;
  const accounts = payoutAccounts.get(user.id) ?? [];
  payoutAccounts.set(user.id, accounts);
  return accounts;
}

export function ownAccount(service: Service, player: Player, id: string): PayoutAccount {
  const account = accountsOf(service, player).find((one) => one.id === id);
  if (!account) throw new Refusal(404, 'This payout account was not found.');
  return account;
}

/** Saving the same account again, as after a lost answer, gives the one that exists. */
export function saveAccount(service: Service, player: Player, details: Omit<PayoutAccount, 'id'>): PayoutAccount {
  const accounts = accountsOf(service, player);
  // Bank name and number identify an account. When they match, the new details are dropped, and
  // the existing entry keeps its id, review status and default mark.
  const existing = accounts.find(
    (one) => one.bank_name === details.bank_name && one.bank_account_number === details.bank_account_number,
  );
  if (existing) return existing;
  // `details` is spread last, so a caller that supplies `preferred` overrides the false.
  const account = { id: newId(), preferred: false, ...details };
  accounts.push(account);
  // Reached only for a new entry, so saving an account again does not count as adding it.
  notePayoutAccountAdded(service, account.id);
  return account;
}

export function endReview(
  service: Service,
  player: Player,
  account: PayoutAccount,
  verdict: 'approved' | 'rejected',
): void {
  // The account may have been removed or already judged by the time this runs. Either way the
  // verdict is dropped and no notice goes out.
  if (account.review_status !== 'pending' || !accountsOf(service, player).includes(account)) return;
  account.review_status = verdict;
  notify(service, player.user.id, {
    category: 'transactional',
    kind: 'payout_account_reviewed',
    title: verdict === 'approved' ? 'Payout account approved' : 'Payout account not approved',
    body: `Your ${account.bank_name} account ${verdict === 'approved' ? 'can now' : "can't"} receive withdrawals.`,
    deep_link: '/user/wallet/payout-accounts',
    source_kind: 'wallet',
  });
}

/**
 * The default is kept per currency: choosing an NGN account clears the mark on other NGN accounts
 * and leaves the GHS ones alone.
 */
function makePreferred(service: Service, player: Player, chosen: PayoutAccount): void {
  for (const one of accountsOf(service, player)) if (one.currency === chosen.currency) one.preferred = one === chosen;
}

/** The holder's name comes from the bank where there is one to ask, never from what the app sent. */
function checkedDetails(player: Player, corridorId: string, fields: Readonly<Record<string, string>>) {
  // A corridor that is coming soon is treated like an unknown one.
  const corridor = CORRIDORS.find(({ id, coming_soon }) => id === corridorId && !coming_soon);
  if (!corridor) throw fieldRefusal('corridor_id', 'This payout route is not offered.');
  // Only the first faulty field is reported, even if several are wrong.
  const [problem] = Object.entries(fieldErrorsOf(corridor, fields));
  if (problem) throw fieldRefusal(...problem);
  const { account_number = '', bank_code, network, first_name, last_name } = fields;
  // The corridor's flag decides which list is searched and which field holds the code: `bank_code`
  // for banks, `network` for mobile money.
  const bank = corridor.supports_resolve_account
    ? BANKS[corridor.country_code]?.find(({ code }) => code === bank_code)
    : MOMO_NETWORKS.find(({ code }) => code === network);
  if (!bank) throw new Refusal(422, 'This bank or network is not known.');
  return {
    corridor_id: corridor.id,
    currency: corridor.currency,
    bank_name: bank.name,
    bank_account_number: account_number,
    bank_account_name: corridor.supports_resolve_account
      ? holderOf(player, account_number)
      : `${first_name} ${last_name}`,
  };
}

/**
 * The number alone decides: 0123459999 is not found, 0123450000 belongs to somebody else, and
 * 0123456789 is the player's own.
 */
function holderOf({ user }: Player, accountNumber: string): string {
  if (!/^\d{10,13}$/.test(accountNumber) || accountNumber.endsWith(ENDINGS.unknown)) {
    throw new Refusal(422, "We couldn't find this account. Check the bank and the number.");
  }
  return accountNumber.endsWith(ENDINGS.somebodyElses) ? SOMEBODY_ELSE : legalNameOf(user).toUpperCase();
}

/**
 * Every word of the first and last name must appear whole in the holder's name, in any order and
 * beside others. Ada Obi matches "OBI GRACE ADA" but not "ADA OBINNA".
 */
function isSameName(holder: string, { user }: Player): boolean {
  const wordsOf = (name: string) => name.toUpperCase().split(/\s+/);
  return wordsOf(`${user.first_name} ${user.last_name}`).every((word) => wordsOf(holder).includes(word));
}

/**
 * Refuses in two stages. Without a request for review, the answer carries both names so that the
 * app can show the mismatch. With one, only the note is judged: "mine" is too short, while "my
 * account" has just the 10 characters needed. Returning normally means the review may begin.
 */
function requireReviewNote({ user }: Player, holder: string, body: v.InferOutput<typeof createRequest>): void {
  if (!body.request_review) {
    const extra: PayoutAccountRefusal = {
      name_mismatch: true,
      bank_account_name: holder,
      legal_name: legalNameOf(user),
      legal_name_locked: user.legal_name_locked,
    };
    throw new Refusal(422, 'This account is not in your name.', { extra });
  }
  if (body.review_note.length < REVIEW.minNoteLength) {
    const review_note = 'Tell us in a few words why this account is yours.';
    throw new Refusal(422, review_note, { errors: { review_note }, extra: { review_note_required: true } });
  }
}
