import { countTry, forgetTries } from '../../http/limits';
import { passwordMatches } from '../../http/passwords';
import { fieldRefusal, Refusal } from '../../http/refusal';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { checkEmailCode, sendEmailCode, spendEmailCode } from '../session/emailCodes';
import { spendSecondFactor } from './secondFactor';

/** Each function here returns when the player has proved it, and refuses otherwise. None refuses with 401. */

const TRIES = { tries: 5, windowSeconds: 15 * 60 } as const;

export function provePassword(service: Service, player: Player, typed: string, field = 'currentPassword'): void {
  const wrong = fieldRefusal(field, 'That password is not right.');
  limited(service, player, 'password', wrong, () => passwordMatches(typed, player.passwordHash));
}

export function provePin(service: Service, player: Player, typed: string): void {
  const hash = service.world.security.pinHashes.get(player.user.id) ?? '';
  limited(service, player, 'pin', fieldRefusal('pin', 'That PIN is not right.'), () => passwordMatches(typed, hash));
}

/** An authenticator code, or a backup code in its place. */
export function proveSecondFactor(service: Service, player: Player, typed: string): void {
  const wrong = fieldRefusal('code', 'That code did not match. Try again.');
  limited(service, player, 'second-factor', wrong, () => spendSecondFactor(service, player, typed));
}

/** Without a code this mails one and refuses, which is how the app asks for it. */
export function proveEmailCode(service: Service, { user: { email } }: Player, typed: string): void {
  if (typed === '') {
    sendEmailCode(service, email, 'security');
    const message = `We have sent a code to ${email}.`;
    throw new Refusal(403, message, { errors: { email_otp: message }, extra: { email_otp_sent: true } });
  }
  checkEmailCode(service, email, 'security', typed, 'email_otp');
  spendEmailCode(service, email, 'security');
}

/** Runs one try of a proof. Wrong ones use up the player's tries, however many sign-ins or screens they came from. */
export function limited(service: Service, player: Player, limit: string, wrong: Refusal, isRight: () => boolean): void {
  const rule = { limit, ...TRIES };
  countTry(service, rule, player.user.id);
  if (!isRight()) throw wrong;
  forgetTries(service, rule, player.user.id);
}
