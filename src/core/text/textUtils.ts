/** True for a falsy value, an empty list or an empty plain object. Used to test a response's `success` and `data`. */
export function empty(value: unknown): value is null | undefined {
  if (!value) return true;
  if (Array.isArray(value)) return value.length === 0;
  return isObject(value) && isPlain(value) && Object.keys(value).length === 0;
}

export function isString(value: unknown): value is string {
  return typeof value === 'string';
}

export function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function trim(value: string | null | undefined): string;
export function trim<T>(value: T): T;
export function trim(value: unknown = ''): unknown {
  return onText(value, (text) => text.trim());
}

/**
 * The text without any of these characters at its end. A pattern such as /[.,]+$/ does the same, but needs minutes for a
 * long text of "...." with a letter after it.
 */
export function trimTrailing(text: string, characters: string): string {
  let end = text.length;
  while (end > 0 && characters.includes(text.charAt(end - 1))) end -= 1;
  return text.slice(0, end);
}

/** @public */
export function strtolower(value: string | null | undefined): string;
export function strtolower<T>(value: T): T;
export function strtolower(value: unknown = ''): unknown {
  return onText(value, (text) => text.toLowerCase());
}

/** @public */
export function strtoupper(value: string | null | undefined): string;
export function strtoupper<T>(value: T): T;
export function strtoupper(value: unknown = ''): unknown {
  return onText(value, (text) => text.toUpperCase());
}

export function capitalizeWords(text: string | null | undefined): string {
  return (text ?? '').toLowerCase().split(' ').map(upperFirst).join(' ');
}

/** "BONUS_DEBIT" to "Bonus Debit". */
export function humanize(value: string): string;
export function humanize<T>(value: T): T;
export function humanize(value: unknown): unknown {
  return isString(value) ? capitalizeWords(value.trim().replace(/_+/g, ' ')) : value;
}

const ACRONYMS = new Set(['USSD', 'NGN', 'GHS', 'ZAR', 'USD', 'OTP', 'PIN', 'KYC', 'ID', 'API', 'QR', 'SMS', '2FA']);

/** The display text of a service code: "BANK_TRANSFER" to "Bank Transfer", "ussd" to "USSD". */
export function displayLabel(code: unknown, fallback = '—'): string {
  const text = String(code ?? '').trim();
  if (!text) return fallback;
  const readsAsWords = /\s/.test(text) && /[a-z]/.test(text);
  if (readsAsWords) return text;
  return text
    .replace(/[_-]+/g, ' ')
    .split(/\s+/)
    .filter(Boolean)
    .map((word) => {
      const upper = word.toUpperCase();
      return ACRONYMS.has(upper) ? upper : upperFirst(word.toLowerCase());
    })
    .join(' ');
}

/** The text of an id that arrives as a text or as an id record. */
export function objectIdToString(id: unknown): string {
  if (isString(id)) return id;
  if (!isObject(id)) return '';
  if (isString(id.$oid)) return id.$oid;
  const text = typeof id.toString === 'function' ? String(id) : '';
  return text === '[object Object]' ? '' : text;
}

function onText(value: unknown, change: (text: string) => string): unknown {
  if (value === null) return '';
  return isString(value) ? change(value) : value;
}

export function upperFirst(word: string): string {
  return word.charAt(0).toUpperCase() + word.slice(1);
}

function isPlain(value: object): boolean {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
