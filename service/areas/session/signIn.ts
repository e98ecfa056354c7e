/*
 * Serves sign-in by password, the second-factor step, token refresh and sign-out. A player who has
 * proved who they are goes through `admit`, which sign-up calls too: it either opens a session and
 * sends its tokens, or stores a challenge in `service.world.challenges` that the 2fa route redeems
 * later. A refresh spends the given token and sends new ones for the same session, unless the
 * biometric flag hands the request to `biometricSignIn`.
 */
import { randomUUID } from 'node:crypto';

import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import type { AuthAnswer } from '../../../src/session/sessionApi';
import { playerByEmail } from '../../core/players';
import { bodyOf, filledText, textOrEmpty } from '../../http/input';
import { countTry, forgetTries } from '../../http/limits';
import { passwordMatches } from '../../http/passwords';
import { Refusal } from '../../http/refusal';
import {
  deviceOf,
  endSession,
  issueBiometricToken,
  issueTokens,
  openSession,
  playerOfBiometricToken,
  sendTokens,
  sessionToEnd,
  spendRefreshToken,
  type Session,
} from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { isTemporaryPasswordExpired, TEMPORARY_PASSWORD_EXPIRED } from '../security/passwords';
import { limited } from '../security/proofs';
import { spendSecondFactor } from '../security/secondFactor';
import { sendEmailCode } from './emailCodes';
import { emailAddress } from './playerRules';

/** A sign-in that still waits for its second factor. */
export type Challenge = { readonly playerId: string; readonly startedAt: number };

type Admission = NonNullable<AuthAnswer['auth']>;

const CHALLENGE_MS = 10 * 60 * 1000;
const SIGN_IN = { limit: 'sign-in', tries: 10, windowSeconds: 5 * 60 } as const;

const signInForm = v.object({ email: emailAddress, password: filledText });
const challengeAnswer = v.object({ challenge_token: filledText, code: filledText });
const refreshRequest = v.object({ refresh_token: textOrEmpty, used_biometric_auth: textOrEmpty });

export function signInRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/auth/login/email', async (request, reply): Promise<AuthAnswer> => {
    const { email, password } = bodyOf(request, signInForm);
    // Counted before the look-up, so tries at an unknown address count as well. The right password
    // clears the count further down, so old typing errors do not add up.
    countTry(service, SIGN_IN, email);
    const player = playerByEmail(service, email);
    // Both cases share one refusal, so the message does not say which of the two was wrong.
    if (!player || !passwordMatches(password, player.passwordHash)) {
      throw new Refusal(401, 'The e-mail address or the password is not right.');
    }
    forgetTries(service, SIGN_IN, email);
    if (isTemporaryPasswordExpired(service, player)) throw new Refusal(403, TEMPORARY_PASSWORD_EXPIRED);
    if (player.user.is_email_verified !== 'Yes') {
      // The new code voids an earlier sign-up code and counts towards the sending limit, so
      // repeated sign-ins can end in that limit's refusal instead.
      sendEmailCode(service, email, 'signup');
      throw new Refusal(403, 'Confirm your email', {
        errors: { email_not_confirmed: `We have sent a code to ${email}. Enter it to finish signing up.` },
      });
    }
    return { auth: admit(service, request, reply, player) };
  });

  api.post('/v1/auth/2fa/verify', async (request, reply): Promise<AuthAnswer> => {
    const { challenge_token: token, code } = bodyOf(request, challengeAnswer);
    const challenge = service.world.challenges.get(token);
    const player = challenge && service.world.players.get(challenge.playerId);
    // An unknown token, a player who is gone and a challenge that has reached ten minutes get the
    // same answer.
    if (!player || service.clock.now() >= challenge.startedAt + CHALLENGE_MS) {
      throw new Refusal(400, 'This sign-in has expired. Please sign in again.');
    }
    const wrong = new Refusal(400, 'That code did not match. Try again.');
    limited(service, player, 'second-factor', wrong, () => spendSecondFactor(service, player, code));
    // A wrong code throws before this line and leaves the challenge for another try. After a right
    // one it has to go, or the same token could be redeemed again.
    service.world.challenges.delete(token);
    sendTokens(reply, issueTokens(service, openSession(service, player, deviceOf(request))));
    return { auth: { user: player.user } };
  });

  api.post('/v1/auth/refresh_token', async (request, reply) => {
    const { refresh_token: token, used_biometric_auth } = bodyOf(request, refreshRequest);
    if (used_biometric_auth === 'Yes') return { auth: biometricSignIn(service, request, reply, token) };
    // The session itself goes on; its refresh token is replaced, and the old one is refused from
    // now on.
    const session = spendRefreshToken(service, token);
    if (!session) throw new Refusal(401, 'Your session has ended. Please sign in again.');
    sendTokens(reply, issueTokens(service, session));
    return { done: true };
  });

  api.post('/v1/auth/logout', async (request) => {
    // An expired access token still leads to its session here. With no session to end, the answer
    // is the same, so the app can sign out regardless.
    const session = sessionToEnd(service, request);
    if (session) endSession(service, session);
    return { done: true };
  });
}

/** Opens the session of a player who has proved who they are, or asks for the second factor first. */
export function admit(service: Service, request: FastifyRequest, reply: FastifyReply, player: Player): Admission {
  // No session exists until the challenge is redeemed, so this answer carries no tokens.
  if (player.user.enabled_2fa === 'Yes') {
    const challenge_token = randomUUID();
    service.world.challenges.set(challenge_token, {
      playerId: player.user.id,
      startedAt: service.clock.now(),
    });
    return { requires_2fa: true, challenge_token };
  }
  return greet(service, reply, player, openSession(service, player, deviceOf(request)));
}

/**
 * Sends the tokens in the headers and repeats the access token in the body, which the refresh and
 * 2fa routes do not do.
 */
function greet(service: Service, reply: FastifyReply, player: Player, session: Session): Admission {
  const tokens = issueTokens(service, session);
  sendTokens(reply, tokens);
  return { user: player.user, token: tokens.access };
}

/**
 * With the token of a live session this enrols the device; with a stored credential it signs in. Both give out
 * a credential that stays usable until the player turns biometric sign-in off or changes the password.
 */
function biometricSignIn(service: Service, request: FastifyRequest, reply: FastifyReply, token: string) {
  const enrolled = playerOfBiometricToken(service, token);
  // Spends the token only if it is not a stored credential, since a credential has to survive its
  // use.
  const live = enrolled ? null : spendRefreshToken(service, token);
  const player = enrolled ?? (live && service.world.players.get(live.playerId));
  // Enrolling works whatever the flag says, because the line below turns it on. A stored
  // credential counts only while the flag is Yes, which is how turning biometric sign-in off cuts
  // it.
  if (!player || (enrolled && player.user.enabled_biometric !== 'Yes')) throw new Refusal(401, 'Invalid refresh token');
  // A credential replaces the password but not the second factor. Enrolling goes on without this
  // step, as its session is open already.
  if (enrolled && player.user.enabled_2fa === 'Yes') return admit(service, request, reply, player);

  player.user.enabled_biometric = 'Yes';
  const session = live ?? openSession(service, player, deviceOf(request));
  const answer = greet(service, reply, player, session);
  // Must come after `greet`, which writes the session's refresh token to the same header: the
  // later value wins, and the device stores the credential.
  reply.header('refresh_token', issueBiometricToken(service, session));
  return answer;
}
