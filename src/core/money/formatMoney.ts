import { getCurrencySymbol } from './currencies';

/** The formatters use the phone's locale. */
const rounded = new Intl.NumberFormat(undefined, { maximumFractionDigits: 0 });
const wholeUnits = new Intl.NumberFormat(undefined, { minimumFractionDigits: 0, maximumFractionDigits: 2 });
const withCents = new Intl.NumberFormat(undefined, { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** Minor units with their symbol: 150000 in NGN is "₦1,500", 199999 is "₦1,999.99". */
export function formatMoneyMinor(amount: number | string | null | undefined, code: string | null | undefined): string {
  const minor = Number(amount) || 0;
  const format = Math.round(minor) % 100 === 0 ? wholeUnits : withCents;
  return getCurrencySymbol(code) + format.format(minor / 100);
}

/** Rounded to whole units, so never for an amount that the player confirms: GH₵12.50 would read GH₵13. */
export function formatWholeMoney(amount: number | null | undefined, code: string | null | undefined): string {
  return getCurrencySymbol(code) + rounded.format((amount ?? 0) / 100);
}

/**
 * Formats an amount in MAJOR units, always with two decimals.
 * @public
 */
export function formatCurrency(amount: number, code: string | null | undefined): string {
  return getCurrencySymbol(code) + withCents.format(amount);
}
