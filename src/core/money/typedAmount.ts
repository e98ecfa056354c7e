/** An amount as a player types it: major units, digits and at most one point. */

export const KEYPAD_ROWS = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  ['.', '0', 'backspace'],
] as const;

/** A turned phone has no room for a fourth row above the form's button. */
export const TURNED_KEYPAD_ROWS = [
  ['1', '2', '3', '.'],
  ['4', '5', '6', '0'],
  ['7', '8', '9', 'backspace'],
] as const;

export type AmountKey = (typeof KEYPAD_ROWS)[number][number];

/** The text after one key: no leading zeros, one point, two decimals. */
export function pressAmountKey(text: string, key: AmountKey): string {
  if (key === 'backspace') return text.slice(0, -1);
  if (key === '.') return text.includes('.') ? text : `${text || '0'}.`;
  if (/\..{2}/.test(text)) return text;
  return text === '0' ? key : text + key;
}

/** Keeps the digits and the first point of a pasted text or a route parameter: "1,500.75.2" becomes "1500.75". */
export function cleanAmountText(text: string | null | undefined): string {
  return (text ?? '')
    .replace(/[^\d.]/g, '')
    .split('.', 2)
    .join('.');
}

/**
 * The typed amount in minor units, 0 when the text is not an amount. A third decimal rounds half up.
 * It works on the digits, because 1.005 * 100 is 100.49999999999999.
 */
export function parseAmountMinor(text: string): number {
  const match = /^(\d*)(?:\.(\d*))?$/.exec(text.trim());
  if (!match) return 0;
  const decimals = (match[2] ?? '').padEnd(3, '0');
  const minor = Number(`${match[1]}${decimals.slice(0, 2)}`) + (Number(decimals[2]) >= 5 ? 1 : 0);
  return Number.isFinite(minor) ? minor : 0;
}

/** The typed amount with its thousands grouped and its decimals as typed: "1234." shows as "1,234.". */
export function displayTypedAmount(text: string): string {
  const [whole = '', decimals] = text.split('.');
  const grouped = (whole.replace(/^0+/, '') || '0').replace(/\B(?=(\d{3})+$)/g, ',');
  return decimals === undefined ? grouped : `${grouped}.${decimals}`;
}
