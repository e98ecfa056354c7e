/*
 * Serves the player's side of paying in, from the list of options to the proof that the money was
 * credited. A start is checked first, then a pending deposit is opened, the simulated provider is
 * set going, and the answer says how to pay on the chosen rail. Later calls find the deposit by
 * its reference and read its state from the ledger row. Crediting itself is left to the provider's
 * plan or the payment page.
 */
import { randomInt } from 'node:crypto';

import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { formatMoneyMinor } from '../../../../src/core/money/formatMoney';
import type {
  DepositInstruction,
  DepositOptions,
  DepositStart,
  DepositStatus,
} from '../../../../src/wallet/depositTypes';
import { isoTime } from '../../../core/clock';
import { bodyOf, paramOf, queryOf } from '../../../http/input';
import { originOf } from '../../../http/origin';
import { fieldRefusal, Refusal } from '../../../http/refusal';
import { signedIn } from '../../../http/sessions';
import { MONETIZATION } from '../../../seed/platform';
import type { Player } from '../../../seed/players';
import type { Service } from '../../../service';
import { refuseUnderReview } from '../../account/restriction';
import { majorAmount, walletCurrency } from '../moneyFields';
import { heldCurrencies } from '../wallets';
import { depositOptions, MOMO_NETWORKS, railsFor, USSD_BANKS } from './depositOffers';
import { awaitPayment, type Deposit, depositState, openDeposit, watchDeposit } from './deposits';
import { ISSUING_BANK, personalAccountOf } from './personalAccounts';

/** The payment page redirects there, so it must be the app itself: on a phone, or in a browser on this machine. */
const RETURN_URL =
  /^(brevanto(-preview)?:\/\/\/?|http:\/\/(localhost|127\.0\.0\.1)(:\d+)?\/)user\/wallet\/deposit-return$/;

/**
 * Once parsed, the amount is treated as minor units: it is compared with the minor limits and
 * posted unchanged. The rail is any string here and is narrowed later, in checkStart.
 */
const startRequest = v.object({
  amount: majorAmount,
  currency: walletCurrency,
  rail: v.string(),
  ussd_bank_code: v.optional(v.string()),
  momo_network: v.optional(v.string()),
  momo_phone: v.optional(v.string(), ''),
  redirect_url: v.pipe(v.string(), v.regex(RETURN_URL)),
});
type StartRequest = v.InferOutput<typeof startRequest>;

export function depositRoutes(api: FastifyInstance, service: Service): void {
  /** Another player's deposit is refused like one that does not exist. */
  function ownDeposit(request: FastifyRequest, reference: string): Deposit {
    const { user } = signedIn(service, request);
    const deposit = service.world.wallet.deposits.get(reference);
    // An unknown reference gives undefined, which never equals the player's id, so one test covers
    // both cases.
    if (deposit?.row.playerId !== user.id) throw new Refusal(404, 'This deposit was not found.');
    return deposit;
  }

  // A deposit stops being watched at the very moment watchedUntil is reached. The same strict
  // comparison in lapse decides whether an unpaid deposit may be closed.
  function statusRecord(deposit: Deposit): DepositStatus {
    const now = service.clock.now();
    return {
      status: depositState(deposit),
      amount_minor: deposit.row.amount,
      last_checked_at: isoTime(now),
      watching: now < deposit.watchedUntil,
    };
  }

  api.get('/v1/payments/deposit/options', async (request): Promise<DepositOptions> => {
    const { user } = signedIn(service, request);
    return depositOptions(service, user.id, queryOf(request, v.object({ currency: walletCurrency })).currency);
  });

  api.post('/v1/payments/deposit/start', async (request): Promise<DepositStart> => {
    const player = signedIn(service, request);
    const body = bodyOf(request, startRequest);
    const { amount, currency } = body;
    // Throws before anything is posted, so a refused start leaves no row in the history.
    const { rail, customer_fee_bps } = checkStart(service, player, body);
    // Rounded up to a whole minor unit: 10,001 at 150 basis points is 150.015, so the fee is 151.
    const fee = Math.ceil((amount * customer_fee_bps) / 10_000);
    const deposit = openDeposit(service, {
      playerId: player.user.id,
      currency,
      amount,
      fee,
      rail,
      returnUrl: body.redirect_url,
    });
    // Needs the row that openDeposit has just posted. With a plan to credit it schedules nothing
    // for opay, because the payment page settles that rail.
    awaitPayment(service, deposit);
    // The wallet gets amount_minor while the player pays payer_amount_minor: 20,000 at 150 basis
    // points costs 20,300. The static account has no payment window, so expires_at is left out for
    // it.
    return {
      tx_ref: deposit.row.reference,
      rail,
      currency,
      amount_minor: amount,
      payer_amount_minor: amount + fee,
      customer_fee_minor: fee,
      ...(deposit.expiresAt !== null && { expires_at: isoTime(deposit.expiresAt) }),
      instruction: instructionFor(service, deposit, body, originOf(request)),
    };
  });

  api.get('/v1/payments/deposit/:reference/status', async (request) =>
    statusRecord(ownDeposit(request, paramOf(request, 'reference'))),
  );

  api.post('/v1/payments/deposit/:reference/watch', async (request) => {
    const deposit = ownDeposit(request, paramOf(request, 'reference'));
    bodyOf(request, v.object({ bank: v.string(), paid_at: v.string() }));
    // A failed or expired deposit goes back to pending for 72 hours, so the record below can read
    // pending again. A credited one is left as it is, which makes a late report harmless.
    watchDeposit(service, deposit);
    return statusRecord(deposit);
  });

  // The app takes success alone to mean that the money has arrived.
  api.post('/v1/payments/deposit/verify', async (request) => {
    const deposit = ownDeposit(request, bodyOf(request, v.object({ tx_ref: v.string() })).tx_ref);
    // Pending, failed and expired all get the same 409. The call changes nothing, so the app may
    // repeat it until the credit is there.
    if (depositState(deposit) !== 'credited') throw new Refusal(409, 'This deposit has not been paid yet.');
    return statusRecord(deposit);
  });
}

