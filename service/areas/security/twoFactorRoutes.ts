/*
 * Lets a signed-in player turn TOTP two-factor sign-in on and off and replace the backup codes.
 * Turning it on takes two calls: setup-begin keeps a fresh secret in `pendingSecrets` under the
 * player's id, and setup-confirm moves it to the player once a code made from it matches. Until
 * then the player's own secret and flag stay as they were. Disabling and regenerating share one
 * gate that asks for both the password and a second-factor code.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { authenticator } from 'otplib';
import * as v from 'valibot';

import type { BackupCodesAnswer, TwoFactorSetup } from '../../../src/security/securityTypes';
import { bodyOf } from '../../http/input';
import { fieldRefusal, Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { provePassword, proveSecondFactor } from './proofs';
import { issueBackupCodes, setBackupCodes, totpStep } from './secondFactor';

const SECRET_BYTES = 20;

export function twoFactorRoutes(api: FastifyInstance, service: Service): void {
  // The results of the two proofs are not read, so a failed one stops the route by throwing, and a
  // caller that gets a player back may change the factor at once.
  function playerWithBothFactors(request: FastifyRequest): Player {
    const player = signedIn(service, request);
    const { currentPassword, code } = bodyOf(request, v.object({ currentPassword: v.string(), code: v.string() }));
    if (player.user.enabled_2fa !== 'Yes') throw new Refusal(400, 'Two-factor authentication is off.');
    provePassword(service, player, currentPassword);
    proveSecondFactor(service, player, code);
    return player;
  }

  api.post('/v1/me/2fa/setup-begin', async (request): Promise<TwoFactorSetup> => {
    const player = signedIn(service, request);
    if (player.user.enabled_2fa === 'Yes') throw new Refusal(400, 'Two-factor authentication is already on.');
    provePassword(service, player, bodyOf(request, v.object({ currentPassword: v.string() })).currentPassword);
    const secret = authenticator.generateSecret(SECRET_BYTES);
    // Beginning again overwrites the pending secret, so a code from an earlier QR code no longer
    // confirms.
    service.world.security.pendingSecrets.set(player.user.id, secret);
    return { secret, otpauth: authenticator.keyuri(player.user.email, 'Brevanto', secret) };
  });

  api.post('/v1/me/2fa/setup-confirm', async (request): Promise<BackupCodesAnswer> => {
    const player = signedIn(service, request);
    if (player.user.enabled_2fa === 'Yes') {
      throw new Refusal(400, 'Two-factor authentication is already on. You can get new backup codes in its settings.');
    }
    const { pendingSecrets } = service.world.security;
    const secret = pendingSecrets.get(player.user.id);
    if (!secret) throw new Refusal(400, 'This setup has ended. Go back and start it again.');
    const step = totpStep(service, secret, bodyOf(request, v.object({ code: v.string() })).code);
    // The pending secret survives a wrong code, so the player can try the next one without
    // starting over.
    if (step === 0) throw fieldRefusal('code', 'That code did not match. Try again.');
    pendingSecrets.delete(player.user.id);
    player.totpSecret = secret;
    player.totpStepUsed = step;
    player.user.enabled_2fa = 'Yes';
    return { backupCodes: issueBackupCodes(player) };
  });

  api.post('/v1/me/2fa/disable', async (request) => {
    const player = playerWithBothFactors(request);
    player.totpSecret = '';
    player.user.enabled_2fa = 'No';
    // The backup codes go together with the secret, so none of them outlives the factor it was
    // issued for.
    setBackupCodes(player, []);
    return { done: true };
  });

  api.post('/v1/me/2fa/backup-codes/regenerate', async (request): Promise<BackupCodesAnswer> => {
    return { backupCodes: issueBackupCodes(playerWithBothFactors(request)) };
  });
}
