/*
 * Works out ages from a date of birth and turns them into calendar bounds and field messages. Text
 * is first parsed into numbers, which are compared part by part with today's UTC date, so the
 * phone's time zone can't shift a birthday. Functions that take a time use it as the present
 * moment, and fall back to now() when it is left out.
 */
import { now } from '@/core/device/now';
import { isString } from '@/core/text/textUtils';
import { twoDigits } from '@/core/text/twoDigits';

/** Month 1 to 12. */
export type DateParts = { readonly year: number; readonly month: number; readonly day: number };

export const MIN_AGE_YEARS = 18;
export const MAX_AGE_YEARS = 120;

export const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
);

/** The parts of a real date written "YYYY-MM-DD". */
export function parseDateOfBirth(text: unknown): DateParts | null {
  if (!isString(text)) return null;
  const match = /^([0-9]{4})-([0-9]{2})-([0-9]{2})$/.exec(text.trim());
  if (!match) return null;
  const [year = 0, month = 0, day = 0] = match.slice(1).map(Number);
  // Checks the day against its own month, so 2001-02-29 gives null instead of rolling over to 1
  // March as a Date would.
  return month >= 1 && month <= 12 && day >= 1 && day <= daysInMonth(year, month) ? { year, month, day } : null;
}

export function formatDateOfBirth({ year, month, day }: DateParts): string {
  return `${year}-${twoDigits(month)}-${twoDigits(day)}`;
}

/** The day turns at midnight UTC, for everybody at once. */
export function todayParts(today = new Date(now())): DateParts {
  return { year: today.getUTCFullYear(), month: today.getUTCMonth() + 1, day: today.getUTCDate() };
}

/** Whole years; negative for a date to come. */
export function calculateAge(text: unknown, at?: Date): number | null {
  const birth = parseDateOfBirth(text);
  if (!birth) return null;
  const today = todayParts(at);
  // Born 2008-06-02, seen on 2026-06-01: the months are equal and 1 < 2, so 18 - 1 gives 17.
  const birthdayToCome = today.month < birth.month || (today.month === birth.month && today.day < birth.day);
  return today.year - birth.year - (birthdayToCome ? 1 : 0);
}

export function isOfAge(text: unknown, at?: Date): boolean {
  const age = calculateAge(text, at);
  return age !== null && age >= MIN_AGE_YEARS && age <= MAX_AGE_YEARS;
}

/** The youngest player's date of birth. */
export function maxDateOfBirth(at?: Date): string {
  const { year, month, day } = todayParts(at);
  const birthYear = year - MIN_AGE_YEARS;
  // On 2028-02-29 the birth year is 2010, whose February ends on the 28th, so the day is cut to
  // 28.
  return formatDateOfBirth({ year: birthYear, month, day: Math.min(day, daysInMonth(birthYear, month)) });
}

export function minDateOfBirth(at?: Date): string {
  return formatDateOfBirth({ year: todayParts(at).year - MAX_AGE_YEARS, month: 1, day: 1 });
}

/** What to say under the field, or null when the date is fine. */
export function dateOfBirthError(value: unknown, at?: Date): string | null {
  if (value === null || value === undefined || (isString(value) && !value.trim()))
    return 'Please enter your date of birth';
  const age = calculateAge(value, at);
  // Comes before the comparisons below, which need a number. Text that is no real date and an age
  // over 120 share one message.
  if (age === null || age > MAX_AGE_YEARS) return 'Please enter a valid date of birth';
  if (age < 0) return 'Date of birth cannot be in the future';
  return age < MIN_AGE_YEARS ? `You must be at least ${MIN_AGE_YEARS} to use Brevanto` : null;
}

export function daysInMonth(year: number, month: number): number {
  if (month === 2) return (year % 4 === 0 && year % 100 !== 0) || year % 400 === 0 ? 29 : 28;
  return [4, 6, 9, 11].includes(month) ? 30 : 31;
}
