/*
 * Changes a player's password, creates a first one, and lets the control side hand out a temporary
 * one. All three end in setPassword, which replaces the hash and the flags together. A temporary
 * password is an ordinary one with must_change_password set and an end time in the security
 * records.
 */
import { randomBytes } from 'node:crypto';

import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { DAY_MS } from '../../../src/core/time/durations';
import { namedPlayer } from '../../core/players';
import { bodyOf } from '../../http/input';
import { hashPassword } from '../../http/passwords';
import { fieldRefusal, Refusal } from '../../http/refusal';
import { endAllSessions, signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { proveEmailCode, provePassword } from './proofs';

export const TEMPORARY_PASSWORD_EXPIRED = 'This temporary password has expired. Reset your password to sign in.';

const LENGTH = 'A password has 8 to 128 characters.';
const newPassword = v.pipe(v.string(), v.minLength(8, LENGTH), v.maxLength(128, LENGTH));

export function passwordRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/me/password', async (request) => {
    const player = signedIn(service, request);
    const body = bodyOf(request, v.object({ currentPassword: v.string(), newPassword }));
    provePassword(service, player, body.currentPassword);
    // Comes after the password proof, so the message about expiry is given only to someone who
    // typed the right password.
    if (isTemporaryPasswordExpired(service, player)) throw fieldRefusal('currentPassword', TEMPORARY_PASSWORD_EXPIRED);
    if (body.newPassword === body.currentPassword) {
      throw fieldRefusal('newPassword', 'Choose a password that differs from the current one.');
    }
    setPassword(player, body.newPassword, 'No');
    // The request's own session is passed along as the one to keep; the control route below passes
    // none and so ends them all.
    endAllSessions(service, player, request.session);
    return { done: true };
  });

  api.post('/v1/me/password/create', async (request) => {
    const player = signedIn(service, request);
    const body = bodyOf(request, v.object({ newPassword, email_otp: v.optional(v.string(), '') }));
    if (player.user.has_password) throw new Refusal(400, 'You already have a password. Change it instead.');
    // Proving the code also spends it. The has_password check stands first, so a request refused
    // there doesn't use up a code.
    proveEmailCode(service, player, body.email_otp);
    setPassword(player, body.newPassword, 'No');
    return { done: true };
  });
}

export function passwordControl(control: FastifyInstance, service: Service): void {
  /** Does what support does: gives a player a password for 24 hours, and signs every device out. */
  control.post('/temporary-password', async (request) => {
    const player = namedPlayer(service, bodyOf(request, v.object({ email: v.string() })).email);
    const password = randomBytes(9).toString('base64url');
    setPassword(player, password, 'Yes');
    service.world.security.temporaryPasswordEnds.set(player.user.id, service.clock.now() + DAY_MS);
    endAllSessions(service, player);
    return { password };
  });
}

/**
 * Expired from the very millisecond of the end time. A player without an end time gets Infinity
 * and never expires. The entry stays in the map after a password change but has no effect, because
 * must_change_password is then "No".
 */
export function isTemporaryPasswordExpired(service: Service, { user }: Player): boolean {
  const ends = service.world.security.temporaryPasswordEnds.get(user.id) ?? Infinity;
  return user.must_change_password === 'Yes' && service.clock.now() >= ends;
}

/**
 * Callers do their proofs beforehand; nothing is checked here. Passing "No" is what lifts the
 * step-up ban that a temporary password brings.
 */
function setPassword(player: Player, password: string, isTemporary: 'Yes' | 'No'): void {
  player.passwordHash = hashPassword(password);
  player.user.has_password = true;
  player.user.must_change_password = isTemporary;
}
