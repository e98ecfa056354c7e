import type { Fields } from '../../http/fields';
import { optionalText, requiredText } from '../../http/fields';
import { fieldRefusal } from '../../http/refusal';

const EMAIL = /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/;
const PHONE = /^\+\d{7,15}$/;
const NAME = /^\p{L}[\p{L}\d .,'‘’´′-]+$/u;
const DATE = /^(\d{4})-(\d{2})-(\d{2})$/;

export function emailIn(fields: Fields): string {
  const email = requiredText(fields, 'email', 'Please enter your e-mail address.').trim().toLowerCase();
  if (!EMAIL.test(email)) throw fieldRefusal('email', 'This is not an e-mail address.');
  return email;
}

export function nameIn(fields: Fields, field: string): string {
  const name = requiredText(fields, field).trim();
  if (!NAME.test(name)) throw fieldRefusal(field, 'Please enter the name as it is on your bank account.');
  return name;
}

export function phoneIn(fields: Fields): string {
  const phone = requiredText(fields, 'phone', 'Please enter your phone number.');
  if (!PHONE.test(phone)) throw fieldRefusal('phone', 'Please enter the phone number with its country code.');
  return phone;
}

/** A password is taken as typed, blanks included. */
export function newPasswordIn(fields: Fields): string {
  const password = requiredText(fields, 'password', 'Please choose a password.');
  if (password.length < 8 || password.length > 128)
    throw fieldRefusal('password', 'A password has 8 to 128 characters.');
  if (optionalText(fields, 'passwordConfirmation') !== password)
    throw fieldRefusal('passwordConfirmation', 'Passwords do not match');
  return password;
}

/** The date of birth of somebody who may play: 18 on today's date in UTC. */
export function dateOfBirthIn(fields: Fields, now: number): string {
  const text = requiredText(fields, 'date_of_birth', 'Please enter your date of birth').trim();
  const [, year, month, day] = DATE.exec(text) ?? [];
  const birth = new Date(`${text}T00:00:00Z`);
  if (!year || birth.getUTCMonth() + 1 !== Number(month) || birth.getUTCDate() !== Number(day)) {
    throw fieldRefusal('date_of_birth', 'Please enter a valid date of birth');
  }
  const today = new Date(now).toISOString().slice(0, 10);
  const age = Number(today.slice(0, 4)) - Number(year) - (today.slice(5) < text.slice(5) ? 1 : 0);
  if (age < 0 || age > 120) throw fieldRefusal('date_of_birth', 'Please enter a valid date of birth');
  if (age < 18) throw fieldRefusal('date_of_birth', 'You must be at least 18 to use Brevanto');
  return text;
}
