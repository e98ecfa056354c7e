/*
 * Confirms sensitive actions by handing out short-lived tokens, each tied to one player and one
 * exact action. A request proves the PIN or the biometric credential, then a second factor if the
 * action calls for one, and gets a token that is kept in the security records. The code that
 * carries out the action later spends the token with the same details. The limits are looked at
 * both when a token is given and when it is checked, because the ledger may have changed in
 * between.
 */
import { randomBytes } from 'node:crypto';

import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/core/time/durations';
import {
  STEP_UP_PURPOSES,
  type StepUpAnswer,
  type StepUpPurpose,
  type TwoFactorReason,
} from '../../../src/security/securityTypes';
import { rowsOf } from '../../core/ledger';
import { bodyOf } from '../../http/input';
import { digestOf } from '../../http/passwords';
import { fieldRefusal, Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { sendEmailCode } from '../session/emailCodes';
import { proveEmailCode, provePin, proveSecondFactor } from './proofs';

/** What a token may be spent on. `amount` is in minor units. */
export type MoneyOut = {
  readonly purpose: StepUpPurpose;
  readonly amount?: number;
  readonly currency?: string;
  readonly targetId?: string;
};

/**
 * Stores the action beside its owner and end time, so checking a token is a field-by-field
 * comparison.
 */
export type StepUpGrant = MoneyOut & {
  readonly playerId: string;
  readonly endsAt: number;
  readonly hasSecondFactor: boolean;
};

const TOKEN_LIFE_MS = 5 * MINUTE_MS;
/** How long a player or a payout account counts as new. */
const NEW_FOR_HOURS = 24;
/** Withdrawals above these amounts in minor units need a second factor: one by itself, or all of 24 hours together. */
const LIMITS: Partial<Record<string, { readonly single: number; readonly rolling: number }>> = {
  NGN: { single: 1_000_000, rolling: 2_000_000 },
  GHS: { single: 20_000, rolling: 40_000 },
};
/**
 * Withdrawals with these statuses don't count towards the 24 hours. Any other status does, so one
 * that is still under way already uses up the limit.
 */
const UNPAID_STATUSES = new Set(['FAILED', 'CANCELLED', 'REVERSED', 'REFUNDED']);

const text = v.optional(v.string(), '');
const stepUpRequest = v.object({
  method: v.picklist(['pin', 'biometric']),
  purpose: v.picklist(STEP_UP_PURPOSES),
  amount: v.optional(v.pipe(v.number(), v.minValue(0))),
  currency: v.optional(v.string()),
  target_id: v.optional(v.string()),
  pin: text,
  credential: text,
  two_factor_code: text,
  email_otp: text,
});

export function stepUpRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/me/stepup', async (request): Promise<StepUpAnswer> => {
    const player = signedIn(service, request);
    const body = bodyOf(request, stepUpRequest);
    // Stands before the proofs, so this refusal costs the player no PIN try.
    if (player.user.must_change_password === 'Yes') throw new Refusal(403, 'Replace your temporary password first.');
    if (body.method === 'pin') provePin(service, player, body.pin);
    else if (digestOf(body.credential) !== service.world.security.credentialDigests.get(player.user.id)) {
      throw new Refusal(403, 'Biometric confirmation is no longer set up on this device.');
    }

    // Turns the amount into whole minor units. Rounding is needed because 19.99 * 100 gives
    // 1998.9999999999998, which would never equal the 1999 of the action. A missing amount stays
    // undefined and then fits only an action without one.
    const amount = body.amount === undefined ? undefined : Math.round(body.amount * 100);
    const action = { purpose: body.purpose, amount, currency: body.currency, targetId: body.target_id };
    const reason = secondFactorReason(service, player, action);
    if (reason) requireSecondFactor(service, player, reason, body);
    return { stepup_token: grantStepUp(service, player, action, reason !== null) };
  });
}

/**
 * Does no proving itself. With hasSecondFactor left at true, checkStepUp doesn't hold the token
 * against the limits again.
 */
export function grantStepUp(service: Service, player: Player, action: MoneyOut, hasSecondFactor = true): string {
  const token = randomBytes(24).toString('base64url');
  service.world.security.grants.set(token, {
    ...action,
    playerId: player.user.id,
    endsAt: service.clock.now() + TOKEN_LIFE_MS,
    hasSecondFactor,
  });
  return token;
}

