/*
 * Sets, removes and checks a player's PIN, and turns the two biometric options on and off. Each
 * route finds the signed-in player first; where a proof is asked for, it throws before anything is
 * written, so a refused request changes nothing. Hashes and digests go into the security records,
 * while Yes/No flags on the user tell the app what is set up, and the two have to change together.
 */
import { randomBytes } from 'node:crypto';

import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { type CredentialAnswer, isValidPin, type PinAnswer } from '../../../src/security/securityTypes';
import { bodyOf } from '../../http/input';
import { digestOf, hashPassword } from '../../http/passwords';
import { signedIn } from '../../http/sessions';
import { DEMO_PIN, type Player } from '../../seed/players';
import type { Service } from '../../service';
import { proveEmailCode, provePassword, provePin } from './proofs';

/**
 * Both fields may be left out. An empty email_otp matters for a player without a password:
 * proveEmailCode then mails a code and refuses, and the app repeats the request with that code.
 */
const ownerProof = { currentPassword: v.optional(v.string(), ''), email_otp: v.optional(v.string(), '') };
const pinRequest = v.object({
  ...ownerProof,
  newPin: v.pipe(v.string(), v.check(isValidPin, 'A PIN has 4 to 6 digits.')),
});

/** The ways in which a player confirms: the PIN, the transaction credential, and biometric sign-in. */
export function methodRoutes(api: FastifyInstance, service: Service): void {
  // The user's has_password flag picks the proof, so a player who has no password yet can still
  // set or remove a PIN with a code sent by e-mail.
  function proveOwner(player: Player, proof: { currentPassword: string; email_otp: string }): void {
    if (player.user.has_password) provePassword(service, player, proof.currentPassword);
    else proveEmailCode(service, player, proof.email_otp);
  }

  api.post('/v1/me/pin', async (request): Promise<PinAnswer> => {
    const player = signedIn(service, request);
    const body = bodyOf(request, pinRequest);
    proveOwner(player, body);
    setPin(service, player, hashPassword(body.newPin));
    return { pin_set: 'Yes' };
  });

  api.delete('/v1/me/pin', async (request): Promise<PinAnswer> => {
    const player = signedIn(service, request);
    proveOwner(player, bodyOf(request, v.object(ownerProof)));
    service.world.security.pinHashes.delete(player.user.id);
    player.user.pin_set = 'No';
    return { pin_set: 'No' };
  });

  // Goes through the same "pin" limit as a step-up does, so wrong PINs on either route use up the
  // same five tries.
  api.post('/v1/me/pin/verify', async (request) => {
    provePin(service, signedIn(service, request), bodyOf(request, v.object({ pin: v.string() })).pin);
    return { done: true };
  });

  api.post('/v1/me/transaction-biometric', async (request): Promise<CredentialAnswer> => {
    const player = signedIn(service, request);
    provePassword(service, player, bodyOf(request, v.object(ownerProof)).currentPassword);
    const credential = randomBytes(32).toString('base64url');
    // The map holds one digest per player, so enrolling again replaces the earlier credential. The
    // credential itself leaves only in this answer and can't be read back from the records.
    service.world.security.credentialDigests.set(player.user.id, digestOf(credential));
    player.user.transaction_biometric_set = 'Yes';
    return { credential };
  });

  api.delete('/v1/me/transaction-biometric', async (request) => {
    const { user } = signedIn(service, request);
    service.world.security.credentialDigests.delete(user.id);
    user.transaction_biometric_set = 'No';
    return { done: true };
  });

  api.patch('/v1/me/biometric', async (request) => {
    const { user } = signedIn(service, request);
    user.enabled_biometric = bodyOf(request, v.object({ enabled: v.boolean() })).enabled ? 'Yes' : 'No';
    return { enabled_biometric: user.enabled_biometric };
  });
}

/**
 * Filled at the first seeding and reused by later ones, so the demo PIN is hashed once however
 * many players or resets there are.
 */
let demoPinHash = '';

export function seedPins(service: Service): void {
  demoPinHash ||= hashPassword(DEMO_PIN);
  for (const player of service.world.players.values()) if (!player.isRival) setPin(service, player, demoPinHash);
}

function setPin(service: Service, player: Player, hash: string): void {
  service.world.security.pinHashes.set(player.user.id, hash);
  player.user.pin_set = 'Yes';
}
