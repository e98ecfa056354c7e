/*
 * Offers string helpers, many with PHP's names and argument order, on top of JavaScript's own
 * string and RegExp methods. Several accept unknown values and either convert them with `String`
 * or hand them back, and some answer false or null when there is no result. Patterns written
 * between delimiters are turned into a RegExp by `delimited`, and the random texts come from
 * `randomText`. No state is kept between calls.
 */
import { capitalizeWords, isString } from '@/core/text/textUtils';

// Text helpers that nothing in the app calls yet. The ones in use are in textUtils.

type Replacer = (match: RegExpMatchArray) => string;
type UrlMode = keyof typeof URL_PATTERNS;

const CODE_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

/** @public */
export const ucwords = capitalizeWords;

export function strToBoolean(value: unknown): boolean {
  return String(value).trim() === 'true';
}

/** @public */
export function underscore<T>(value: T): T | string {
  return isString(value) ? value.replace(/\s+/g, '_').trim().toLowerCase() : value;
}

/** "user_id" to "userId". */
export function underscoreToCamelcase(text: string | null | undefined): string {
  return (text ?? '').replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase());
}

/** "userId" to "user_id". */
export function camelToUnderscore(text: string | null | undefined): string {
  // The underscore goes in before lowering, while the capitals can still be found. A leading
  // capital gets one too: "UserId" becomes "_user_id".
  return (text ?? '').replace(/[A-Z]/g, '_$&').toLowerCase();
}

/**
 * Not for secrets.
 * @public
 */
export function makeRandomString(): string {
  return randomText(32, 'abcdefghijklmnopqrstuvwxyz0123456789');
}

/** Random codes: a single string for a count of 1, otherwise a list. Not for secrets. */
export function generateRandomCodes(
  count: number,
  shortest = 10,
  longest = 16,
  alphabet = CODE_ALPHABET,
): string | string[] {
  // The + 1 makes the longest length reachable: with 10 and 16, the random part runs from 0 to 6.
  const makeCode = () => randomText(shortest + Math.floor(Math.random() * (longest - shortest + 1)), alphabet);
  return count === 1 ? makeCode() : Array.from({ length: count }, makeCode);
}

/** @public */
export function strlen(value: unknown): number {
  return String(value).length;
}

/** @public */
export function strpos(haystack: unknown, needle: unknown, offset = 0): number | false {
  const index = String(haystack).indexOf(String(needle), offset);
  // A hit at the very start is 0, which is falsy like false, so callers must compare with ===.
  return index < 0 ? false : index;
}

export function stripos(haystack: unknown, needle: unknown, offset = 0): number | false {
  return strpos(String(haystack).toLowerCase(), String(needle).toLowerCase(), offset);
}

/** A negative start or length counts from the end; false when nothing lies there. */
export function substr(text: unknown, start: number, length?: number): string | false {
  if (!isString(text) || !text) return '';
  // For "abcdef", start 2 and length -1 give from 2 and to 5, so "cde"; start -2 gives from 4, so
  // "ef"; start 7 lies past the end and gives false.
  const from = start < 0 ? text.length + start : start;
  const to = length === undefined ? text.length : length < 0 ? text.length + length : from + length;
  return from < 0 || from > text.length || from > to ? false : text.slice(from, to);
}

export function str_split(text: unknown, length = 1): string[] | false {
  // A length of 0 would make the number of pieces infinite below. "abcde" by 2 makes ceil(2.5) = 3
  // pieces, the last one short.
  if (text === null || length < 1) return false;
  const whole = String(text);
  return Array.from({ length: Math.ceil(whole.length / length) }, (_, i) => whole.slice(i * length, (i + 1) * length));
}

/** @public */
export function str_pad(text: string, length: number, padding = ' ', side: 'left' | 'right' = 'right'): string {
  return side === 'left' ? text.padStart(length, padding) : text.padEnd(length, padding);
}

export function explode(separator: unknown, text: unknown, limit?: number): string[] | null {
  return isString(text) && text ? text.split(String(separator), limit) : null;
}

/** A text is replaced once, a pattern as often as its own flags say. */
export function str_replace<T>(search: unknown, replacement: string, subject: T): T | string {
  if (!isString(subject)) return subject;
  // A function as replacement keeps "$&" literal, where a string would insert the match. The
  // RegExp branch below passes the string, so there such signs do expand.
  if (isString(search)) return subject.replace(search, () => replacement);
  return search instanceof RegExp ? subject.replace(search, replacement) : subject;
}

/** @public */
export function preg_match(pattern: string | RegExp, subject: unknown): RegExpMatchArray | null {
  return String(subject).match(pattern);
}