/** The chosen rail's offer, when the deposit may start. */
function checkStart(service: Service, player: Player, { amount, currency, rail, ...body }: StartRequest) {
  // Must come before the rail is looked up: railsFor is empty while deposits are paused, and the
  // player would be told that the rail is not offered.
  if (!service.world.platform.flags.deposits_enabled) throw new Refusal(403, 'Deposits are paused right now.');
  refuseUnderReview(service, player);
  if (player.user.deletion_status) throw new Refusal(403, "Your account is being closed, so you can't add money.");
  if (player.user.date_of_birth === '') {
    const message = 'Confirm your date of birth before you add money.';
    throw new Refusal(403, message, { extra: { errors: { message, needs_date_of_birth: true } } });
  }
  if (!heldCurrencies(service, player).includes(currency))
    throw fieldRefusal('currency', 'You have no wallet in this currency.');

  const { min_deposit_minor: min, max_deposit_minor: max } = MONETIZATION.deposit_limits[currency];
  // Both limits are inclusive: an amount equal to the minimum or the maximum passes.
  if (amount < min) throw fieldRefusal('amount', `The minimum deposit is ${formatMoneyMinor(min, currency)}.`);
  if (amount > max) throw fieldRefusal('amount', `The maximum deposit is ${formatMoneyMinor(max, currency)}.`);

  // Looking the rail up in this player's own list lets static_account through only when the player
  // has one. The fee is then taken from the offer, never from the request.
  const offer = railsFor(service, player.user.id, currency).find((offered) => offered.rail === rail);
  if (!offer) throw fieldRefusal('rail', `This way to pay is not offered for ${currency}.`);
  // The code becomes part of the dial string in instructionFor, so it has to be one from the list.
  if (rail === 'ussd' && !USSD_BANKS.some(({ code }) => code === body.ussd_bank_code)) {
    throw fieldRefusal('ussd_bank_code', 'Choose your bank from the list.');
  }
  if (rail === 'mobile_money') {
    if (!MOMO_NETWORKS.some(({ code }) => code === body.momo_network))
      throw fieldRefusal('momo_network', 'Choose your network.');
    // Accepts nine digits, alone or after 0, 233 or +233. Spaces and dashes are refused.
    if (!/^(\+?233|0)?\d{9}$/.test(body.momo_phone))
      throw fieldRefusal('momo_phone', 'This is not a Ghanaian mobile number.');
  }
  return offer;
}

/**
 * Relies on checkStart having run, since it puts the bank code and phone number into the answer
 * unchecked. There is no default case, so under strict type checking a new rail without an
 * instruction fails to compile.
 */
function instructionFor(
  service: Service,
  { row, rail }: Deposit,
  body: StartRequest,
  origin: string,
): DepositInstruction {
  switch (rail) {
    // The upper bound of randomInt is excluded, so eight digits always follow the 77 and the
    // number has ten.
    case 'bank_transfer':
      return {
        kind: 'account',
        account_number: `77${randomInt(1e7, 1e8)}`,
        bank_name: ISSUING_BANK,
        account_name: 'Brevanto Checkout',
      };
    case 'static_account': {
      // This throws for a player without an account, but checkStart has already found the rail in
      // the player's offers.
      const { account_number, bank_name, account_name } = personalAccountOf(service, row.playerId);
      return { kind: 'account', account_number, bank_name, account_name };
    }
    case 'ussd':
      // The last part always has four digits, from 1000 to 9999.
      return { kind: 'ussd', dial: `*${body.ussd_bank_code}*000*${randomInt(1000, 10_000)}#` };
    case 'opay':
      // The payment page finds the deposit again by the reference in this path.
      return { kind: 'redirect', url: `${origin}/pay/${row.reference}` };
    case 'mobile_money':
      // The message names the total with the fee, the same sum as payer_amount_minor.
      return {
        kind: 'approve_on_phone',
        message: `Approve the payment of ${formatMoneyMinor(row.amount + row.fee, row.currency)} on ${body.momo_phone} with your mobile money PIN.`,
      };
  }
}
