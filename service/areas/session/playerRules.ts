/*
 * Holds the valibot schemas and the age check for what players type when they join, sign in or
 * choose a password. Several schemas tidy the value as well as check it, so callers must go on
 * with the parsed result, which look-ups by address rely on.
 */
import * as v from 'valibot';

import { filledText } from '../../http/input';
import { fieldRefusal } from '../../http/refusal';

const DATE = /^(\d{4})-(\d{2})-(\d{2})$/;
const PASSWORD_LENGTH = 'A password has 8 to 128 characters.';

export const emailAddress = v.pipe(
  v.string(),
  v.trim(),
  v.toLowerCase(),
  v.nonEmpty('Please enter your e-mail address.'),
  v.regex(/^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/, 'This is not an e-mail address.'),
);

/**
 * `\p{M}` admits combining marks, which some accented letters need. A letter must come first and
 * at least one more character must follow.
 */
export const legalName = v.pipe(
  filledText,
  v.trim(),
  v.regex(/^\p{L}[\p{L}\p{M}\d .,'‘’´′-]+$/u, 'Please enter the name as it is on your bank account.'),
);

export const phoneNumber = v.pipe(
  v.string(),
  v.nonEmpty('Please enter your phone number.'),
  v.regex(/^\+\d{7,15}$/, 'Please enter the phone number with its country code.'),
);

/**
 * An empty code falls to NG as well, because `||` picks the default; "gh" becomes GH.
 */
export const countryCode = v.pipe(
  v.nullish(v.string(), ''),
  v.transform((code) => code.toUpperCase() || 'NG'),
);

/** A body with a new password, which is taken as typed, blanks included. */
export const newPassword = v.pipe(
  v.object({
    password: v.pipe(v.string(), v.minLength(8, PASSWORD_LENGTH), v.maxLength(128, PASSWORD_LENGTH)),
    passwordConfirmation: v.string(),
  }),
  v.forward(
    v.check(({ password, passwordConfirmation }) => password === passwordConfirmation, 'Passwords do not match'),
    ['passwordConfirmation'],
  ),
);

/** The date of birth of somebody who may play: 18 on today's date in UTC. */
export function adultDateOfBirth(typed: string, now: number): string {
  const text = typed.trim();
  const [, year, month, day] = DATE.exec(text) ?? [];
  const birth = new Date(`${text}T00:00:00Z`);
  // Comparing month and day catches days that do not exist: 2023-02-30, if rolled over to 2 March,
  // has month 3 instead of 2, and an invalid Date gives NaN, which equals nothing.
  if (!year || birth.getUTCMonth() + 1 !== Number(month) || birth.getUTCDate() !== Number(day)) {
    throw fieldRefusal('date_of_birth', 'Please enter a valid date of birth');
  }
  const today = new Date(now).toISOString().slice(0, 10);
  // Takes one year off while the birthday is still ahead, comparing MM-DD as text. Born 2008-06-15
  // and asked on 2026-06-14, the age is 2026 - 2008 - 1 = 17; a day later it is 18.
  const age = Number(today.slice(0, 4)) - Number(year) - (today.slice(5) < text.slice(5) ? 1 : 0);
  if (age < 0 || age > 120) throw fieldRefusal('date_of_birth', 'Please enter a valid date of birth');
  if (age < 18) throw fieldRefusal('date_of_birth', 'You must be at least 18 to use Brevanto');
  return text;
}