/** The pattern is written between delimiters and followed by its flags: "/a+/i". */
export function preg_replace(pattern: string, replacement: string, subject: string): string {
  // The g applies only when the pattern brings no flags of its own: "/a/" changes each a, "/a/i"
  // just the first.
  return subject.replace(delimited(pattern, 'g'), replacement);
}

export function preg_replace_callback(pattern: unknown, callback: Replacer, subject: string, limit = -1): string {
  if (!isString(pattern)) return subject;
  const regex = delimited(pattern, '');
  const takesAll = regex.global && limit <= 0;
  const first = regex.exec(subject);
  // Needs a fresh RegExp: `exec` on a global one has moved its `lastIndex`, and `matchAll` would
  // start from there and skip the first match.
  const matches: RegExpMatchArray[] = takesAll ? [...subject.matchAll(delimited(pattern, ''))] : first ? [first] : [];
  return matches.reduceRight((text, match) => text.replace(match[0], () => callback(match)), subject);
}

/**
 * Seconds since 1970, or false for a text that is no date.
 * @public
 */
export function strtotime(text: string): number | false {
  const ms = Date.parse(text);
  return Number.isNaN(ms) ? false : Math.floor(ms / 1000);
}

/**
 * The group names become the keys of the result, and the keys here are the modes. Without "//",
 * "host.com/a" is all path in php and strict, but loose reads host.com as the host.
 */
const URL_PATTERNS = {
  php: /^(?:(?<scheme>[^:/?#]+):)?(?:\/\/(?:(?<user>[^:@/]*)(?::(?<pass>[^@/]*))?@)?(?<host>[^:/?#]*)(?::(?<port>\d*))?)?(?<path>[^?#]*)(?:\?(?<query>[^#]*))?(?:#(?<fragment>.*))?/,
  strict:
    /^(?:(?<scheme>[^:/?#]+):)?(?:\/\/(?<authority>(?:(?<userInfo>(?<user>[^:@]*)(?::(?<pass>[^:@]*))?)?@)?(?<host>[^:/?#]*)(?::(?<port>\d*))?))?(?<relative>(?<path>(?<directory>(?:[^?#/]*\/)*)(?<file>[^?#]*))(?:\?(?<query>[^#]*))?(?:#(?<fragment>.*))?)/,
  loose:
    /^(?:(?![^:@]+:[^:@/]*@)(?<scheme>[^:/?#.]+):)?(?:\/\/)?(?<authority>(?:(?<userInfo>(?<user>[^:@]*)(?::(?<pass>[^:@]*))?)?@)?(?<host>[^:/?#]*)(?::(?<port>\d*))?)(?<relative>(?<path>(?<directory>\/(?:[^?#](?![^?#/]*\.[^?#/.]+(?:[?#]|$)))*\/?)?(?<file>[^?#/]*))(?:\?(?<query>[^#]*))?(?:#(?<fragment>.*))?)/,
};

/** The parts of a URL that are there, or the one that `component` names ("PHP_URL_HOST" or "host"). */
export function parse_url(
  url: string,
  component?: string,
  mode: UrlMode = 'php',
): Record<string, unknown> | string | undefined {
  const captures = URL_PATTERNS[mode].exec(url)?.groups ?? {};
  if (component) return captures[component.replace(/^PHP_URL_/, '').toLowerCase()];
  const parts = Object.fromEntries(Object.entries(captures).filter(([, text]) => text));
  if (mode === 'php') return parts;
  const pairs = (captures.query ?? '').split('&').map((pair) => /^([^=]*)=?(.*)$/.exec(pair) ?? []);
  // "x=1&x=2&y" gives x "2" and y "", since a later pair overwrites an earlier one. An empty query
  // yields one pair without a name, which is dropped. Values stay percent-encoded.
  const queryKey = Object.fromEntries(pairs.flatMap(([, name, value]) => (name ? [[name, value]] : [])));
  return { ...parts, queryKey };
}

function delimited(pattern: string, defaultFlags: string): RegExp {
  // The first character is the delimiter and its last occurrence closes the pattern, so it may
  // also stand inside: "/a/b/i" gives a/b with the flag i. Flags are JavaScript's; an unknown one
  // throws.
  const end = pattern.lastIndexOf(pattern.charAt(0));
  return new RegExp(pattern.slice(1, end), pattern.slice(end + 1) || defaultFlags);
}

function randomText(length: number, alphabet: string): string {
  const letter = () => alphabet.charAt(Math.floor(Math.random() * alphabet.length));
  return Array.from({ length }, letter).join('');
}
