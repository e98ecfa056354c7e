/*
 * Creates accounts for an e-mail address and resets forgotten passwords, both proved by a code
 * sent to that address. A sign-up stores the player at once but unconfirmed; verifying spends the
 * code, marks the address confirmed and signs the player in through `admit`. A reset asks for a
 * code, may validate it, and completes with the same code, which is spent at that point. Routes
 * parse the body several times, each time with a schema for just the fields that step needs.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import type { AuthAnswer } from '../../../src/session/sessionApi';
import { newId } from '../../core/ids';
import { playerByEmail, playerByReferralCode } from '../../core/players';
import { bodyOf, filledText, queryOf, textOrEmpty } from '../../http/input';
import { hashPassword } from '../../http/passwords';
import { fieldRefusal, Refusal } from '../../http/refusal';
import { endAllSessions } from '../../http/sessions';
import { newPlayer, type NewPlayer, type Player } from '../../seed/players';
import type { Service } from '../../service';
import { checkEmailCode, sendEmailCode, spendEmailCode, type CodePurpose } from './emailCodes';
import { adultDateOfBirth, countryCode, emailAddress, legalName, newPassword, phoneNumber } from './playerRules';
import { admit } from './signIn';

/**
 * The password is left out, so the validate route can check these details in a body that has none
 * yet.
 */
const signUpForm = v.object({
  email: emailAddress,
  first_name: legalName,
  last_name: legalName,
  phone: phoneNumber,
  date_of_birth: filledText,
  country_code: countryCode,
  referral_code: textOrEmpty,
});
const withEmail = v.object({ email: emailAddress });
const withCode = v.object({ otp: filledText });

/** Joining with an e-mail address, and the way back in for who forgot the password. */
export function signUpRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/auth/signup/validate', async (request): Promise<AuthAnswer> => {
    const { email } = signUpFacts(service, request);
    return { auth: { email }, success_message: 'Your details are fine.' };
  });

  api.post('/v1/auth/signup', async (request): Promise<AuthAnswer> => {
    const { referralCode, ...facts } = signUpFacts(service, request);
    const { password } = bodyOf(request, newPassword);
    const before = playerByEmail(service, facts.email);
    // `signUpFacts` has refused confirmed addresses, so a player found here never confirmed
    // theirs. Replacing them drops the earlier password and details, and keeps one player to an
    // address.
    if (before) service.world.players.delete(before.user.id);
    const player = addPlayer(service, facts, referralCode);
    player.passwordHash = hashPassword(password);
    player.user.has_password = true;
    return codeSent(service, player, 'signup');
  });

  api.post('/v1/auth/signup/verify', async (request, reply): Promise<AuthAnswer> => {
    const player = unconfirmedPlayer(service, request);
    checkEmailCode(service, player.user.email, 'signup', bodyOf(request, withCode).otp);
    spendEmailCode(service, player.user.email, 'signup');
    player.user.is_email_verified = 'Yes';
    // The code is proof enough to sign in, so no password is asked for here. `new_account` is
    // added to whatever `admit` answers.
    return { auth: { ...admit(service, request, reply, player), new_account: true } };
  });

  api.post('/v1/auth/otp_request', async (request): Promise<AuthAnswer> =>
    codeSent(service, unconfirmedPlayer(service, request), 'signup'),
  );

  api.post('/v1/auth/reset_password', async (request): Promise<AuthAnswer> =>
    codeSent(service, knownPlayer(service, request), 'reset'),
  );

  api.post('/v1/auth/reset_password/validate', async (request): Promise<AuthAnswer> => {
    const player = knownPlayer(service, request);
    // Leaves the code unspent for the completion. Wrong tries here and there add up on the same
    // code, five in all.
    checkEmailCode(service, player.user.email, 'reset', bodyOf(request, withCode).otp);
    return { auth: { user: { id: player.user.id } } };
  });

  api.post('/v1/auth/reset-password/complete', async (request): Promise<AuthAnswer> => {
    const player = knownPlayer(service, request);
    checkEmailCode(service, player.user.email, 'reset', bodyOf(request, withCode).otp);
    // Parsed before the code is spent, so a password that is too short or does not match its
    // confirmation leaves the code usable for the next attempt.
    const { password } = bodyOf(request, newPassword);
    spendEmailCode(service, player.user.email, 'reset');
    player.passwordHash = hashPassword(password);
    player.user.has_password = true;
    player.user.must_change_password = 'No';
    // The code reached this address, which confirms it as well as a sign-up code would. Otherwise
    // the next sign-in would ask for one more code.
    player.user.is_email_verified = 'Yes';
    // Sessions opened under the old password end here. None is opened in return, so the player
    // signs in with the new one.
    endAllSessions(service, player);
    return {
      auth: { user: { id: player.user.id } },
      success_message: 'Your password is changed. Please sign in with it.',
    };
  });

  api.get('/v1/referral/check', async (request) => ({
    valid: playerByReferralCode(service, queryOf(request, v.object({ code: textOrEmpty })).code) !== undefined,
  }));
}

/**
 * Adds a player without setting a password, which is left to the caller. Players are stored by id,
 * so an older player with the same address is not overwritten and has to be removed first.
 */
export function addPlayer(service: Service, facts: Omit<NewPlayer, 'id' | 'now'>, referralCode: string): Player {
  if (!service.world.platform.flags.signup_enabled)
    throw new Refusal(403, 'New accounts are paused for now. Please try again later.');
  const player = newPlayer({ ...facts, id: newId(), now: service.clock.now() });
  // An unknown referral code does not stop the sign-up; the player is just stored without a
  // referrer.
  player.referredBy = playerByReferralCode(service, referralCode)?.user.id ?? '';
  service.world.players.set(player.user.id, player);
  return player;
}

/**
 * Gathers the checked details for both the validate and the sign-up route, so the two cannot
 * disagree on what is fine. An address that is known but unconfirmed passes, which lets somebody
 * start again after an abandoned sign-up.
 */
function signUpFacts(service: Service, request: FastifyRequest) {
  const form = bodyOf(request, signUpForm);
  if (playerByEmail(service, form.email)?.user.is_email_verified === 'Yes') {
    throw fieldRefusal('email', 'This address has an account already. Please sign in.');
  }
  return {
    email: form.email,
    firstName: form.first_name,
    lastName: form.last_name,
    phone: form.phone,
    dateOfBirth: adultDateOfBirth(form.date_of_birth, service.clock.now()),
    countryCode: form.country_code,
    referralCode: form.referral_code,
  };
}

/**
 * A refusal by the sending limit throws before the answer is built, so a success message means
 * that a new code was made. The expiry time is passed on for the app to count down from.
 */
function codeSent(service: Service, player: Player, purpose: CodePurpose): AuthAnswer {
  const otp_expiration_time = sendEmailCode(service, player.user.email, purpose);
  return {
    auth: { user: { id: player.user.id, otp_expiration_time } },
    success_message: `We have sent a code to ${player.user.email}.`,
  };
}

function knownPlayer(service: Service, request: FastifyRequest): Player {
  const player = playerByEmail(service, bodyOf(request, withEmail).email);
  if (!player) throw fieldRefusal('email', 'No Brevanto account has this address.');
  return player;
}

/**
 * Guards the routes that deal in sign-up codes. Once an address is confirmed, asking for a code or
 * verifying again is refused here, before any code is sent or compared.
 */
function unconfirmedPlayer(service: Service, request: FastifyRequest): Player {
  const player = knownPlayer(service, request);
  if (player.user.is_email_verified === 'Yes')
    throw fieldRefusal('email', 'This address is confirmed already. Please sign in.');
  return player;
}
