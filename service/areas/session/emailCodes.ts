import { randomInt } from 'node:crypto';

import { HOUR_MS, MINUTE_MS } from '../../../src/core/time/durations';
import { countTry } from '../../http/limits';
import { fieldRefusal } from '../../http/refusal';
import type { Service } from '../../service';

export type CodePurpose = keyof typeof LIFE_MS;

export type EmailCode = {
  readonly email: string;
  readonly purpose: CodePurpose;
  readonly code: string;
  readonly sentAt: number;
  wrongTries: number;
};

const LIFE_MS = {
  // The app opens "Resend" a minute after the code was sent, counting back from an hour of life.
  signup: HOUR_MS,
  reset: HOUR_MS,
  security: 15 * MINUTE_MS,
  phone: 15 * MINUTE_MS,
} as const;
const WRONG_TRIES = 5;
const SENDING = { limit: 'email-code', tries: 6, windowSeconds: 15 * 60 } as const;

/** Sends a fresh code, which voids the one before, and tells until when it holds. */
export function sendEmailCode(service: Service, email: string, purpose: CodePurpose): string {
  countTry(service, SENDING, email);
  const sentAt = service.clock.now();
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  service.world.emailCodes.set(`${purpose} ${email}`, { email, purpose, code, sentAt, wrongTries: 0 });
  service.mail(email, `Your ${purpose} code is ${code}`);
  return new Date(sentAt + LIFE_MS[purpose]).toISOString();
}

/** Refuses a code that is wrong, old or tried too often. It stays usable until `spendEmailCode`. */
export function checkEmailCode(
  service: Service,
  email: string,
  purpose: CodePurpose,
  typed: string,
  field = 'otp',
): void {
  const sent = service.world.emailCodes.get(`${purpose} ${email}`);
  if (!sent || sent.wrongTries >= WRONG_TRIES || service.clock.now() >= sent.sentAt + LIFE_MS[purpose]) {
    throw fieldRefusal(field, 'This code is no longer valid. Ask for a new one.');
  }
  if (sent.code !== typed) {
    sent.wrongTries += 1;
    throw fieldRefusal(field, 'That is not the code we sent. Check it and try again.');
  }
}

export function spendEmailCode(service: Service, email: string, purpose: CodePurpose): void {
  service.world.emailCodes.delete(`${purpose} ${email}`);
}

export function lastEmailCode(service: Service, email: string): string | undefined {
  const sent = [...service.world.emailCodes.values()].filter((one) => one.email === email);
  return sent.toSorted((a, b) => b.sentAt - a.sentAt)[0]?.code;
}