/** Refuses unless the token is this player's, unspent, in time and for exactly this action. Does not spend it. */
export function checkStepUp(service: Service, player: Player, token: string, action: MoneyOut): void {
  // An unknown token gives undefined here, which matches no player id, so the comparison stops
  // before endsAt is read.
  const grant = service.world.security.grants.get(token);
  const fits =
    grant?.playerId === player.user.id &&
    service.clock.now() < grant.endsAt &&
    // Other withdrawals may have used up the day's limit since this token was given.
    (grant.hasSecondFactor || secondFactorReason(service, player, action) === null) &&
    (['purpose', 'amount', 'currency', 'targetId'] as const).every((key) => grant[key] === action[key]);
  if (!fits) throw new Refusal(403, 'Your confirmation is no longer valid. Please confirm again.');
}

/**
 * A failed check throws before the delete, so a token tried on the wrong action remains usable for
 * the right one. Nothing is awaited between the two steps, so two requests can't both spend it.
 */
export function spendStepUp(service: Service, player: Player, token: string, action: MoneyOut): void {
  checkStepUp(service, player, token, action);
  service.world.security.grants.delete(token);
}

/** Withdrawals to this payout account need a second factor while it is new. */
export function notePayoutAccountAdded(service: Service, accountId: string): void {
  service.world.security.destinationsAddedAt.set(accountId, service.clock.now());
}

/**
 * Returns the first reason that applies, or null when the first proof is enough. Purposes other
 * than adding a payout account and withdrawing need no second factor.
 */
function secondFactorReason(service: Service, player: Player, action: MoneyOut): TwoFactorReason | null {
  const { purpose, amount = 0, currency = '', targetId = '' } = action;
  if (purpose === 'stepup-payout-account-add') return 'payout_account_add';
  if (purpose !== 'stepup-withdrawal') return null;

  const now = service.clock.now();
  // A payout account with no recorded time defaults to -Infinity, which makes its age infinite and
  // so not new. At exactly 24 hours an account stops being new.
  const isNew = (since = -Infinity) => now - since < NEW_FOR_HOURS * HOUR_MS;
  if (isNew(service.world.security.destinationsAddedAt.get(targetId))) return 'new_destination';
  if (isNew(player.createdAt)) return 'new_account';

  // A currency without an entry gets limits of 0, so any withdrawal above zero in it needs a
  // second factor.
  const { single = 0, rolling = 0 } = LIMITS[currency] ?? {};
  if (amount > single) return 'amount';
  // Adds this withdrawal to those of the last 24 hours in the same currency. In NGN, 1,500,000
  // withdrawn plus 500,000 just reaches the limit and passes; 500,001 would need a second factor.
  const withdrawn = rowsOf(service, player.user.id)
    .filter((row) => row.type === 'WITHDRAWAL' && row.currency === currency && now - row.createdAt < DAY_MS)
    .reduce((sum, row) => sum + (UNPAID_STATUSES.has(row.status) ? 0 : row.amount), 0);
  return withdrawn + amount > rolling ? 'rolling_24h' : null;
}

function requireSecondFactor(
  service: Service,
  player: Player,
  reason: TwoFactorReason,
  codes: { readonly two_factor_code: string; readonly email_otp: string },
): void {
  const isEnrolled = player.user.enabled_2fa === 'Yes';
  const code = isEnrolled ? codes.two_factor_code : codes.email_otp;
  // The first request usually comes without a code. This refusal tells the app which kind to ask
  // for and why, and the app then repeats the whole request with the code, including its PIN or
  // credential.
  if (code === '') {
    if (!isEnrolled) sendEmailCode(service, player.user.email, 'security');
    throw new Refusal(403, 'Enter your confirmation code to continue.', {
      extra: {
        two_factor_required: true,
        two_factor_enrolled: isEnrolled,
        two_factor_reason: reason,
        two_factor_window_hours: NEW_FOR_HOURS,
        email_otp_sent: !isEnrolled,
      },
    });
  }
  // Backup codes are for getting back into the account, never for moving money.
  if (!/^\d{6}$/.test(code)) throw fieldRefusal('code', 'The code has 6 digits.');
  // Either call spends the code it accepts, so another action that needs a second factor needs a
  // fresh one.
  if (isEnrolled) proveSecondFactor(service, player, code);
  else proveEmailCode(service, player, code);
}
