import { randomInt } from 'node:crypto';

import { authenticator } from 'otplib';

import { digestOf } from '../../http/passwords';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';

const STEP_MS = 30_000;
/** The alphabet leaves out what is easily misread: 0, O, 1 and I. */
const BACKUP_CODES = { count: 10, alphabet: 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789' } as const;

/** Each code of the authenticator and each backup code serves once. */
export function spendSecondFactor(service: Service, player: Player, typed: string): boolean {
  const code = typed.replaceAll(/[\s-]/g, '').toUpperCase();
  const digest = digestOf(code);
  if (player.backupCodes.includes(digest)) {
    setBackupCodes(
      player,
      player.backupCodes.filter((one) => one !== digest),
    );
    return true;
  }
  const step = totpStep(service, player.totpSecret, code);
  if (step <= player.totpStepUsed) return false;
  player.totpStepUsed = step;
  return true;
}

/** The half minute that a code belongs to, 0 for none; a clock that is one step off still fits. */
export function totpStep(service: Service, secret: string, code: string): number {
  if (!/^\d{6}$/.test(code) || secret === '') return 0;
  const now = service.clock.now();
  const delta = authenticator.clone({ epoch: now, window: 1 }).checkDelta(code, secret);
  return delta === null ? 0 : Math.floor(now / STEP_MS) + delta;
}

/** The next code that the service takes from this player. */
export function nextTotp(service: Service, player: Player): string {
  const epoch = Math.max(service.clock.now(), (player.totpStepUsed + 1) * STEP_MS);
  return authenticator.clone({ epoch }).generate(player.totpSecret);
}

/** Replaces the player's backup codes. Only their digests are kept, so they can be shown just this once. */
export function issueBackupCodes(player: Player): string[] {
  const { count, alphabet } = BACKUP_CODES;
  const half = () => Array.from({ length: 5 }, () => alphabet.charAt(randomInt(alphabet.length))).join('');
  const codes = Array.from({ length: count }, () => `${half()}-${half()}`);
  setBackupCodes(
    player,
    codes.map((code) => digestOf(code.replace('-', ''))),
  );
  return codes;
}

export function setBackupCodes(player: Player, digests: string[]): void {
  player.backupCodes = digests;
  player.user.backup_codes_remaining = digests.length;
}
